/*
 * Registers the four reference collections of the taxi game's catalogue with the type system. The
 * includes supply the full types that the header only declares ahead.
 */
#include "projects/traffic/data/profile/ReferencesContainerTraffic.h"

#include "data/levels/ReferenceLevels.h"
#include "economy/boxes/ReferenceLootBoxUniversal.h"
#include "economy/offers/ReferenceActionADS.h"
#include "projects/traffic/data/cars/ReferenceUnitTraffic.h"

namespace Morvik {

void ReferencesContainerTraffic::Describe(engine::Type& type) {
  type.Field("levels", &ReferencesContainerTraffic::levels);
  type.Field("units", &ReferencesContainerTraffic::units);
  type.Field("actionsADS", &ReferencesContainerTraffic::actionsADS);
  type.Field("lootboxes", &ReferencesContainerTraffic::lootboxes);
}
ENGINE_TYPE(ReferencesContainerTraffic)

}  // namespace Morvik
