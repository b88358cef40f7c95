/*
 * Describes the stored fields of the timed boosts: both prices and the settings, and for the
 * variant with a class the bonusClass that it adds.
 */
#include "economy/bonuses/ReferenceTimeBonus.h"

namespace Morvik {

void ReferenceTimeBonus::Describe(engine::Type& type) {
  type.Field("price", &ReferenceTimeBonus::price);
  type.Field("adsPrice", &ReferenceTimeBonus::adsPrice);
  type.Field("settings", &ReferenceTimeBonus::settings);
}

ENGINE_TYPE(ReferenceTimeBonus)
ENGINE_TYPE(ReferenceTimeBonuses)

void ReferenceTimeBonusClass::Describe(engine::Type& type) {
  type.Field("bonusClass", &ReferenceTimeBonusClass::bonusClass);
}

ENGINE_TYPE(ReferenceTimeBonusClass)

}  // namespace Morvik
