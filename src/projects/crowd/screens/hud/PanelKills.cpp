/*
 * Writes the number that a Kills message brings into the text, and switches the whole panel off or
 * on by HidePanels. It starts visible and subscribed to the UI messages.
 */
#include "projects/crowd/screens/hud/PanelKills.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

void PanelKills::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  object->SetActive(true);
}

void PanelKills::Reaction(Message message, const Params& parameters) {
  if (message == Message::Kills)
    ExtensionMethods::SafeSetText(killsAmountText, engine::ToText(parameters.Get<int32_t>()));
  // The flag says hidden, so true switches the panel off.
  if (message == Message::HidePanels) object->SetActive(!parameters.Get<bool>());
}

void PanelKills::Describe(engine::Type& type) { type.Field("killsAmountText", &PanelKills::killsAmountText); }
ENGINE_TYPE(PanelKills)

}  // namespace Morvik
