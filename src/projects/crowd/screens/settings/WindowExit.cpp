/*
 * Turns two buttons, the Back message and the Escape key into either leaving or staying. OnExit
 * quits the application or has LeaveMatch announce the end of the match to the UI, while Back and
 * Escape share OnReturnGame with the cancel button. The handlers do nothing while the window is
 * off screen. AfterShow records the frame that EachFrame compares with, so one key release can't
 * both open and close the window.
 */
#include "projects/crowd/screens/settings/WindowExit.h"

#include "core/messages/Message.h"
#include "data/values/DataLong.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Input.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Type.h"
#include "engine/ui/widgets/Button.h"
#include "projects/crowd/data/objects/DataUnitCrowd.h"
#include "services/ads/RequestADSType.h"
#include "services/analytics/IAnalytics.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"
#include "world/rules/GamePhase.h"

namespace Morvik::CROWD {

using engine::Client;

void WindowExit::WhenCreated() {
  UTWindow::WhenCreated();
  UTExtensions::SafeSetPress(exitButton, this, &WindowExit::OnExit);
  UTExtensions::SafeSetPress(cancelButton, this, &WindowExit::OnReturnGame);
}

void WindowExit::OnExit() {
  if (!onScreen) return;
  if (goToPage == Page::None) return Client::Current().RequestQuit();
  auto* battles = continuosBattlesData.GetData<DataLong>();
  // Only leaving for Page::Base resets the count; leaving for another page keeps it.
  if (battles && goToPage == Page::Base) battles->Reset(nullptr);
  LeaveMatch();
}

void WindowExit::LeaveMatch() {
  const auto tell = [](Message message, const Params& parameters) {
    ExtensionsBase::Reaction(StaticType::UI, message, parameters);
  };
  // ToHangar carries Page::Base whatever goToPage is. The RequestPage after it names the chosen
  // page, so keep this order.
  tell(Message::ToHangar, {Page::Base});
  tell(Message::GamePhase, {GamePhase::Result});
  tell(Message::RequestPage, {goToPage});
  tell(Message::RequestADS, {RequestADSType::Interstitial, std::string("exit")});

  auto* units = GetDatas<DataUnitsCrowd>(ReferenceType::Units);
  DataUnitCrowd* skin = units ? units->Current() : nullptr;
  // Analytics come last, so without the service or a current skin only the event is lost, and the
  // player still leaves.
  if (!Analytics() || !skin) return;
  auto* data = New<Dictionary>();
  data->Set("finish_reason", std::string("leave"));
  data->Set("skin_name", skin->ReferenceId());
  Analytics()->SendEvent("level_finish", data);
}

void WindowExit::OnReturnGame() {
  if (!onScreen) return;
  Show(false);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {cancelPage});
}

// Back

void WindowExit::Reaction(Message message, const Params& parameters) {
  // Back ends here even when it is ignored; the base class gets the other messages.
  if (message != Message::Back) return UTWindow::Reaction(message, parameters);
  if (onScreen && parameters.Get<Page>() == FirstPage()) OnReturnGame();
}

void WindowExit::EachFrame() {
  if (!onScreen) return;
  EscapeKey::Cover();
  if (!Client::Current().Of<engine::Input>().WasReleased(engine::Key::Escape)) return;
  // An unfinished tutorial blocks Escape only. The cancel button and the Back message don't check
  // it.
  if (Morvik::DataTutorial* tutorial = DataTutorial(); tutorial && !tutorial->IsCompleted()) return;
  // The same key may have opened it, earlier in this frame.
  if (UI() && UI()->CurrentPage() == FirstPage() && openedIn_ != Client::Current().clock.Frame())
    OnReturnGame();
}

void WindowExit::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  // If the window is shown in frame 500, a release in frame 500 is ignored and one in frame 501
  // closes it.
  openedIn_ = Client::Current().clock.Frame();
}

void WindowExit::Describe(engine::Type& type) {
  type.Field("exitButton", &WindowExit::exitButton);
  type.Field("cancelButton", &WindowExit::cancelButton);
  type.Field("goToPage", &WindowExit::goToPage);
  type.Field("cancelPage", &WindowExit::cancelPage);
  type.Field("continuosBattlesData", &WindowExit::continuosBattlesData);
}
ENGINE_TYPE(WindowExit)

}  // namespace Morvik::CROWD
