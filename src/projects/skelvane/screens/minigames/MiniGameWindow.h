#pragma once

#include <vector>

#include "engine/maths/Vector3.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTView.h"
#include "ui/windows/Window.h"

namespace engine {
class Rectangle;
class Transform;
}  // namespace engine

namespace Morvik {

class IUIItemView;
class SoundGetter;

// Base of the mini-games of a match. Such a window hides by itself when an animation has ended, without a
// change of the page. Asked for again during that animation, it begins a new game.
class MiniGameWindow : public Window {
 public:
  Ref<SoundGetter> soundSuccess, soundFailure;

  // While one is, the hints and the guide keep quiet.
  static bool IsAnyOpen();

  void Show(bool show, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  using Items = std::vector<Ref<IUIItemView>>;

  void WhenStarted() override;
  void EachFrame() override;
  void ProcessOpen(const Params& parameters) override;
  void ProcessClose(const Params& parameters) override;

  // The keys Q and E. The unit doesn't get them while the game uses them. A press counts from the frame after
  // that in which it began to, so the one that opened the window doesn't.
  virtual bool UsesKeys() const { return true; }
  virtual void OnLeftKey() {}
  virtual void OnRightKey() {}

  // Plays the event and hides the window at its end. A later call replaces an earlier one.
  void HideAfter(UTView* view, UIAnimationEvent event);
  bool IsClosing() const { return closingView_ != nullptr; }
  // Puts a child of the window over a point of the world, `lower` units below it.
  void PlaceOver(engine::Rectangle* child, const engine::Vector3& point, float lower = 0);
  // The same over a thing that is used, clear of its button.
  void PlaceAtThing(engine::Rectangle* child, const engine::Vector3& point) { PlaceOver(child, point, 58); }

  static void Play(SoundGetter* sound, const Params& place = {});
  static float Delta();
  // Initializes the item of that index, or appends a new one.
  static IUIItemView* ShowItem(Items& items, int32_t index, UIItemType type, engine::Transform* parent,
                               const Params& parameters);
  static void AnimateAll(const Items& items, UIAnimationEvent event);

 private:
  void OnClosingViewEnded(UTView* view, UIAnimationEvent event);
  void TakeKeys(bool takes);

  Link<UTView> closingView_;
  UIAnimationEvent closingEvent_ = UIAnimationEvent::Close;
  bool hasKeys_ = false;
  int64_t keysSinceFrame_ = -1;
};

}  // namespace Morvik
