/*
 * Gives the player a limited time after a death to come back by watching an ad. AfterShow resets
 * the flags and the counter, and Wait counts down to the Fail page. OnADSClick holds the countdown
 * and pays through priceADS, whose result arrives in OnPayed and leads to RespawnRequest or a
 * warning. The main menu button reloads instead and reports the run as lost.
 */
#include "projects/hero/screens/run/WindowDeathContinueHero.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/player/StepClock.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/world/IGameController.h"
#include "services/ads/RequestADSType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowDeathContinueHero::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(showADSButton, this, &WindowDeathContinueHero::OnADSClick);
  UTExtensions::SafeSetComplete(continueButton, this, &WindowDeathContinueHero::OnContinueClick);
  UTExtensions::SafeSetPress(toMainMenuButton, this, &WindowDeathContinueHero::OnMainMenuClick);
}

void WindowDeathContinueHero::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // A result from an earlier showing leaves adsProcessed_ true, and OnPayed would then ignore the
  // next one.
  isWatching_ = adsProcessed_ = false;
  SetButtons(true);
  const auto seconds = parameters.Get<int64_t>();
  // A message with 0 seconds means showTime.
  counter_ = static_cast<float>(seconds != 0 ? seconds : showTime);
  UpdateData();
}

void WindowDeathContinueHero::UpdateData() {
  // Without priceADS there is no countdown.
  if (priceADS) {
    // Two countdowns at once would use up counter_ at double speed.
    wait_.Stop();
    ShowTime();
    Start(Wait(), &wait_);
  }
  if (IGameController* game = HeroScreens::GameController())
    ExtensionMethods::SafeSetValue(progressSlider, game->StageProgress());
  if (IPlayerHero* player = HeroScreens::Player())
    ExtensionMethods::SafeSetSprite(sliderHandle, player->HeroDeathSprite());
}

Routine WindowDeathContinueHero::Wait() {
  constexpr float step = 0.1f;
  StepClock clock(step);
  while (counter_ >= step) {
    co_await NextFrame();
    // Due is asked even while an ad is watched, so those steps are used up here and not charged to
    // the player afterwards.
    const int32_t due = clock.Due();
    if (due == 0 || isWatching_) continue;
    ShowTime();
    // A slow frame can owe several steps: with 2 due, 5.0 drops to 4.8. The text was written
    // before that, so it changes to 4 at the next step.
    counter_ -= step * static_cast<float>(due);
  }
  Close();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Fail});
}

void WindowDeathContinueHero::ShowTime() {
  // The cast cuts off the fraction, so 4.8 reads as 4.
  ExtensionMethods::SafeSetText(timeText, std::to_string(static_cast<int32_t>(counter_)));
}

void WindowDeathContinueHero::SetButtons(bool state) {
  UTExtensions::SafeSetState(showADSButton, state);
  UTExtensions::SafeSetState(toMainMenuButton, state);
}

void WindowDeathContinueHero::OnADSClick() {
  if (!priceADS) return;
  // While this is set, Wait takes nothing off the counter; OnPayed clears it.
  isWatching_ = true;
  if (priceADS->Pay(Payer(), {this, &WindowDeathContinueHero::OnPayed}, 1)) {
    SetButtons(false);
  } else {
    adsProcessed_ = false;  // he has watched nothing, and may try again
  }
}

void WindowDeathContinueHero::OnPayed(bool state) {
  isWatching_ = false;
  // The exchange marks the result as handled and tells whether one was before, so a showing acts
  // on one result only. Results that come after the window has left the screen are dropped.
  if (!onScreen || std::exchange(adsProcessed_, true)) return;
  // With isDebug a failed ad counts as watched.
  if (state || isDebug) {
    DebugTools::Log(this, DebugSubject::PROG, "WDeathContinue/OnPayed Respawn ADS Complete");
    ExtensionsBase::Reaction(StaticType::UI, Message::RespawnRequest);
    return;
  }
  DebugTools::Log(this, DebugSubject::PROG, "WDeathContinue/OnPayed Respawn ADS FAILED!");
  if (!strKeyOnFail.empty()) ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {strKeyOnFail});
}

void WindowDeathContinueHero::OnMainMenuClick() {
  // Keeps a second press from reloading and reporting twice.
  SetButtons(false);
  ExtensionsBase::Reaction(StaticType::UI, Message::Reload);
  if (IGameController* game = HeroScreens::GameController())
    HeroScreens::ReportFinish("lose", game->StageProgress() * 100, false);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS, {RequestADSType::Interstitial});
}

// The count lives in the game controller; without one nothing is counted.
void WindowDeathContinueHero::IncrementDeathCounter() {
  if (IGameController* game = HeroScreens::GameController()) game->SetDeathCounter(game->DeathCounter() + 1);
}

// Inside this method Window is a short name for this class and hides the base class of that name.
void WindowDeathContinueHero::Describe(engine::Type& type) {
  using Window = WindowDeathContinueHero;
  type.Field("showADSButton", &Window::showADSButton);
  type.Field("timeText", &Window::timeText);
  type.Field("priceADS", &Window::priceADS);
  type.Field("progressSlider", &Window::progressSlider);
  type.Field("sliderHandle", &Window::sliderHandle);
  type.Field("continueButton", &Window::continueButton);
  type.Field("toMainMenuButton", &Window::toMainMenuButton);
  type.Field("showTime", &Window::showTime);
  type.Field("strKeyOnFail", &Window::strKeyOnFail);
  type.Field("isDebug", &Window::isDebug);
  type.Method("IncrementDeathCounter", &Window::IncrementDeathCounter);
}
ENGINE_TYPE(WindowDeathContinueHero)

}  // namespace Morvik
