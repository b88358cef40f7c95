/*
 * Describes the board's limits and the prices for offline earnings to the engine's type system,
 * each under its member's name.
 */
#include "projects/merge/data/board/ReferenceSlots.h"

#include "engine/objects/Type.h"
namespace Morvik {

ENGINE_TYPE(ReferenceSlot)

void ReferenceSlots::Describe(engine::Type& type) {
  type.Field("maxSlots", &ReferenceSlots::maxSlots);
  type.Field("maxSpawns", &ReferenceSlots::maxSpawns);
  type.Field("offlineEarningsClamp", &ReferenceSlots::offlineEarningsClamp);
  // Both price names have a capital L, unlike offlineEarningsClamp above.
  type.Field("offLineEarningAdsPrice", &ReferenceSlots::offLineEarningAdsPrice);
  type.Field("offLineEarningGemsPrice", &ReferenceSlots::offLineEarningGemsPrice);
}
ENGINE_TYPE(ReferenceSlots)

}  // namespace Morvik
