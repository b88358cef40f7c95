/*
 * Offers a way past a board that takes the player too long. Each showing puts the skip button back
 * and restarts the wait, after which the button slides in and becomes clickable. A click runs a
 * short tween, then the payment, and only a paid skip ends the board.
 */
#include "projects/minor/plimsk/screens/WindowGameModePlimsk.h"

#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/minor/plimsk/board/FieldPlimsk.h"
#include "projects/minor/plimsk/board/UnitPlimsk.h"

namespace Morvik::UI::PLIMSK {

void WindowGameModePlimsk::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // A slide or a wait left from the last showing would move the button too early, so both are
  // stopped before the new wait begins.
  TweenExtensions::StopAllTweens(buttonSkip->transform);
  buttonSkip->transform->SetLocalPosition(startPosition->LocalPosition());
  timer_.Stop();
  Start(Timer(), &timer_);
}

Routine WindowGameModePlimsk::Timer() {
  // With the default of 15 the button arrives after 15.5 seconds, as the slide takes another half.
  co_await Seconds(timeToSkip);
  TweenExtensions::TweenPosition(buttonSkip->transform,
                                 engine::Event<>(this, &WindowGameModePlimsk::OnEndTween),
                                 targetPosition->LocalPosition(), 0.5f, TweenMode::OneWay);
}

void WindowGameModePlimsk::OnEndTween() {
  buttonSkip->interactable = true;
  // The exchange returns the old flag, false only the first time. Without it each further slide
  // would add the handler again, and one click would pay several times.
  if (!std::exchange(isArmed_, true)) buttonSkip->clicked.Add(this, &WindowGameModePlimsk::OnSkipClick);
}

void WindowGameModePlimsk::OnSkipClick() {
  TweenExtensions::TweenScale(buttonSkip->transform, {this, &WindowGameModePlimsk::OnEndTweenClick});
}

void WindowGameModePlimsk::OnEndTweenClick() {
  // Kept from the click on, so that OnPay judges the board the advert was meant for and not a
  // later one.
  board_ = engine::Client::Current().scenes.First<FieldPlimsk>();
  priceSkipAds->Pay(Payer(), {this, &WindowGameModePlimsk::OnPay}, 1);
}

void WindowGameModePlimsk::OnPay(bool result) {
  // By now the player may have finished the board, or have another one.
  if (!result || !board_ || board_->IsOver()) return;
  board_->EndGame();
  if (Unit()) Unit()->PlayEffectsCompete();
}

UnitPlimsk* WindowGameModePlimsk::Unit() {
  if (!unit_) unit_ = engine::Client::Current().scenes.First<UnitPlimsk>();
  return unit_;
}

void WindowGameModePlimsk::Describe(engine::Type& type) {
  type.Field("buttonSkip", &WindowGameModePlimsk::buttonSkip);
  type.Field("startPosition", &WindowGameModePlimsk::startPosition);
  type.Field("targetPosition", &WindowGameModePlimsk::targetPosition);
  type.Field("timeToSkip", &WindowGameModePlimsk::timeToSkip);
  type.Field("priceSkipAds", &WindowGameModePlimsk::priceSkipAds);
}
ENGINE_TYPE(WindowGameModePlimsk)

}  // namespace Morvik::UI::PLIMSK
