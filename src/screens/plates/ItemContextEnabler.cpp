/*
 * Switches a set of equipment buttons on or off together, beginning with all of them off.
 */
#include "screens/plates/ItemContextEnabler.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/widgets/Toggle.h"
#include "screens/plates/ButtonContext.h"

namespace Morvik {

void ItemContextEnabler::Check(bool value) {
  // Once the list has entries the scene is not searched again, so buttons that appear later are
  // not added.
  if (buttons.empty()) {
    for (ButtonContext* button : engine::Client::Current().scenes.All<ButtonContext>())
      buttons.emplace_back(button);
  }
  for (ButtonContext* button : buttons) ExtensionMethods::SafeSetGOstate(button, value);
}

void ItemContextEnabler::Describe(engine::Type& type) {
  type.Field("toggle", &ItemContextEnabler::toggle);
  type.Field("buttons", &ItemContextEnabler::buttons);
  type.Method("Check", &ItemContextEnabler::Check);
}
ENGINE_TYPE(ItemContextEnabler)

}  // namespace Morvik
