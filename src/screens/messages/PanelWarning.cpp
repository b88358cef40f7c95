/*
 * Shows a short warning and hides it after its time. Reaction sets the text and restarts the
 * display_ coroutine, which reveals the strip, waits, hides it and reports the panel as closed. A
 * new warning replaces the current one instead of queueing behind it.
 */
#include "screens/messages/PanelWarning.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/windows/PanelType.h"

namespace Morvik {

void PanelWarning::WhenCreated() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionMethods::SafeSetGOstate(selfRect, false);
}

void PanelWarning::WhenStarted() {
  transform->SetSiblingIndex(INT32_MAX);  // on top
}

// Nothing else would hide the strip, since its coroutine ends here too.
void PanelWarning::WhenDisabled() { ExtensionMethods::SafeSetGOstate(selfRect, false); }

void PanelWarning::Reaction(Message message, const Params& parameters) {
  if (message != Message::ShowWarning) return;
  caption_ = parameters.Get<std::string>();
  const int32_t seconds = parameters.Get<int32_t>();
  // Zero stands for no time given: 0 becomes showSecondsCount, while 5 stays 5.
  length_ = seconds != 0 ? seconds : showSecondsCount;
  ExtensionMethods::SafeSetText(warningText, ExtensionMethods::Translate(caption_));

  // An earlier countdown would hide the new text too soon: if a warning of 5 seconds is replaced
  // after 4, the new one would vanish after 1.
  display_.Stop();
  ExtensionMethods::SafeSetGOstate(selfRect, false);
  if (object->IsActive()) Start(Display(), &display_);
}

Routine PanelWarning::Display() {
  ExtensionMethods::SafeSetGOstate(selfRect, true);
  co_await Seconds(static_cast<float>(length_));
  ExtensionMethods::SafeSetGOstate(selfRect, false);
  // Sent only when the time has run out, not when a newer warning stops the coroutine.
  ExtensionsBase::Reaction(StaticType::UI, Message::ClosePanel, {PanelType::Warning});
}

void PanelWarning::Describe(engine::Type& type) {
  type.Field("selfRect", &PanelWarning::selfRect);
  type.Field("warningText", &PanelWarning::warningText);
  type.Field("showSecondsCount", &PanelWarning::showSecondsCount);
}
ENGINE_TYPE(PanelWarning)

}  // namespace Morvik
