#include "economy/quests/ReferenceQuestRank.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/records/Data.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"

namespace Morvik {

namespace {

Morvik::Data* Experience() {
  return ExtensionsBase::GetData<Morvik::Data>(ReferenceType::Resources, "resources.experience");
}

}  // namespace

void ReferenceQuestRank::Init(IPayer* payer) {
  Watch(Experience());
  Check();
  ReferenceQuest::Init(payer);
}

void ReferenceQuestRank::Check() {
  // Not the current one: the service may hear of the experience later than this quest.
  IRankSystem* ranks = OptionalServices::RankSystem();
  Morvik::Data* experience = Experience();
  IRank* rank = ranks && experience ? ranks->GetRank(experience->AmountValue()) : nullptr;
  if (rank) Reach(static_cast<double>(rank->Level()));
  ReferenceQuest::Check();
}

ENGINE_TYPE(ReferenceQuestRank)

}  // namespace Morvik
