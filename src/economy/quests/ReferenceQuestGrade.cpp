/*
 * Completes a quest grade after it is read, and finds grades by level through an index built on
 * first use.
 */
#include "economy/quests/ReferenceQuestGrade.h"

namespace Morvik {

void ReferenceQuestGrade::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  if (!keys.IsReading()) return;
  reward->SetId(Id() + ".reward");
  // An alpha below 0.1 is taken as no colour and becomes opaque white.
  if (reward->color.a < 0.1f) reward->color = {1, 1, 1, 1};
}

void ReferenceQuestGrade::Describe(engine::Type& type) {
  type.Stored("level", &ReferenceQuestGrade::level);
  type.Stored("amount", &ReferenceQuestGrade::amount);
  type.Stored("reward", &ReferenceQuestGrade::reward);
  type.Field("rewards", &ReferenceQuestGrade::rewards);
  type.Field("iconUnactive", &ReferenceQuestGrade::iconUnactive);
}

ENGINE_TYPE(ReferenceQuestGrade)

const engine::Map<int64_t, Ref<ReferenceQuestGrade>>& ReferenceQuestGrades::ItemsByLevel() {
  // Emptiness is the only sign that the index isn't built yet, so a call made before the items are
  // filled leaves nothing stale behind.
  if (itemsByLevel_.empty()) {
    for (ReferenceQuestGrade* grade : items) itemsByLevel_.set(grade->level, grade);
  }
  return itemsByLevel_;
}

ReferenceQuestGrade* ReferenceQuestGrades::At(int64_t level) {
  const Ref<ReferenceQuestGrade>* grade = ItemsByLevel().find(level);
  return grade ? grade->Get() : nullptr;
}

ENGINE_TYPE(ReferenceQuestGrades)

}  // namespace Morvik
