/*
 * Gives items their index and size, looks up their components once, and spreads actions over time.
 * Each repetition is a routine with its own counter, so several can run at once.
 */
#include "projects/minor/textbox/ItemQuenmar.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "ui/views/UTView.h"

namespace Morvik::UI::QUENMAR {

RUDevuz::UTView* ItemQuenmar::View() {
  if (!view_) view_ = object->Get<RUDevuz::UTView>();
  return view_;
}

engine::Rectangle* ItemQuenmar::Rect() {
  if (!rect_) rect_ = object->Get<engine::Rectangle>();
  return rect_;
}

void ItemQuenmar::DestroySelf() { engine::Scenes::Destroy(object); }

void ItemQuenmar::Initialize(const Params& parameters) {
  View()->index = parameters.Get<int32_t>();
  const auto size = parameters.Get<engine::Vector2>();
  rectTransform->SetSizeDelta(size);
  if (frame) frame->SetSizeDelta(size);
  // Only the first call plays Open; later ones just change index and size.
  if (std::exchange(first_, false)) View()->PlayAnimation(RUDevuz::UIAnimationEvent::Open);
}

void ItemQuenmar::RepeatAction(int32_t count, float interval) {
  RepeatCustomAction({this, &ItemQuenmar::RepeatedAction}, count, interval);
}

void ItemQuenmar::RepeatCustomAction(const CustomAction& action, int32_t count, float interval) {
  Start(Repeat(action, count, interval));
}

// The action is taken by value, since the routine outlives the caller's reference. It runs before
// the first wait, and one more wait follows the last call. OnRepeatedActionComplete comes once for
// each routine, even with a count of 0.
Routine ItemQuenmar::Repeat(CustomAction action, int32_t count, float interval) {
  for (int32_t counter = 0; counter < count; counter++) {
    action(counter, count, interval);
    if (interval > 0) {
      co_await Seconds(interval);
    } else {
      co_await FrameEnd();
    }
  }
  OnRepeatedActionComplete();
}

void ItemQuenmar::Describe(engine::Type& type) {
  type.Field("frame", &ItemQuenmar::frame);
  type.Field("soundClick", &ItemQuenmar::soundClick);
}
ENGINE_TYPE(ItemQuenmar)

}  // namespace Morvik::UI::QUENMAR
