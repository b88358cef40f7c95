/*
 * Tells the player how many points a locked entry costs, each time an update names such an entry.
 */
#include "screens/messages/WindowLock.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "economy/offers/ItemShopState.h"
#include "economy/resources/Cost.h"
#include "economy/resources/ValutaName.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "units/entities/IResearchEntity.h"

namespace Morvik {

void WindowLock::Reaction(Message message, const Params& parameters) {
  Window::Reaction(message, parameters);
  if (message != Message::EntityUpdated) return;
  auto* entry = parameters.Get<IResearchEntity>();
  // An update without an entry, or about one that isn't locked, leaves the window as it is and
  // doesn't close it.
  if (!entry || entry->State() != ItemShopState::Locked) return;
  Show(true);
  // The currency's name is translated too; its key is "i" followed by the text of the enum value.
  const std::string points = ExtensionMethods::Translate("i" + engine::ToText(ValutaName::Point));
  // An entry without a cost gives -1, which keeps it apart from a price of 0.
  const auto cost = entry->Cost() ? entry->Cost()->GetCost(ValutaName::Point) : -1;
  ExtensionMethods::SafeSetText(label,
                                engine::Text::Format(ExtensionMethods::Translate("iUnlock"), points, cost));
}

void WindowLock::Describe(engine::Type& type) { type.Field("label", &WindowLock::label); }
ENGINE_TYPE(WindowLock)

}  // namespace Morvik
