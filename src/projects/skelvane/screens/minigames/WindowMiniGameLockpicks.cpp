/*
 * Runs the lockpicking game as a loop of wait, shrinking ring and tap. Interval waits, moves the
 * ring and starts its animation, and OnPanelAnimated carries the animation on to its end, where an
 * untapped ring loses the game. A tap, the end of the animation and a knockdown all meet in
 * Finish, which either starts the next Interval or stops the game and sends the result. playing_
 * is true from AfterShow until the game stops, and it keeps one game from giving two results.
 */
#include "projects/skelvane/screens/minigames/WindowMiniGameLockpicks.h"

#include <utility>

#include "combat/health/IDamageProcessor.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowMiniGameLockpicks::WhenStarted() {
  MiniGameWindow::WhenStarted();
  UTExtensions::SafeSetComplete(viewPanel, this, &WindowMiniGameLockpicks::OnPanelAnimated);
  UTExtensions::SafeSetComplete(button, this, &WindowMiniGameLockpicks::OnClick);
}

void WindowMiniGameLockpicks::Show(bool show, const Params& parameters) {
  MiniGameWindow::Show(show, parameters);
  // Once damage is set, later requests return here, so a second one that names the prisoner
  // doesn't add OnKnockdown again. AfterHide clears it for the next game.
  if (!show || damage) return;
  damage = parameters.Get<IDamageProcessor>();
  if (damage) damage->OnDeathCallback().Add(this, &WindowMiniGameLockpicks::OnKnockdown);
}

void WindowMiniGameLockpicks::Reaction(Message message, const Params& parameters) {
  MiniGameWindow::Reaction(message, parameters);
  if (message == Message::LevelLoaded) statistics_.OnLevelLoaded("minigame_lockpicks", parameters);
  // The match is over, so the game stops without a result. Stop clears playing_, which keeps
  // AfterHide from sending one too.
  if (message == Message::EndGame) Stop();
}

void WindowMiniGameLockpicks::AfterShow(const Params& parameters) {
  MiniGameWindow::AfterShow(parameters);
  picksLeft_ = 3;
  playing_ = true;
  statistics_.launches++;
  Start(Interval(), &interval_);
}

void WindowMiniGameLockpicks::AfterHide(const Params&) {
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Actuate);
  if (IDamageProcessor* prisoner = std::exchange(damage, nullptr))
    prisoner->OnDeathCallback().Remove(this, &WindowMiniGameLockpicks::OnKnockdown);
  // Another page has taken its place. Until there is a result, nobody can rescue the prisoner.
  if (std::exchange(playing_, false))
    ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameLockpicks, {false});
}

Routine WindowMiniGameLockpicks::Interval() {
  button->interactable = false;
  co_await Seconds(ExtensionMethods::GetRandomF(3));
  // Counted when a ring appears, not when it is hit: picksLeft_ is 2, 1 and 0 while the three
  // rings are on the screen, so a hit on the third finds 0 in Finish and wins.
  picksLeft_--;
  button->interactable = true;
  panel->SetAnchoredPosition({static_cast<float>(ExtensionMethods::GetRandom(300, true)),
                              static_cast<float>(ExtensionMethods::GetRandom(300, true))});
  PlaceHint();
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Select);
}

// Over or under the ring, where the screen has more room.
void WindowMiniGameLockpicks::PlaceHint() {
  if (!hint) return;
  constexpr float gap = 24;
  const engine::Vector2 ring = panel->AnchoredPosition();
  const float away = (panel->Height() + hint->Height()) / 2 + gap;
  // With a ring 200 high and a hint 60 high, away is 130 + 24 = 154: a ring at y = -100 has its
  // hint at 54, and one at y = 100 has it at -54.
  hint->SetAnchoredPosition({ring.x, ring.y + (ring.y < 0 ? away : -away)});
}

void WindowMiniGameLockpicks::OnPanelAnimated(UTView*, UIAnimationEvent event) {
  if (!playing_) return;
  // The end of Select leads into Deselect, and the end of Deselect means that nobody tapped in
  // time.
  if (event == UIAnimationEvent::Select) UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Deselect);
  if (event == UIAnimationEvent::Deselect) Finish(false);
}

bool WindowMiniGameLockpicks::IsRingSmall() const {
  return checkSizeImage->object->Get<engine::Rectangle>()->Width() <= 150;
}

void WindowMiniGameLockpicks::OnClick() {
  // The key comes here without going through the button, so the check is needed to ignore it
  // during the wait. A tap on a ring that is still too large loses the whole game.
  if (button->interactable) Finish(IsRingSmall());
}

void WindowMiniGameLockpicks::Finish(bool success) {
  if (!playing_) return;
  Play(success ? soundSuccess : soundFailure);
  if (success && picksLeft_ > 0) {
    UTExtensions::SafeAnimate(viewPanel, UIAnimationEvent::Close);
    Start(Interval(), &interval_);
    return;
  }
  if (success) statistics_.successes++;
  Stop();
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameLockpicks, {success});
}

void WindowMiniGameLockpicks::Stop() {
  // This has to come before the page hides, since AfterHide takes a playing_ that is still true
  // for a game cut short and would send a loss after the real result.
  playing_ = false;
  interval_.Stop();
  button->interactable = false;
  HideAfter(viewPanel, UIAnimationEvent::Kill);
}

void WindowMiniGameLockpicks::Describe(engine::Type& type) {
  type.Field("panel", &WindowMiniGameLockpicks::panel);
  type.Field("hint", &WindowMiniGameLockpicks::hint);
  type.Field("viewPanel", &WindowMiniGameLockpicks::viewPanel);
  type.Field("button", &WindowMiniGameLockpicks::button);
  type.Field("checkSizeImage", &WindowMiniGameLockpicks::checkSizeImage);
}
ENGINE_TYPE(WindowMiniGameLockpicks)

}  // namespace Morvik
