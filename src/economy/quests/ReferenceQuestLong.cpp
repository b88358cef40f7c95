/*
 * Follows one long record and passes on its whole value, not the change, so repeated checks don't
 * add up.
 */
#include "economy/quests/ReferenceQuestLong.h"

#include "core/services/ExtensionsBase.h"
#include "data/records/Data.h"

namespace Morvik {

Data* ReferenceQuestLong::Counter() {
  // A lookup that finds nothing is tried again at the next call.
  if (!dataLong_) dataLong_ = ExtensionsBase::GetData<Morvik::Data>(ReferenceType::Longs, longId);
  return dataLong_;
}

void ReferenceQuestLong::Init(IPayer* payer) {
  Watch(Counter());
  Check();
  ReferenceQuest::Init(payer);
}

void ReferenceQuestLong::Check() {
  if (Morvik::Data* counter = Counter()) Reach(counter->AmountValue());
  ReferenceQuest::Check();
}

void ReferenceQuestLong::Describe(engine::Type& type) { type.Stored("longId", &ReferenceQuestLong::longId); }

ENGINE_TYPE(ReferenceQuestLong)

}  // namespace Morvik
