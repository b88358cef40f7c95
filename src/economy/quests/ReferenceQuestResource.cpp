/*
 * Measures a quest by what the resource record holds at the moment, not by progress gathered
 * earlier, and pays a whole list of rewards for an earned grade.
 */
#include "economy/quests/ReferenceQuestResource.h"

#include "data/records/Data.h"

namespace Morvik {

double ReferenceQuestResource::ResourceValue() {
  Morvik::Data* record = resource.Data();
  return record ? record->AmountValue() : 0;
}

// Unlike the other quests here, it doesn't pass on to ReferenceQuest::Init.
void ReferenceQuestResource::Init(IPayer*) {
  Watch(resource.Data());
  Check();
}

bool ReferenceQuestResource::IsReached(ReferenceQuestGrade* grade) {
  // Without a record nothing is reached, not even a target of 0, which the 0 from ResourceValue
  // would meet.
  return resource.Data() && grade->amount <= ResourceValue();
}

void ReferenceQuestResource::GetReward(IPayer* payer) {
  ReferenceQuestGrade* grade = CurrentGrade();
  if (!IsEarned(grade)) return;
  // One by one: the list's own Pay would stop at a reward whose chance fails.
  for (ReferenceRewardUniversal* reward : grade->rewards->items) reward->Pay(payer, {}, 1);
}

void ReferenceQuestResource::Describe(engine::Type& type) {
  type.Field("resource", &ReferenceQuestResource::resource);
}

ENGINE_TYPE(ReferenceQuestResource)

void ReferenceQuestResourceRandomized::Describe(engine::Type& type) {
  type.Field("minValue", &ReferenceQuestResourceRandomized::minValue);
  type.Field("maxValue", &ReferenceQuestResourceRandomized::maxValue);
}

ENGINE_TYPE(ReferenceQuestResourceRandomized)

}  // namespace Morvik
