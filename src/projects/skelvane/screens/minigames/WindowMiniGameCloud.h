#pragma once

#include "projects/skelvane/screens/minigames/ItemMiniGameButton.h"
#include "projects/skelvane/screens/minigames/LaunchStatistics.h"
#include "projects/skelvane/screens/minigames/MiniGameWindow.h"
#include "ui/views/UTView.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

class SoundGetter;

// The hunter taps three clouds from the largest to the smallest. The number of right taps goes out as
// Message::MiniGameCloud.
class WindowMiniGameCloud : public MiniGameWindow {
 public:
  Ref<engine::Rectangle> itemsRoot;
  Ref<UTView> viewPanel;
  Ref<SoundGetter> soundOpen;
  // The clouds lie within this band, above and to the right of the middle of `itemsRoot`.
  int32_t maxRadius = 1000;
  int32_t minRadius = 700;

  void Reaction(Message message, const Params& parameters) override;
  // Cloud 0 is the smallest.
  void OnItemClick(int32_t index);

  static void Describe(engine::Type& type);

 protected:
  // Takes the ability's Settings and its counter.
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params&) override { AnimateAll(items, UIAnimationEvent::Close); }
  bool UsesKeys() const override { return false; }  // played by clicks

 private:
  void PlaceClouds();
  Routine Run(float time);
  void Finish();

  static constexpr int32_t clouds = 3;
  const ItemMiniGameButton::Callback OnItemClickCallback{this, &WindowMiniGameCloud::OnItemClick};
  Items items;
  int32_t proper = clouds - 1;  // the one to tap next
  int32_t successes = 0;
  LaunchStatistics statistics_;  // a game counts as won with all three clouds
  Routine timer_;
};

}  // namespace Morvik
