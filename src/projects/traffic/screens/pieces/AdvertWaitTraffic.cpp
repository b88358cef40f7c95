/*
 * At the start takes the advert price of the cars, unless one is followed already or no cars are
 * found.
 */
#include "projects/traffic/screens/pieces/AdvertWaitTraffic.h"

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "projects/traffic/data/cars/ReferenceUnitTraffic.h"

namespace Morvik {

void AdvertWaitTraffic::WhenStarted() {
  auto* cars = ExtensionsBase::GetRefs<ReferenceUnitsTraffic>(ReferenceType::Units);
  if (!Price() && cars) Follow(cars->priceAds);
}

ENGINE_TYPE(AdvertWaitTraffic)

}  // namespace Morvik
