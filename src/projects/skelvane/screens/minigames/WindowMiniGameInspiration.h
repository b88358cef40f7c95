#pragma once

#include <vector>

#include "projects/skelvane/screens/minigames/LaunchStatistics.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Rectangle;
class SceneObject;
}  // namespace engine

namespace Morvik {

class IDamageProcessor;
class IInteractive;
class Settings;

// A skill check: after a short wait a sweep goes once round a ring, and the player taps while it is inside
// each of one to four arcs. The result goes out as Message::MiniGameInspiration.
class WindowMiniGameInspiration : public MiniGameWindow {
 public:
  Ref<engine::Rectangle> panel;  // follows the thing that was used
  // The ring is in the middle of the panel, but its own middle never leaves `room`, a stretched child of the
  // window. So it stays clear of the HUD.
  Ref<engine::Rectangle> ring, room;
  Ref<UTView> viewPanel;
  // All three fill counter-clockwise from the top.
  Ref<engine::Image> bgr0;  // what is left of the sweep
  Ref<engine::Image> bgr1;  // the first arc; the others are copies
  Ref<engine::Image> red4;  // what is left of the wait
  Ref<engine::Button> button;
  Ref<engine::SceneObject> key;  // the badge of its key, shown while that counts
  float targetSize = 0.1f;       // of an arc, as a share of the ring
  float time = 2;                // of the wait and of the sweep, where there is no ability

  void Reaction(Message message, const Params& parameters) override;
  void OnClick();
  // The middles of the arcs that have not been hit, and the place of the sweep, as shares of the ring.
  const std::vector<float>& Positions() const { return positions; }
  float Sweep() const { return 1 - showTime / phaseTime_; }
  float Speed() const { return speed; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  // Takes the IInteractive, the ability's Settings, its counter and the player's IDamageProcessor.
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;
  // During the wait the player may use the next thing.
  bool UsesKeys() const override;
  void OnRightKey() override { OnClick(); }

 private:
  void SetDifficulty(Settings* ability, int32_t counter);
  void PlaceArcs();
  void KeepInRoom();
  Routine Run();
  void ShowSweep();
  void OnKnockdown() { Finish(false); }
  void Finish(bool success);
  void Stop(UIAnimationEvent event);

  int32_t targets = 1;
  float speed = 1;
  float showTime = 0;  // left of the current phase
  Link<IInteractive> interactive;
  Link<IDamageProcessor> damage;
  std::vector<float> positions, positionsFull;
  std::vector<Ref<engine::Image>> dops;  // the copies of the first arc
  std::vector<Ref<engine::Image>> full;  // the image of each arc
  float phaseTime_ = 1;
  LaunchStatistics statistics_;
  Routine game_;
};

}  // namespace Morvik
