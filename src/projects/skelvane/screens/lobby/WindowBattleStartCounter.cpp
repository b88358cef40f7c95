/*
 * Shows a falling number, one step a second, then either sends the player to battle with his team
 * or back to the UnitInfo page. AfterShow starts Count and keeps it in `counterPlay_`, so that a
 * cancel can stop it. Both ends go through an animation of `view`: Cease leads to OnStart and
 * Actuate to OnCancelled, by the handler set in WhenStarted, or directly when SafeAnimate returns
 * false.
 */
#include "projects/skelvane/screens/lobby/WindowBattleStartCounter.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "screens/start/UserSteps.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"

namespace Morvik {

void WindowBattleStartCounter::WhenStarted() {
  WindowSkelvane::WhenStarted();
  UTExtensions::SafeSetPress(cancelButton, this, &WindowBattleStartCounter::OnCancelClick);
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) {
    if (event == UIAnimationEvent::Cease) OnStart();
    if (event == UIAnimationEvent::Actuate) OnCancelled();
  });
}

void WindowBattleStartCounter::Reaction(Message message, const Params& parameters) {
  WindowSkelvane::Reaction(message, parameters);
  if (message == Message::PlayerReady && parameters.Get<bool>()) OnCancelClick();
}

void WindowBattleStartCounter::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  // The end of an earlier count has disabled the button, and a count that still runs must not go
  // on beside the new one.
  UTExtensions::SafeSetInteractable(cancelButton, true);
  counterPlay_.Stop();
  Start(Count(), &counterPlay_);
  UserSteps::Send(8, "show_start_timer");
}

// With `timeCount` 9 it shows 9 in silence, then 8 to 1 with a tick, nine seconds in all; with 1
// the loop is skipped and one second passes.
Routine WindowBattleStartCounter::Count() {
  ExtensionMethods::SafeSetText(counterText, std::to_string(timeCount));
  co_await Seconds(1);
  for (int32_t counter = timeCount - 1; counter >= 1; counter--) {
    ExtensionMethods::SafeSetText(counterText, std::to_string(counter));
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
    ExtensionMethods::SafePlay(soundTimerTick);
    co_await Seconds(1);
  }
  UTExtensions::SafeSetInteractable(cancelButton, false);
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Cease)) OnStart();
}

void WindowBattleStartCounter::OnStart() {
  // The window may have gone while Cease played, and then the battle must not begin.
  if (!onScreen) return;
  Close();
  ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle,
                           {GetDatas<DataUnitsSkelvane>(ReferenceType::Units)->Team()});
  ExtensionMethods::SafePlay(soundStartGame);
}

void WindowBattleStartCounter::OnCancelClick() {
  // PlayerReady also comes while other pages are open, which it must not leave.
  if (!onScreen) return;
  // Otherwise the count could reach Cease and start the battle while Actuate still plays.
  counterPlay_.Stop();
  if (!UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate)) OnCancelled();
}

void WindowBattleStartCounter::OnCancelled() {
  if (onScreen) ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::UnitInfo});
}

void WindowBattleStartCounter::Describe(engine::Type& type) {
  using Self = WindowBattleStartCounter;
  type.Field("cancelButton", &Self::cancelButton);
  type.Field("counterText", &Self::counterText);
  type.Field("timeCount", &Self::timeCount);
  type.Field("soundTimerTick", &Self::soundTimerTick);
  type.Field("soundStartGame", &Self::soundStartGame);
}
ENGINE_TYPE(WindowBattleStartCounter)

}  // namespace Morvik
