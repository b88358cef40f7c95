/*
 * Describes a set of shop entries by the name of its scene object.
 */
#include "screens/shop/CloakSet.h"

#include "economy/offers/IShopEntity.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

std::string CloakSet::Description() { return "[CloakSet] " + object->name; }

// Takes the bare name: a text that came from Description would bring its prefix into the name.
void CloakSet::SetDescription(const std::string& description) { object->name = description; }

void CloakSet::Describe(engine::Type& type) {
  type.Field("elementsSet", &CloakSet::elementsSet);
  type.Field("setsIcon", &CloakSet::setsIcon);
  type.Field("setsColor", &CloakSet::setsColor);
}
ENGINE_TYPE(CloakSet)

}  // namespace Morvik
