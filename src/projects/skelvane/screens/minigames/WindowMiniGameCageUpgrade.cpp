/*
 * Builds a random strip of two-way arrows and checks the player's answers one by one. UpdateUI
 * draws the values into `vals` and shows an item for each; both buttons compare their side with
 * the value at `current` and pass the outcome through ClickResult. Success moves `current` on,
 * updates the caption and scrolls the strip, while Failure ends the game. `vals`, `items` and
 * `current` must stay in step, so Clear has to run before a new strip is built.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameCageUpgrade.h"

#include <utility>

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IManagedActionObject.h"
#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/stats/SettingName.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "media/tweens/ITweenAnimation.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/pages/IUI.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowMiniGameCageUpgrade::WhenStarted() {
  WindowManagedAction::WhenStarted();
  UTExtensions::SafeSetComplete(button1, this, &WindowMiniGameCageUpgrade::OnClick1);
  UTExtensions::SafeSetComplete(button2, this, &WindowMiniGameCageUpgrade::OnClick2);
}

void WindowMiniGameCageUpgrade::EachFrame() {
  WindowManagedAction::EachFrame();
  // Without a thing or its point, the result view stays where it was last placed.
  if (viewResult && interactive && interactive->Point())
    PlaceAtThing(viewResult->Rect(), interactive->Point()->Position());
}

void WindowMiniGameCageUpgrade::AfterShow(const Params& parameters) {
  // Takes away the old strip and puts `current` and the scroll back to the start before the base
  // class shows the window.
  Clear();
  UTExtensions::SafeAnimate(viewResult, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Open);
  WindowManagedAction::AfterShow(parameters);
}

void WindowMiniGameCageUpgrade::Clear() {
  WindowManagedAction::Clear();
  current = 0;
  ListItem::DestroyAll(items);
  // A scroll still running would move the strip away from the position set next.
  TweenEngine()->Kill(std::exchange(scroll_, -1));
  itemsRoot->SetAnchoredPosition({0, 0});
}

void WindowMiniGameCageUpgrade::UpdateUI() {
  DrawArrows();
  for (int32_t i = 0; i < targets; i++)
    ShowItem(items, i, UIItemType::ItemMGCageUpgrade, itemsRoot, {static_cast<bool>(vals[i]), i});
  AnimateCurrent(UIAnimationEvent::Custom2);
}

// Every second repetition is turned round, so no three arrows in a row are equal.
void WindowMiniGameCageUpgrade::DrawArrows() {
  vals.clear();
  bool previous = false;
  // Counts repetitions over the whole strip and isn't reset when the direction changes. The draws
  // true, true, false, false give true, true, false, true: the second repetition is the one turned
  // round. The strip starts as if a false had come before it.
  int32_t repeats = 1;
  while (std::ssize(vals) < targets) {
    bool value = ExtensionMethods::_50x50();
    if (value == previous && ++repeats == 3) {
      value = !value;
      repeats = 1;
    }
    vals.push_back(previous = value);
  }
}

void WindowMiniGameCageUpgrade::AnimateCurrent(UIAnimationEvent event) {
  // After the last right answer `current` equals the number of items, so the range check is
  // needed.
  if (current < std::ssize(items) && items[current]) UTExtensions::SafeAnimate(items[current]->View(), event);
}

void WindowMiniGameCageUpgrade::OnClick1() {
  if (stopped) return;
  Play(soundBtn1Click);
  UTExtensions::SafeAnimate(viewButton1, UIAnimationEvent::Click);
  // A false value belongs to the first button, a true one to the second. at() throws past the end,
  // so `stopped` must be set once the last arrow is answered.
  ClickResult(!vals.at(current));
}

void WindowMiniGameCageUpgrade::OnClick2() {
  if (stopped) return;
  UTExtensions::SafeAnimate(viewButton2, UIAnimationEvent::Click);
  ClickResult(vals.at(current));
}

void WindowMiniGameCageUpgrade::ClickResult(bool success) { success ? Success() : Failure(); }

void WindowMiniGameCageUpgrade::Success() {
  WindowManagedAction::Success();
  // Marks the answered arrow before `current` moves on; the next call then highlights its
  // successor.
  AnimateCurrent(UIAnimationEvent::Click);
  current++;
  AnimateCurrent(UIAnimationEvent::Custom2);
  // The total so far, not the gain of this answer: with a DeltaTime of 0.4 and 3 successes the
  // caption reads 1.2. Without an ability, an answer counts as one second.
  const float seconds = (ability ? AbilityValue(SettingName::DeltaTime) : 1) * static_cast<float>(successes);
  ExtensionMethods::SafeSetText(
      caption, DecimalMark::In(engine::ToText(ExtensionMethods::Round(seconds, 2))) +
                   engine::Text::Left(ExtensionMethods::Translate("inclination_seconds_1"), 1));

  constexpr float arrowWidth = 107;
  TweenEngine()->Kill(scroll_);
  // The goal is worked out from the number of successes, -321 after three, and not from the
  // present position. Killing a scroll halfway after a quick answer therefore causes no drift.
  scroll_ = TweenEngine()->AnimLocalMove(itemsRoot, {-arrowWidth * static_cast<float>(successes), 0, 0}, 0.2f,
                                         false);
  if (current >= targets) Interruption();
}

void WindowMiniGameCageUpgrade::Failure() {
  // A timeout also goes through Interruption, but without the call to the base Failure.
  Interruption();
  WindowManagedAction::Failure();
}

// `targets` is registered too, so the length of the strip can be set from outside the code.
void WindowMiniGameCageUpgrade::Describe(engine::Type& type) {
  type.Field("viewPanel", &WindowMiniGameCageUpgrade::viewPanel);
  type.Field("viewResult", &WindowMiniGameCageUpgrade::viewResult);
  type.Field("viewButton1", &WindowMiniGameCageUpgrade::viewButton1);
  type.Field("viewButton2", &WindowMiniGameCageUpgrade::viewButton2);
  type.Field("itemsRoot", &WindowMiniGameCageUpgrade::itemsRoot);
  type.Field("button1", &WindowMiniGameCageUpgrade::button1);
  type.Field("button2", &WindowMiniGameCageUpgrade::button2);
  type.Field("soundBtn1Click", &WindowMiniGameCageUpgrade::soundBtn1Click);
  type.Field("caption", &WindowMiniGameCageUpgrade::caption);
  type.Field("targets", &WindowMiniGameCageUpgrade::targets);
}
ENGINE_TYPE(WindowMiniGameCageUpgrade)

}  // namespace Morvik
