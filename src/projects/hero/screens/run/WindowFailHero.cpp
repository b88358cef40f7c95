/*
 * Shows how far the hero got in the stage, with his death sprite on the slider's handle, and
 * leaves the run by either of two buttons that share one handler. The values are read from the
 * game controller and the player at each AfterShow. The handler then has the UI reload, counts the
 * death, reports the loss and asks for an interstitial advert.
 */
#include "projects/hero/screens/run/WindowFailHero.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/hero/player/IPlayerHero.h"
#include "projects/hero/screens/HeroScreens.h"
#include "projects/hero/world/IGameController.h"
#include "services/ads/RequestADSType.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowFailHero::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(toMainMenu, this, &WindowFailHero::OnMainMenuClick);
  UTExtensions::SafeSetPress(toBattle, this, &WindowFailHero::OnMainMenuClick);
}

void WindowFailHero::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  if (IGameController* game = HeroScreens::GameController())
    ExtensionMethods::SafeSetValue(progressSlider, game->StageProgress());
  if (IPlayerHero* player = HeroScreens::Player())
    ExtensionMethods::SafeSetSprite(sliderHandle, player->HeroDeathSprite());
}

void WindowFailHero::OnMainMenuClick() {
  // A second press may still have been on its way.
  if (!onScreen) return;
  HeroScreens::Vibrate(100);
  ExtensionsBase::Reaction(StaticType::UI, Message::Reload);
  // Puts time back to normal speed, whatever scale the clock had by then.
  engine::Client::Current().clock.SetScale(1);
  if (IGameController* game = HeroScreens::GameController()) {
    game->SetDeathCounter(game->DeathCounter() + 1);
    // Times 100 to match the 100 that a win reports: a progress of 0.42 goes out as 42.
    HeroScreens::ReportFinish("lose", game->StageProgress() * 100, false);
  }
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS, {RequestADSType::Interstitial});
}

void WindowFailHero::Describe(engine::Type& type) {
  type.Field("toMainMenu", &WindowFailHero::toMainMenu);
  type.Field("toBattle", &WindowFailHero::toBattle);
  type.Field("progressSlider", &WindowFailHero::progressSlider);
  type.Field("sliderHandle", &WindowFailHero::sliderHandle);
}
ENGINE_TYPE(WindowFailHero)

}  // namespace Morvik
