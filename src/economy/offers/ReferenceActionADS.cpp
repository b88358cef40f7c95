/*
 * Builds the defaults of an advert offer and registers its types.
 */
#include "economy/offers/ReferenceActionADS.h"

namespace Morvik {

ReferenceActionADS::ReferenceActionADS()
    : price(New<ReferencePriceAds>(ReferenceType::Resources, "resources.ads", -1)) {
  // These two are fields of the base, so they are assigned here and not in the initializer list.
  requirement = New<RequirementTimeResource>(3600);
  reward = New<ReferenceRewardUniversal>(ReferenceType::Resources, "resources.soft", 750);
}

void ReferenceActionADS::Describe(engine::Type& type) { type.Field("price", &ReferenceActionADS::price); }
ENGINE_TYPE(ReferenceActionADS)
ENGINE_TYPE(ReferenceActionsADS)

}  // namespace Morvik
