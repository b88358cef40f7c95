#include "projects/skelvane/data/characters/ReferenceUnitGradeSkelvane.h"

#include "core/values/Clamper.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceUnitGradeSkelvane::Keys(RecordKeys& keys) {
  ReferenceGrade::Keys(keys);
  keys("cards", priceCards->amount);
  if (!keys.IsReading()) return;
  if (priceCards->amount == 0) priceCards->amount = static_cast<double>(level + 2);
  ChooseCurrency();
  order = level;
  for (Setting* stat : settings->list) stat->value->max = 100;
}

// From grade 4 on, gems and coins take turns. A small amount on a coin grade was written in gems.
void ReferenceUnitGradeSkelvane::ChooseCurrency() {
  constexpr double coinsPerGem = 62;
  const bool isHigh = level >= 4, isOdd = level % 2 != 0;
  price->SetResourceId(isHigh && !isOdd ? "resources.hard" : "resources.soft");
  if (isHigh && isOdd && price->amount < 1000) price->amount *= coinsPerGem;
}

void ReferenceUnitGradeSkelvane::Describe(engine::Type& type) {
  type.Field("priceCards", &ReferenceUnitGradeSkelvane::priceCards);
}
ENGINE_TYPE(ReferenceUnitGradeSkelvane)
ENGINE_TYPE(ReferenceUnitGradesSkelvane)

}  // namespace Morvik
