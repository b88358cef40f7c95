#include "economy/quests/ReferenceQuestWithDifficulty.h"

namespace Morvik {

void ReferenceQuestDifficulty::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  keys("difficulty", difficulty);
  keys("minValue", minValue);
  keys("maxValue", maxValue);
}

void ReferenceQuestDifficulty::Describe(engine::Type& type) {
  type.Field("difficulty", &ReferenceQuestDifficulty::difficulty);
  type.Field("minValue", &ReferenceQuestDifficulty::minValue);
  type.Field("maxValue", &ReferenceQuestDifficulty::maxValue);
  type.Field("reward", &ReferenceQuestDifficulty::reward);
}

ENGINE_TYPE(ReferenceQuestDifficulty)

ReferenceQuestDifficulty* ReferenceQuestWithDifficulty::TryGetDifficulty(int64_t difficulty) const {
  for (ReferenceQuestDifficulty* row : difficulties) {
    if (row->difficulty == difficulty) return row;
  }
  return nullptr;
}

void ReferenceQuestWithDifficulty::Keys(RecordKeys& keys) {
  ReferenceQuestResource::Keys(keys);
  if (keys.IsReading()) keys("count", difficultiesCount);
  keys.Write("count", static_cast<int64_t>(difficulties.size()));
  keys("active", active);
}

void ReferenceQuestWithDifficulty::Describe(engine::Type& type) {
  using Task = ReferenceQuestWithDifficulty;
  type.Field("difficulties", &Task::difficulties);
  type.Field("active", &Task::active);
  type.Field("abilityDependent", &Task::abilityDependent);
  type.Field("dependenceUnit", &Task::dependenceUnit);
  type.Field("dependenceAbility", &Task::dependenceAbility);
  type.Field("hasCountInName", &Task::hasCountInName);
  type.Field("hasCountTextInName", &Task::hasCountTextInName);
}

ENGINE_TYPE(ReferenceQuestWithDifficulty)

}  // namespace Morvik
