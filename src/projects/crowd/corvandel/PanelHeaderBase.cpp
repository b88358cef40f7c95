/*
 * Switches the elements of a header by the page that SetPage announced last, and passes texts on
 * to the inherited message line. UpdateData does the switching, at the start, after each show and
 * on a change of page while the header is on screen.
 */
#include "projects/crowd/corvandel/PanelHeaderBase.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Type.h"

namespace Morvik::UI::CORVANDEL {

void PanelHeaderBase::WhenStarted() {
  HeaderWithMessage::WhenStarted();
  UpdateData();
}

void PanelHeaderBase::AfterShow(const Params& parameters) {
  HeaderWithMessage::AfterShow(parameters);
  UpdateData();
}

void PanelHeaderBase::Reaction(Message message, const Params& parameters) {
  HeaderWithMessage::Reaction(message, parameters);
  if (message == Message::SetPage) {
    // Kept even while the header is off screen, so that AfterShow can apply it later.
    newPage_ = parameters.Get<Page>();
    if (onScreen) UpdateData();
  }
  if (message == Message::ShowMessage || (message == Message::ShowWarning && showWarnings))
    ShowMessage(parameters.Get<std::string>(), parameters.Get<float>());
  if (message == Message::Back) ClearMessage();
}

void PanelHeaderBase::UpdateData() {
  Morvik::DataTutorial* tutorial = DataTutorial();
  // A missing tutorial counts as completed; otherwise the elements would stay hidden without one.
  const bool isFree = !tutorial || tutorial->IsCompleted();
  for (PageElementsOptions* element : elements) {
    if (element) ExtensionMethods::SafeSetGOstate(element->rectElement, isFree && element->IsOn(newPage_));
  }
}

void PanelHeaderBase::Describe(engine::Type& type) {
  type.Field("elements", &PanelHeaderBase::elements);
  type.Field("showWarnings", &PanelHeaderBase::showWarnings);
}
ENGINE_TYPE(PanelHeaderBase)

}  // namespace Morvik::UI::CORVANDEL
