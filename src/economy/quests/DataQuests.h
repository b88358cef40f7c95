#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/quests/DataQuest.h"

namespace Morvik {

// The player's quests. In a profile they stand behind the records that they watch.
class DataQuests : public DataCollectionOf<DataQuest, ReferenceType::Quests> {
 public:
  // A reward waits.
  bool HasCompleted();
  // Those with `checkOnInit` begin to watch; each load ends with that.
  void Attach(IPayer* payer);

  using DataCollection::Load;
  void Load(engine::Dictionary* dictionary) override;
};

}  // namespace Morvik
