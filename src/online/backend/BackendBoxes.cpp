#include "online/backend/BackendBoxes.h"

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "media/colors/IColorScheme.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

void BackendBoxes::Warn(const std::string& title, const std::string& text) {
  auto* box = New<MessageBoxParams>(title, text, "", std::vector<std::string>{"caption_ok"});
  if (IColorScheme* colors = BehaviourBase::ColorScheme()) box->buttons[0]->SetColorBG(colors->Negative());
  box->buttons[0]->SetLabelTextColor({1, 1, 1, 1});
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {box});
}

MessageBoxParams* BackendBoxes::Question(const std::string& title, float seconds) {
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
