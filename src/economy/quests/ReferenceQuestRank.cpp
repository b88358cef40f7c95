#include "economy/quests/ReferenceQuestRank.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/records/Data.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"

namespace Morvik {

void ReferenceQuestRank::Init(IPayer* payer) {
  Watch(ExtensionsBase::GetData<Morvik::Data>(ReferenceType::Resources, "resources.experience"));
  Check();
  ReferenceQuest::Init(payer);
}

void ReferenceQuestRank::Check() {
  IRankSystem* ranks = OptionalServices::RankSystem();
  if (IRank* rank = ranks ? ranks->Current() : nullptr) Reach(static_cast<double>(rank->Level()));
  ReferenceQuest::Check();
}

ENGINE_TYPE(ReferenceQuestRank)

}  // namespace Morvik
