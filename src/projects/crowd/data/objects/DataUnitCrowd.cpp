/*
 * Decides whether a look can be paid for now, and finds the first neutral look among the player's.
 */
#include "projects/crowd/data/objects/DataUnitCrowd.h"

namespace Morvik {

bool DataUnitCrowd::CheckPay(IPrice* price, IPayer* payer, int64_t) {
  ReferenceUnitCrowd* reference = Reference();
  // The count plays no part: the price is always checked for one piece.
  return price && reference && reference->available && price->Check(payer, 1);
}

DataUnitCrowd* DataUnitsCrowd::Neutral() {
  for (Data* item : Items()) {
    auto* unit = As<DataUnitCrowd>(item);
    if (unit && unit->Reference() && unit->Reference()->isNeutral) return unit;
  }
  return nullptr;
}

}  // namespace Morvik
