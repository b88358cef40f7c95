/*
 * Builds the records of the launch game's challenges and their extra tasks, and registers their
 * fields with the engine's type system. Both collections make new items through one helper, which
 * numbers a record by the count of those already there. Tasks also bind two values to record keys
 * that differ from the member names, so the two sets of names have to be kept apart.
 */
#include "projects/traffic/data/launch/ReferenceChallengeVelkarro.h"

namespace Morvik {

namespace {

template <class Record>
Record* NextOf(const std::vector<Ref<Record>>& items, Dictionary* dictionary) {
  auto* record = New<Record>(dictionary);
  // The place is the count before this record joins the list: with three items there, order is 3
  // and the id is levels.3. Adding the record to items is left to the caller, and a second call
  // before that gives the same place and id.
  record->order = std::ssize(items);
  record->SetId("levels." + std::to_string(items.size()));
  record->prefab.clear();
  return record;
}

}  // namespace

void ReferenceAdditionalTaskVelkarro::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("startCycle", numberCycleForStart);
  keys("countExecutionsToComplete", targetToComplete);
}

void ReferenceAdditionalTaskVelkarro::Describe(engine::Type& type) {
  type.Field("taskType", &ReferenceAdditionalTaskVelkarro::taskType);
  type.Field("numberCycleForStart", &ReferenceAdditionalTaskVelkarro::numberCycleForStart);
  type.Field("targetToComplete", &ReferenceAdditionalTaskVelkarro::targetToComplete);
  type.Field("countTarget", &ReferenceAdditionalTaskVelkarro::countTarget);
  type.Field("bonusType", &ReferenceAdditionalTaskVelkarro::bonusType);
  type.Field("bonusValue", &ReferenceAdditionalTaskVelkarro::bonusValue);
  type.Stored("reward", &ReferenceAdditionalTaskVelkarro::reward);
  type.Field("rewardsName", &ReferenceAdditionalTaskVelkarro::rewardsName);
}
ENGINE_TYPE(ReferenceAdditionalTaskVelkarro)
ENGINE_TYPE(ReferenceAdditionalTasksVelkarro)

IReference* ReferenceAdditionalTasksVelkarro::CreateItem(Dictionary* dictionary) {
  return NextOf(items, dictionary);
}

void ReferenceChallengeVelkarro::Describe(engine::Type& type) {
  type.Stored("target", &ReferenceChallengeVelkarro::target);
  type.Stored("addition", &ReferenceChallengeVelkarro::addition);
  type.Stored("maxTarget", &ReferenceChallengeVelkarro::maxTarget);
  type.Stored("needChangeMassageContext", &ReferenceChallengeVelkarro::needChangeMassageContext);
  type.Stored("needChangePositionContext", &ReferenceChallengeVelkarro::needChangePositionContext);
  type.Field("additionalTasks", &ReferenceChallengeVelkarro::additionalTasks);
}
ENGINE_TYPE(ReferenceChallengeVelkarro)

IReference* ReferenceChallengesVelkarro::CreateItem(Dictionary* dictionary) {
  return NextOf(items, dictionary);
}

void ReferenceChallengesVelkarro::Describe(engine::Type& type) {
  type.Field("startCycle", &ReferenceChallengesVelkarro::startCycle);
}
ENGINE_TYPE(ReferenceChallengesVelkarro)

}  // namespace Morvik
