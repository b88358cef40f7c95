/*
 * Reads and writes a daily task together with its rows of difficulty, and finds the row for a
 * given difficulty. The number of rows is stored beside them.
 */
#include "economy/quests/ReferenceQuestWithDifficulty.h"

namespace Morvik {

void ReferenceQuestDifficulty::Describe(engine::Type& type) {
  type.Stored("difficulty", &ReferenceQuestDifficulty::difficulty);
  type.Stored("minValue", &ReferenceQuestDifficulty::minValue);
  type.Stored("maxValue", &ReferenceQuestDifficulty::maxValue);
  type.Field("reward", &ReferenceQuestDifficulty::reward);
}

ENGINE_TYPE(ReferenceQuestDifficulty)

ReferenceQuestDifficulty* ReferenceQuestWithDifficulty::TryGetDifficulty(int64_t difficulty) const {
  // The rows need no order, and the pointer returned is to the task's own row, not a copy.
  for (ReferenceQuestDifficulty* row : difficulties) {
    if (row->difficulty == difficulty) return row;
  }
  return nullptr;
}

void ReferenceQuestWithDifficulty::Keys(RecordKeys& keys) {
  ReferenceQuestResource::Keys(keys);
  // This call works in both directions, so it is kept to reading. Otherwise saving would put out
  // the count once read: with 3 read and 5 rows now, "count" must become 5.
  if (keys.IsReading()) keys("count", difficultiesCount);
  keys.Write("count", static_cast<int64_t>(difficulties.size()));
}

void ReferenceQuestWithDifficulty::Describe(engine::Type& type) {
  using Task = ReferenceQuestWithDifficulty;
  type.Field("difficulties", &Task::difficulties);
  type.Stored("active", &Task::active);
  type.Field("abilityDependent", &Task::abilityDependent);
  type.Field("dependenceUnit", &Task::dependenceUnit);
  type.Field("dependenceAbility", &Task::dependenceAbility);
  type.Field("hasCountInName", &Task::hasCountInName);
  type.Field("hasCountTextInName", &Task::hasCountTextInName);
}

ENGINE_TYPE(ReferenceQuestWithDifficulty)

}  // namespace Morvik
