/*
 * Finds quests whose reward waits, and starts the watching ones after a load.
 */
#include "economy/quests/DataQuests.h"

#include <algorithm>

#include "core/services/BehaviourBase.h"
#include "data/profile/IProfileCommon.h"

namespace Morvik {

bool DataQuests::HasCompleted() {
  return std::ranges::any_of(ItemsOf<DataQuest>(),
                             [](DataQuest* quest) { return quest->State() == QuestState::Completed; });
}

void DataQuests::Attach(IPayer* payer) {
  for (DataQuest* quest : ItemsOf<DataQuest>()) {
    ReferenceQuest* reference = quest->Reference();
    // Quests without a reference or without `checkOnInit` are passed over.
    if (reference && reference->checkOnInit) quest->Init(payer);
  }
}

void DataQuests::Load(engine::Dictionary* dictionary) {
  DataCollection::Load(dictionary);
  // Attach needs the loaded quests, so it comes after the base has read them.
  Attach(BehaviourBase::Payer());
}

}  // namespace Morvik
