/*
 * Opens on EntitiesInited and lists the units found in the resources. AfterShow rebuilds the list
 * if dynamic is set, and in either case then sends InitSlots, so that the items are there before
 * anyone answers it.
 */
#include "screens/menus/WindowHero.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "ui/controls/ToggleContainer.h"
#include "ui/lists/ListItem.h"
#include "units/entities/Unit.h"

namespace Morvik {

void WindowHero::Reaction(Message message, const Params& parameters) {
  if (message == Message::EntitiesInited) Show(true, parameters);
  Window::Reaction(message, parameters);
}

void WindowHero::AfterShow(const Params& parameters) {
  engine::Log::Info(engine::Text::Format("[WindowHero] parameters: {0}", parameters.size()), this);
  if (dynamic) CreateItems();
  Event(Message::InitSlots, {});
}

void WindowHero::CreateItems() {
  ListItem::DestroyAll(items_);
  const std::vector<Unit*> units = engine::Resources::LoadAll<Unit>("Entities/Units");
  for (int32_t i = 0; i < std::ssize(units); i++) {
    if (Unit* unit = units[i]) {
      // The item carries the index in the loaded list, not its place among the rows: if unit 1 of
      // three is missing, the others keep 0 and 2.
      items_.push_back(
          ExtensionMethods::Create(unit->ItemType(), itemsParent, {i, unit->Name(), unit->Icon()}));
    } else {
      engine::Log::Info(engine::Text::Format("[WindowHero] unit {0} is missing", i), this);
    }
  }
  // Comes last, since the items it had before were destroyed above.
  if (toggleContainer) toggleContainer->ReInit();
}

void WindowHero::Describe(engine::Type& type) {
  type.Field("dynamic", &WindowHero::dynamic);
  type.Field("itemsParent", &WindowHero::itemsParent);
  type.Field("toggleContainer", &WindowHero::toggleContainer);
}
ENGINE_TYPE(WindowHero)

}  // namespace Morvik
