/*
 * Shows a warning as a page of its own that leads back to the page it covered. Reaction draws
 * nothing: it sends the UI service a RequestPage with the way back, the payload and the text, and
 * AfterShow reads the payload and the text from its parameters. Warning then fills the widgets and
 * starts the timed close. Both buttons end in OnClickOk, which closes the page before it runs the
 * payload's callback.
 */
#include "screens/messages/WindowWarning.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/IUI.h"
#include "ui/pages/WindowRequestType.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"
#include "ui/windows/MessageButton.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

void WindowWarning::WhenStarted() {
  UTWindow::WhenStarted();
  UTExtensions::SafeSetComplete(okButton, this, &WindowWarning::OnClickOk);
  UTExtensions::SafeSetComplete(missKlickButton, this, &WindowWarning::OnClickCancel);
}

// As panels do: the UI service counts a warning as one.
void WindowWarning::WhenDisabled() {
  UTWindow::WhenDisabled();
  ExtensionsBase::Reaction(StaticType::UI, Message::ClosePanel, {PanelType::Warning});
}

void WindowWarning::Reaction(Message message, const Params& parameters) {
  UTWindow::Reaction(message, parameters);
  if ((message != Message::ShowWarning && message != Message::Warning) || !UI()) return;
  // Null when the message carries no payload. Then defaultWarning takes its place in the request,
  // and a text that came alone is sent along; with a payload that text stays empty.
  auto* payload = parameters.Get<MessageBoxParams>();
  // A second warning would otherwise name this page as the way back, and the player could never leave it.
  const Page back = CheckPage(UI()->CurrentPage()) ? pageOnClose : UI()->CurrentPage();
  // A text that comes alone says more than that of the general warning.
  const std::string text = payload ? std::string() : parameters.Get<std::string>();
  // The first page is the one to open, the second the way back. From page A the request holds this
  // page and A; if a warning is already up, it holds the earlier pageOnClose again.
  UI()->Reaction(Message::RequestPage, {FirstPage(), back, WindowRequestType::OnlyShow,
                                        payload ? payload : defaultWarning.Get(), text});
}

void WindowWarning::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  warningMsg = parameters.Get<MessageBoxParams>();
  // The parameters can lack a payload here too. If there is no default either, the widgets keep
  // what they show, apart from a text that came alone.
  if (!warningMsg) warningMsg = defaultWarning;
  // Drawn before the lone text is set, so that the text replaces only the message while the
  // header, icon and button stay those of the payload.
  if (warningMsg) Warning(warningMsg);
  if (const std::string text = parameters.Get<std::string>(); !text.empty())
    ExtensionMethods::SafeSetText(warningText, ExtensionMethods::Translate(text));
}

void WindowWarning::Warning(MessageBoxParams* payload) {
  // Stored here as well, so that after a direct call OnClickOk still runs the callback of the
  // payload that is shown.
  warningMsg = payload;
  ExtensionMethods::SafeSetText(warningText, ExtensionMethods::Translate(payload->Message()));
  ExtensionMethods::SafeSetText(header, ExtensionMethods::Translate(payload->Title()));
  // Otherwise the picture of the last message would stay.
  const bool isPlain = payload->MessageIcon().empty() && defaultWarning;
  // The default's icon stands in only when the payload has none and a default exists; otherwise
  // the payload's own value is used, even an empty one.
  ExtensionMethods::SafeSetSprite(icon, (isPlain ? defaultWarning.Get() : payload)->MessageIcon());
  if (!payload->Buttons().empty()) {
    // Only the first button is drawn, and OnClickOk runs that same one.
    MessageButton* accept = payload->Buttons().front();
    ExtensionMethods::SafeSetText(aceptButtonText, ExtensionMethods::Translate(accept->Text()));
    ExtensionMethods::SafeSetColor(aceptButtonText, accept->LabelTextColor());
  }
  // With a time of 0 or less no close is scheduled, and the warning waits for a click.
  if (payload->ShowTime() > 0) Close(payload->ShowTime());
}

void WindowWarning::OnClickOk() {
  if (!onScreen) return;  // the way back of another page
  // Taken before Close, since a page shown as a result may set warningMsg anew. The callback comes
  // last, so a page it asks for isn't closed by this click.
  const Ref<MessageBoxParams> shown = warningMsg;
  Close();
  if (shown && !shown->Buttons().empty()) shown->Buttons().front()->OnClick()();
}

void WindowWarning::Describe(engine::Type& type) {
  type.Field("header", &WindowWarning::header);
  type.Field("warningText", &WindowWarning::warningText);
  type.Field("aceptButtonText", &WindowWarning::aceptButtonText);
  type.Field("okButton", &WindowWarning::okButton);
  type.Field("missKlickButton", &WindowWarning::missKlickButton);
  type.Field("icon", &WindowWarning::icon);
  type.Field("defaultWarning", &WindowWarning::defaultWarning);
  type.Method("OnClickOk", &WindowWarning::OnClickOk);
  type.Method("OnClickCancel", &WindowWarning::OnClickCancel);
}
ENGINE_TYPE(WindowWarning)

}  // namespace Morvik
