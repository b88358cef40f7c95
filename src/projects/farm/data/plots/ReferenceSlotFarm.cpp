/*
 * Completes and checks the fixed data of a plot after it has been read, and registers its fields
 * with the engine.
 */
#include "projects/farm/data/plots/ReferenceSlotFarm.h"

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceSlotFarm::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  // Only reading fills in the derived values, and a plot without a price is left for CheckContent
  // to report.
  if (!keys.IsReading() || !price) return;
  // Replaces whatever the field held: group 3 gives "pBonus.automation.3".
  automationBonusID = engine::Text::Format("pBonus.automation.{0}", group);
  price->SetId(Id() + ".price");
  // Ties the price to this plot, whose record gives its seeds after the first through
  // PriceDependenceValue.
  price->dependenceReferenceType = ReferenceType::Slots;
  price->dependenceReferenceId = Id();
  price->category = "buy_plants";
  price->SetResourceType(ReferenceType::Resources);
  price->SetResourceId("resources.gold");
}

// Collects the faults instead of stopping at the first, so a plot may report both its interval and
// its prices. The price is looked into only once it is known to exist.
void ReferenceSlotFarm::CheckContent(engine::Faults& faults) {
  if (incomeInterval <= 0) faults.push_back("A plot earns only with an incomeInterval above 0");
  if (!startPrice || !price) {
    faults.push_back("A plot needs a startPrice and a price");
  } else if (price->dependenceReferenceType != ReferenceType::Slots || price->dependenceReferenceId != Id()) {
    faults.push_back("The price of a plot's seeds must depend on this plot");
  }
}

void ReferenceSlotFarm::Describe(engine::Type& type) {
  type.Field("position", &ReferenceSlotFarm::position);
  type.Field("uprightPosition", &ReferenceSlotFarm::uprightPosition);
  type.Field("group", &ReferenceSlotFarm::group);
  type.Field("automationBonusID", &ReferenceSlotFarm::automationBonusID);
  type.Field("profitsBonusID", &ReferenceSlotFarm::profitsBonusID);
  type.Field("profitsSeedsBonusID", &ReferenceSlotFarm::profitsSeedsBonusID);
  type.Field("prices20BonusID", &ReferenceSlotFarm::prices20BonusID);
  type.Field("incomeInterval", &ReferenceSlotFarm::incomeInterval);
  type.Field("incomeValue", &ReferenceSlotFarm::incomeValue);
  type.Field("startPrice", &ReferenceSlotFarm::startPrice);
  type.Stored("price", &ReferenceSlotFarm::price);
  // Makes CheckContent a rule of the type.
  type.Rule<&ReferenceSlotFarm::CheckContent>();
}

ENGINE_TYPE(ReferenceSlotFarm)

void ReferenceSlotsFarm::Describe(engine::Type& type) {
  type.Field("maxSlots", &ReferenceSlotsFarm::maxSlots);
  // Without this price CollectIdleIncome refuses the advert, and only the plain payment is left.
  type.Field("offLineEarningAdsPrice", &ReferenceSlotsFarm::offLineEarningAdsPrice);
}

ENGINE_TYPE(ReferenceSlotsFarm)

}  // namespace Morvik
