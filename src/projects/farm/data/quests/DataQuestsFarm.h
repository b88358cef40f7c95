#pragma once

#include <array>
#include <string>
#include <vector>

#include "economy/quests/DataQuests.h"
#include "economy/quests/ReferenceQuestResource.h"

namespace Morvik {

// The quests of the farm: each asks for so much more of a resource. The first grade of each pays gems, then
// experience.
class ReferenceQuestsFarm : public ReferenceCollection {
 public:
  std::vector<Ref<ReferenceQuestResourceRandomized>> itemsResource;

  ReferenceQuestsFarm() { type = ReferenceType::Quests; }

  References& Items() override { return Convert(itemsResource); }
  // Adds those of the right kind.
  void Save(const References& list) override;
  // None for another kind of quest.
  IReference* CreateItem(Dictionary* dictionary) override;

  static void Describe(engine::Type& type);

 private:
  void CheckContent(engine::Faults& faults);
};

class DataQuestFarm : public DataQuest {
 public:
  // How much the resource has then. The quest's amount is how much it has to rise until there.
  double TargetAmount = 0;

  ReferenceQuestResource* Reference() override { return As<ReferenceQuestResource>(Data::Reference()); }

 protected:
  void Keys(RecordKeys& keys) override;
};

// Three quests at a time, each in a place of its own. What was drawn for them is kept here, since the quests
// of the catalogue only carry it while the game runs.
class DataQuestsFarm : public DataCollectionOf<DataQuestFarm, ReferenceType::Quests, DataQuests> {
 public:
  static constexpr int32_t places = 3;

  ReferenceQuestsFarm* Reference() override { return As<ReferenceQuestsFarm>(DataCollection::Reference()); }

  // By place; an empty id where there is none.
  std::vector<std::string> ActiveItems() const;
  DataQuestFarm* ActiveQuest(int32_t place);

  // Draws the target and the rewards, and starts the quest.
  void ActivateQuest(DataQuestFarm* quest, int32_t place, IPayer* payer);
  // Starts one that is in no place, and answers its id.
  std::string GetInactiveQuest(int32_t place, IPayer* payer);

  void Extract(engine::Dictionary* fullData) override;
  engine::Dictionary* Serialize() override;

 private:
  struct Place {
    std::string active;
    int64_t gems = 0;
    int64_t exp = 0;
    double amount = 0;
    double targetAmount = 0;
  };

  void Keys(RecordKeys& keys);
  // Writes what was drawn into the quest.
  void Apply(const Place& place, DataQuestFarm* quest);

  std::array<Place, places> places_;
};

}  // namespace Morvik
