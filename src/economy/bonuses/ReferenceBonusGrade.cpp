/*
 * Finds the grades of a permanent bonus by level, through a map that is built from the items on
 * the first request and dropped on Save, so that the next lookup builds it anew.
 */
#include "economy/bonuses/ReferenceBonusGrade.h"

namespace Morvik {

ENGINE_TYPE(ReferenceBonusGrade)

const engine::Map<int64_t, Ref<ReferenceBonusGrade>>& ReferenceBonusGrades::ItemsByLevel() {
  if (itemsByLevel_.empty()) {
    for (ReferenceBonusGrade* grade : items) itemsByLevel_.set(grade->level, grade);
  }
  return itemsByLevel_;
}

ReferenceBonusGrade* ReferenceBonusGrades::OfLevel(int64_t level) {
  const Ref<ReferenceBonusGrade>* grade = ItemsByLevel().find(level);
  return grade ? grade->Get() : nullptr;
}

void ReferenceBonusGrades::Save(const References& list) {
  ReferenceCollectionOf::Save(list);
  itemsByLevel_.clear();
}

ENGINE_TYPE(ReferenceBonusGrades)

}  // namespace Morvik
