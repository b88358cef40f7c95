/*
 * Describes the random offers and their collection, and carries out the one effect that an offer
 * has by itself, the queueing of golden boxes. Activate takes no payment; a caller gets the price
 * from PriceOf and has to settle it separately.
 */
#include "economy/bonuses/ReferenceRandomBonus.h"

#include "core/services/OptionalServices.h"
#include "economy/bonuses/ICaseGenerator.h"

namespace Morvik {

ReferencePrice* ReferenceRandomBonus::PriceOf(bool ads) const {
  if (ads) return adsPrice;
  return price;
}

void ReferenceRandomBonus::Activate() {
  constexpr int32_t goldenBox = 1;
  ICaseGenerator* generator = OptionalServices::CaseGenerator();
  // Offers of another type, offers without settings, and a game without a case generator queue
  // nothing.
  if (bonusType != RandomBonusType::GoldBox || !settings || !generator) return;
  const double count = settings->Get(SettingName::Count)->current;
  // The count is a double and the index whole, so a fraction adds a box: 2.5 queues three.
  for (int32_t i = 0; i < count; i++) generator->AddToQueue(goldenBox);
}

void ReferenceRandomBonus::Describe(engine::Type& type) {
  type.Field("bonusType", &ReferenceRandomBonus::bonusType);
  type.Field("weight", &ReferenceRandomBonus::weight);
  type.Field("showTime", &ReferenceRandomBonus::showTime);
  type.Field("requirement", &ReferenceRandomBonus::requirement);
  type.Field("price", &ReferenceRandomBonus::price);
  type.Field("adsPrice", &ReferenceRandomBonus::adsPrice);
  type.Field("text", &ReferenceRandomBonus::text);
  type.Field("info", &ReferenceRandomBonus::info);
  type.Field("title", &ReferenceRandomBonus::title);
  type.Field("settings", &ReferenceRandomBonus::settings);
}

ENGINE_TYPE(ReferenceRandomBonus)

void ReferenceRandomBonuses::Describe(engine::Type& type) {
  type.Field("period", &ReferenceRandomBonuses::period);
  type.Field("timeBonus", &ReferenceRandomBonuses::timeBonus);
}

ENGINE_TYPE(ReferenceRandomBonuses)

}  // namespace Morvik
