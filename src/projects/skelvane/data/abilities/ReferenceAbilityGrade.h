#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePriceCard.h"
#include "economy/timers/ReferenceGrade.h"

namespace Morvik {

// One grade of an ability or of an item's blueprint: its stats, and what it costs to reach it.
class ReferenceAbilityGrade : public ReferenceGrade {
 public:
  Ref<ReferencePriceCard> priceCards = New<ReferencePriceCard>();  // paid on top of `price`

  ReferencePriceCard* PriceCards() const { return priceCards; }

  static void Describe(engine::Type& type);
};

class ReferenceAbilityGrades : public ReferenceCollectionOf<ReferenceAbilityGrade, ReferenceType::Grades> {};

}  // namespace Morvik
