/*
 * Builds message boxes. Warnings go to the UI as a message at once, while a question is returned
 * to the caller, who adds the handlers and shows it. The warning of another device is also noted
 * in a record of the client, so that it isn't opened again while it is on display.
 */
#include "online/backend/BackendBoxes.h"

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/scene/Restart.h"
#include "media/colors/IColorScheme.h"
#include "online/backend/PlayFabRequestBase.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

namespace {

// The last one that has told of another device. Its window keeps it until it shows another.
struct LastTold {
  Link<MessageBoxParams> box;
};

MessageBoxParams* Warning(const std::string& title, const std::string& text, const std::string& button) {
  auto* box = New<MessageBoxParams>(title, text, "", std::vector{button});
  // Without a colour scheme the button keeps its background, and only the label's colour is set.
  if (IColorScheme* colors = BehaviourBase::ColorScheme()) box->buttons[0]->SetColorBG(colors->Negative());
  box->buttons[0]->SetLabelTextColor({1, 1, 1, 1});
  return box;
}

}  // namespace

void BackendBoxes::Warn(const std::string& title, const std::string& text) {
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {Warning(title, text, "caption_ok")});
}

void BackendBoxes::TellOfOtherDevice() {
  if (PlayFabRequestBase::IsInMatch() || IsTellingOfOtherDevice()) return;
  MessageBoxParams* box =
      Warning("message.elsewhere.title", "message.elsewhere.text", "message.elsewhere.button");
  box->SetShowTime(0);
  box->buttons[0]->OnClick().Add(New<engine::Object>(),
                                 [] { engine::Client::Current().Of<engine::Restart>().Request(); });
  // Noted before the message goes out, so that IsTellingOfOtherDevice holds as soon as the page is
  // open.
  engine::Client::Current().Of<LastTold>().box = box;
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {box});
}

bool BackendBoxes::IsTellingOfOtherDevice() {
  IUI* ui = OptionalServices::UI();
  // Both checks are needed: the page alone could show some other warning, and the box alone could
  // still be there after its page was closed.
  return ui && ui->CurrentPage() == Page::WarningResource && engine::Client::Current().Of<LastTold>().box;
}

MessageBoxParams* BackendBoxes::Question(const std::string& title, float seconds) {
  // Two empty captions make two buttons, which get icons in place of text.
  auto* box = New<MessageBoxParams>(title, "", "", std::vector<std::string>(2));
  box->SetShowTime(seconds);
  box->buttons[0]->SetIcon("UI/Icons/Buttons/Apply");
  box->buttons[1]->SetIcon("UI/Icons/Buttons/Reject");
  if (IColorScheme* colors = BehaviourBase::ColorScheme()) {
    box->buttons[0]->SetColorBG(colors->Positive());
    box->buttons[1]->SetColorBG(colors->Negative());
  }
  return box;
}

}  // namespace Morvik
