/*
 * Shows a warning about a lacking resource, with a second button that runs the payload's own
 * action. Reaction hands NoResource to ShowOverPage, which opens the window and fills it through
 * Warning. While isOverPage_ is set, the window handles Escape itself and drops messages other
 * than NoResource; ProcessClose clears the flag.
 */
#include "projects/skelvane/screens/frame/WindowWarningResorceSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/references/ReferenceIcon.h"
#include "engine/device/Input.h"
#include "engine/device/Key.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/EscapeKey.h"
#include "ui/windows/MessageBoxParams.h"
#include "ui/windows/MessageButton.h"

namespace Morvik {

void WindowWarningResorceSkelvane::WhenStarted() {
  WindowWarning::WhenStarted();
  UTExtensions::SafeSetPress(payButton, this, &WindowWarningResorceSkelvane::OnPayClick);
}

void WindowWarningResorceSkelvane::EachFrame() {
  WindowWarning::EachFrame();
  if (!isOverPage_) return;
  EscapeKey::Cover();
  // The key is read from Input and not through EscapeKey, which has just been covered.
  if (engine::Client::Current().Of<engine::Input>().WasReleased(engine::Key::Escape)) OnClickCancel();
}

void WindowWarningResorceSkelvane::Reaction(Message message, const Params& parameters) {
  if (message == Message::NoResource) return ShowOverPage(parameters);
  // The two general warnings are dropped even when the window doesn't lie over a page, so they
  // never reach the base from here.
  if (message == Message::Warning || message == Message::ShowWarning || isOverPage_) return;
  if (message == Message::Back && parameters.Get<Page>() != FirstPage()) return OnClickCancel();
  WindowWarning::Reaction(message, parameters);
}

void WindowWarningResorceSkelvane::ShowOverPage(const Params& parameters) {
  onScreen = false;  // a second warning runs the whole opening again
  Show(true, {FirstPage()});
  pageOnClose = parameters.Get<Page>(1);
  // With no page to go to on closing, the window counts as lying over the current one.
  isOverPage_ = pageOnClose == Page::None;
  if (isOverPage_) EscapeKey::Cover();
  auto* payload = parameters.Get<MessageBoxParams>();
  Warning(payload ? payload : defaultWarning.Get());
}

void WindowWarningResorceSkelvane::ProcessClose(const Params& parameters) {
  // Cleared before the base closes, so that Reaction doesn't drop a message that arrives during
  // the closing.
  isOverPage_ = false;
  WindowWarning::ProcessClose(parameters);
}

void WindowWarningResorceSkelvane::Warning(MessageBoxParams* payload) {
  WindowWarning::Warning(payload);
  const MessageButton* pay = PayAction();
  // Without a second button, or a text to put its label in, both icons keep their sprites too.
  if (!payButtonText || !pay) return;
  payButtonText->SetText(ExtensionMethods::Translate(pay->Text()));
  ExtensionMethods::SafeSetColor(payButtonText, pay->LabelTextColor());
  if (payButtonResourceIcon)
    payButtonResourceIcon->SetSprite(ReferenceIcon::Load<engine::Sprite>(pay->Icon()));
  if (noResourceIcon) noResourceIcon->SetSprite(ReferenceIcon::Load<engine::Sprite>(payload->MessageIcon()));
}

MessageButton* WindowWarningResorceSkelvane::PayAction() const {
  // A message with one button has no pay action, and a press then just hides the window.
  return warningMsg && warningMsg->buttons.size() > 1 ? warningMsg->buttons[1].Get() : nullptr;
}

void WindowWarningResorceSkelvane::OnPayClick() {
  if (!onScreen) return;
  if (MessageButton* pay = PayAction()) pay->OnClick()();
  Show(false, {FirstPage()});
}

void WindowWarningResorceSkelvane::Describe(engine::Type& type) {
  type.Field("payButton", &WindowWarningResorceSkelvane::payButton);
  type.Field("payButtonText", &WindowWarningResorceSkelvane::payButtonText);
  type.Field("payButtonResourceIcon", &WindowWarningResorceSkelvane::payButtonResourceIcon);
  type.Field("noResourceIcon", &WindowWarningResorceSkelvane::noResourceIcon);
}
ENGINE_TYPE(WindowWarningResorceSkelvane)

}  // namespace Morvik
