/*
 * Builds a yes-or-no box and returns it for the caller to show.
 */
#include "projects/minor/krv/screens/LeaveQuestion.h"

#include "core/services/BehaviourBase.h"
#include "media/colors/IColorScheme.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik::UI::KRV {

MessageBoxParams* LeaveQuestion(const std::string& key) {
  auto* question = New<MessageBoxParams>(key, "", "", std::vector<std::string>{"button_yes", "button_no"});
  question->showTime = 0;
  question->escapeDeclines = true;
  for (MessageButton* answer : question->buttons) answer->labelTextColor = {1, 1, 1, 1};
  // Buttons follow the order of the keys above: 0 is yes, in the negative colour, and 1 is no, in
  // the positive one.
  question->buttons[0]->colorBG = BehaviourBase::ColorScheme()->Negative();
  question->buttons[1]->colorBG = BehaviourBase::ColorScheme()->Positive();
  return question;
}

}  // namespace Morvik::UI::KRV
