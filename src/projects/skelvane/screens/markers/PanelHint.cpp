/*
 * Hides its label at the start and listens to the messages of the interface: a suitable hint is
 * translated and shown, and the end of a hint or the way to battle hides it again.
 */
#include "projects/skelvane/screens/markers/PanelHint.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/skelvane/hints/HintPositioningType.h"
#include "projects/skelvane/hints/ReferenceHint.h"

namespace Morvik {

void PanelHint::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionMethods::SafeSetGOstate(labelSize, false);
}

void PanelHint::Reaction(Message message, const Params& parameters) {
  if (message == Message::HintEnd || message == Message::ToBattle)
    ExtensionMethods::SafeSetGOstate(labelSize, false);
  // Stays null for other messages, so these go no further.
  auto* hint = message == Message::HintBegin ? parameters.Get<ReferenceHint>() : nullptr;
  // A hint of another kind, or without a text, leaves what is shown untouched.
  if (!hint || hint->positioningType != HintPositioningType::Panel || hint->textKey.empty()) return;
  const std::string text = ExtensionMethods::Translate(hint->textKey);
  ExtensionMethods::SafeSetText(label, text);
  ExtensionMethods::SafeSetText(labelSize, text);
  // Shown last, when both labels have the new text.
  ExtensionMethods::SafeSetGOstate(labelSize, true);
}

void PanelHint::Describe(engine::Type& type) {
  type.Field("label", &PanelHint::label);
  type.Field("labelSize", &PanelHint::labelSize);
}
ENGINE_TYPE(PanelHint)

}  // namespace Morvik
