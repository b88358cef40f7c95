/*
 * Binds the settings of a single farm bonus and of the whole collection to names, so that the type
 * system can reach these members by name.
 */
#include "projects/farm/data/bonuses/ReferenceBonusFarm.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceBonusFarm::Describe(engine::Type& type) {
  type.Field("dynamic", &ReferenceBonusFarm::dynamic);
  type.Field("slotGroup", &ReferenceBonusFarm::slotGroup);
}

ENGINE_TYPE(ReferenceBonusFarm)

void ReferenceBonusesFarm::Describe(engine::Type& type) {
  type.Field("shopItemsCount", &ReferenceBonusesFarm::shopItemsCount);
  type.Field("slotProfitsStartValue", &ReferenceBonusesFarm::slotProfitsStartValue);
}

ENGINE_TYPE(ReferenceBonusesFarm)

}  // namespace Morvik
