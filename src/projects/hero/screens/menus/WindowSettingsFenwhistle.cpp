/*
 * Shows the settings, both from the hub and as the pause of a run, and holds the game while they
 * are open. The page to return to arrives with the parameters of AfterShow or in a LastPage
 * message, and waits in savedPageToClose_ until Close uses it up. AfterShow and Close belong
 * together: one sends the PauseGame that stops the game, the other the one that lets it go on.
 */
#include "projects/hero/screens/menus/WindowSettingsFenwhistle.h"

#include "core/debug/IDevelopmentInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataBool.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "services/ads/RequestADSType.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"

namespace Morvik {

void WindowSettingsFenwhistle::WhenStarted() {
  Window::WhenStarted();
  UTExtensions::SafeSetPress(signInButton, this, &WindowSettingsFenwhistle::OnSignInClick);
  UTExtensions::SafeSetPress(leaderBoardButton, this, &WindowSettingsFenwhistle::OnLeaderBoardClick);
  UTExtensions::SafeSetPress(achievmentButton, this, &WindowSettingsFenwhistle::OnAchievmentClick);
  UTExtensions::SafeSetPress(closeButton, this, &WindowSettingsFenwhistle::OnClickCloseButton);
  UTExtensions::SafeSetPress(reloadBattleButton, this, &WindowSettingsFenwhistle::OnReloadButton);
  // Below the one that stands before it.
  transform->SetSiblingIndex(transform->SiblingIndex() - 1);
}

void WindowSettingsFenwhistle::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // A page in the parameters goes before one that LastPage left behind. It is just stored here,
  // and Close passes it on.
  if (const Page back = parameters.Get<Page>(1); back != Page::None) {
    savedPageToClose_ = back;
  } else if (savedPageToClose_ != Page::None) {
    pageOnClose = savedPageToClose_;
  }
  // With FastMenu as the current page, a run waits behind this window, and it can be started over
  // from here.
  const bool isRunPaused = UI()->CurrentPage() == Page::FastMenu;
  ExtensionMethods::SafeSetGOstate(reloadBattleButton, isRunPaused);
  // The rating leads back to the hub, so a run that is paused doesn't offer it.
  auto* hasRated = GetData<DataBool>(ReferenceType::Bools, rateUsDataId);
  // Without a record of the rating the button stays hidden as well.
  ExtensionMethods::SafeSetGOstate(rateUsButton, hasRated && !hasRated->Value() && !isRunPaused);
  if (auto* info = OptionalServices::DevelopmentInfo())
    ExtensionMethods::SafeSetText(versionText, info->Version());
  ExtensionsBase::Reaction(StaticType::UI, Message::PauseGame, {true, true});
}

void WindowSettingsFenwhistle::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  // Sets both, so the way back holds even if AfterShow brings no page of its own.
  if (message == Message::LastPage) pageOnClose = savedPageToClose_ = parameters.Get<Page>();
}

void WindowSettingsFenwhistle::Close(float timeout, const Params&) {
  // Emptied as it is read, so that this way back isn't used for the next opening. pageOnClose is
  // set before the base class closes the window.
  const Page back = std::exchange(savedPageToClose_, Page::None);
  if (back != Page::None) pageOnClose = back;
  Window::Close(timeout);
  ExtensionsBase::Reaction(StaticType::UI, Message::PauseGame, {false, false});
}

void WindowSettingsFenwhistle::EachFrame() {
  Window::EachFrame();
  // That only answers the key on the first of its pages, and this is also the pause of a run.
  if (UI()->CurrentPage() == Page::FastMenu && EscapeKey::IsReleased() && EscapeKey::Take(Page::FastMenu))
    OnClickCloseButton();
}

void WindowSettingsFenwhistle::OnClickCloseButton() {
  // Both the button and the key end here. A press while the window isn't on screen is dropped, or
  // PauseGame would be sent again.
  if (onScreen) Close();
}

void WindowSettingsFenwhistle::OnReloadButton() {
  ExtensionsBase::Reaction(StaticType::UI, Message::Reload);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS, {RequestADSType::Interstitial});
}

void WindowSettingsFenwhistle::Describe(engine::Type& type) {
  using Window = WindowSettingsFenwhistle;
  // Window is the alias from the line above, so these are fields of this class and not of the
  // base.
  type.Field("signInButton", &Window::signInButton);
  type.Field("leaderBoardButton", &Window::leaderBoardButton);
  type.Field("achievmentButton", &Window::achievmentButton);
  type.Field("rateUsButton", &Window::rateUsButton);
  type.Field("reloadBattleButton", &Window::reloadBattleButton);
  type.Field("versionText", &Window::versionText);
  type.Field("closeButton", &Window::closeButton);
  type.Field("rateUsDataId", &Window::rateUsDataId);
}
ENGINE_TYPE(WindowSettingsFenwhistle)

}  // namespace Morvik
