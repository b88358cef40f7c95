#pragma once

#include <string>

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceGeometryProgression.h"
#include "engine/maths/Vector2.h"

namespace Morvik {

// A plot of the garden: "slot." and its group.
class ReferenceSlotFarm : public Reference {
 public:
  // On the garden.
  engine::Vector2 position;
  engine::Vector2 uprightPosition;  // on an upright screen, where two plots fill the width
  // Its number. It offers the plants of the same group.
  int32_t group = 0;
  // Permanent bonuses: at grade 1 the first one automates the plot, the next two multiply its earnings, the
  // last one makes its seeds cheaper.
  std::string automationBonusID;
  std::string profitsBonusID;
  std::string profitsSeedsBonusID;
  std::string prices20BonusID;
  // Seconds, and what one seed earns in them, before all bonuses.
  double incomeInterval = 0;
  double incomeValue = 0;
  // Of the plant with its first seed, and of each further seed.
  Ref<ReferencePriceResource> startPrice;
  Ref<ReferencePriceGeometryProgression> price;

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void CheckContent(engine::Faults& faults);
};

class ReferenceSlotsFarm : public ReferenceCollectionOf<ReferenceSlotFarm, ReferenceType::Slots> {
 public:
  int32_t maxSlots = 9;
  // Doubles the offline income.
  Ref<ReferencePriceAds> offLineEarningAdsPrice;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
