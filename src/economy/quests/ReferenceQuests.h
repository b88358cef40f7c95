#pragma once

#include <vector>

#include "economy/quests/ReferenceQuestAds.h"
#include "economy/quests/ReferenceQuestLong.h"
#include "economy/quests/ReferenceQuestRank.h"
#include "economy/quests/ReferenceQuestRating.h"
#include "economy/quests/ReferenceQuestResource.h"

namespace Morvik {

// The quests of a game, in a list for each kind.
class ReferenceQuests : public ReferenceCollection {
 public:
  std::vector<Ref<ReferenceQuestAds>> itemsAds;
  std::vector<Ref<ReferenceQuestRating>> itemsRating;
  std::vector<Ref<ReferenceQuestLong>> itemsLong;
  std::vector<Ref<ReferenceQuestRank>> itemsRank;
  // These two lists come from content alone: the stored form neither makes nor replaces their quests.
  std::vector<Ref<ReferenceQuestResourceRandomized>> itemsResource;
  // "quest.merge", whose class belongs to a game: each names it.
  std::vector<Ref<ReferenceQuest>> itemsMerge;

  ReferenceQuests() { type = ReferenceType::Quests; }

  // List after list.
  References& Items() override;
  void Save(const References& list) override;
  // By its "questType"; none for other kinds.
  IReference* CreateItem(Dictionary* dictionary) override;
  Dictionary* NewItem() override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
