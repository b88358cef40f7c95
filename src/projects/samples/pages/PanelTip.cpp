/*
 * Filling the panel takes two steps. UpdateData sends out GetTip, and the tip comes back as a
 * SendTip message, whose title is translated into the text. SendTip has to carry an ITipEntity,
 * since it is read directly.
 */
#include "projects/samples/pages/PanelTip.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "ui/tips/ITipEntity.h"

namespace Morvik::Samples {

void PanelTip::UpdateData() { ExtensionsBase::Reaction(StaticType::UI, Message::GetTip); }

void PanelTip::Reaction(Message message, const Params& parameters) {
  PanelBase::Reaction(message, parameters);
  if (message == Message::SendTip)
    text->SetText(ExtensionMethods::Translate(parameters.Get<ITipEntity>()->Title()));
}

void PanelTip::Describe(engine::Type& type) { type.Field("text", &PanelTip::text); }
ENGINE_TYPE(PanelTip)

}  // namespace Morvik::Samples
