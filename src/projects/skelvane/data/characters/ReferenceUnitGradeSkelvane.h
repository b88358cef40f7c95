#pragma once

#include "data/references/ReferenceCollectionOf.h"
#include "economy/prices/ReferencePriceCard.h"
#include "economy/timers/ReferenceGrade.h"

namespace Morvik {

// One level of a character: his stats at it, and what it costs to reach it.
class ReferenceUnitGradeSkelvane : public ReferenceGrade {
 public:
  Ref<ReferencePriceCard> priceCards = New<ReferencePriceCard>();  // his own cards, paid on top of `price`

  IPrice* PriceCards() const { return priceCards; }

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void ChooseCurrency();
};

class ReferenceUnitGradesSkelvane
    : public ReferenceCollectionOf<ReferenceUnitGradeSkelvane, ReferenceType::Grades> {};

}  // namespace Morvik
