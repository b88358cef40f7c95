#pragma once

#include "data/references/ReferenceCollection.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/quests/ReferenceQuestWithDifficulty.h"

namespace Morvik {

// All daily tasks, and the rules of a day.
class ReferenceQuestsSkelvane : public ReferenceCollection {
 public:
  int64_t count = 0;  // regular tasks a day; the advert task comes on top
  // The length of a day, and the resource that keeps when the current one began.
  Ref<RequirementTimeResource> timeQuestsRefresh = New<RequirementTimeResource>();
  std::vector<Ref<ReferenceQuestWithDifficulty>> itemsResource;
  std::vector<std::string> adsQuests;  // the ids from which the advert task is drawn

  ReferenceQuestsSkelvane() { type = ReferenceType::Quests; }

  References& Items() override { return Convert(itemsResource); }
  // Adds those of the list that are tasks, and that it doesn't have yet.
  void Save(const References& list) override;
  // Null for an entry that is no "quest.resource".
  IReference* CreateItem(Dictionary* dictionary) override;
  Dictionary* Serialize() override;
  void Deserealize(Dictionary* dictionary) override;
  ReferenceCollection* Clone() override { return RoundTrip(); }

  static void Describe(engine::Type& type);

 private:
  void Check(engine::Faults& faults);
};

}  // namespace Morvik
