/*
 * Plays the hunt's economy with random steps and checks that the player owns the same after a
 * login, a reinstallation, a lost store or a kill. GiveMeans hands out resources, DoSomething
 * picks one step at a time, and Owned boils the profile down to a map of numbers that Changed
 * compares with an earlier one. Owned also ends the upgrades that are due, so taking a snapshot
 * can itself change the profile. The last two tests use fixed calls instead: one for a box opened
 * after an upgrade, one for requests that the backend has to refuse.
 */
#include <random>

#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/quests/ITaskDispatcher.h"
#include "economy/resources/DataResource.h"
#include "economy/resources/DataResources.h"
#include "economy/rewards/claims/DataRewardMessage.h"
#include "engine/outside/backend/store/Inventories.h"
#include "online/backend/IServer.h"
#include "online/backend/items/DataSocialNetwork.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/tasks/DataQuestsSkelvane.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

// The backend keeps the same books as the device: a login changes nothing that the player owns.
class HuntBooks : public testing::Test {
 protected:
  using Holdings = std::map<std::string, double>;

  ProfileSkelvane* Profile() { return device->Profile(); }
  // Gives 0 to count - 1. The count must not be 0, which also means that AnyOf needs a list with
  // at least one record.
  int Below(int count) { return static_cast<int>(random_() % count); }
  template <class T>
  T* AnyOf(const std::vector<Ref<T>>& records) {
    return records[Below(static_cast<int>(records.size()))];
  }
  std::vector<Ref<DataAbilityBase>> Blueprints() {
    std::vector<Ref<DataAbilityBase>> items = Profile()->abilities->ItemsOf<DataAbilityBase>();
    // Items without a spawn type are left out of the random steps and of the snapshot alike. The
    // list is a copy, so the profile keeps them.
    std::erase_if(items,
                  [](DataAbilityBase* item) { return item->Reference()->spawnType == SpawnType::None; });
    return items;
  }

  // As the windows would show them, which end the upgrades whose time is over.
  Holdings Owned() {
    Holdings owned;
    for (Data* resource : Profile()->resources->Items()) {
      const std::string& id = resource->ReferenceId();
      // Only cards and resources with a short code are compared; other resources may differ after
      // a login without failing a test.
      if (id.starts_with("resources.cards.") || !resource->Reference()->ShortCode().empty())
        owned[id] = resource->AmountValue();
    }
    for (DataUnitSkelvane* unit : Profile()->units->GetByTeam(-1)) {
      unit->GradeUpCheck();
      // The half marks a running upgrade, so one number tells both: 1 becomes 1.5 while it runs.
      // An upgrade that a login loses or ends too early shows up as a difference.
      owned[unit->ReferenceId()] = unit->AmountValue() + (unit->LevelUpProcess ? 0.5 : 0);
    }
    const auto addGrade = [&](DataUpgradable* record) {
      // Has to come before the grade is read. An upgrade from grade 2 whose time is over would
      // otherwise count as 2.5 before the login and as 3 after it.
      record->TimeOutCheck();
      owned[record->ReferenceId() + " grade"] =
          static_cast<double>(record->Grade) + (record->LevelUpProcess ? 0.5 : 0);
    };
    for (DataAbilityBase* item : Blueprints()) {
      addGrade(item);
      owned[item->ReferenceId()] = item->AmountValue();
    }
    for (DataWorkshopSlot* slot : Profile()->workshop->ItemsOf<DataWorkshopSlot>()) {
      addGrade(slot);
      owned[slot->ReferenceId()] = slot->Crafted()->current;
    }
    for (DataLootBoxUniversal* box : Profile()->lootBoxes->ItemsOf<DataLootBoxUniversal>()) {
      box->TimeOutCheck();
      owned[box->ReferenceId()] = box->Amount() + (box->InProcess() ? 0.5 : 0);
      owned[box->ReferenceId() + " unlocked"] = box->Opened();
    }
    for (DataSocialNetwork* gift : Profile()->socialNetworks->ItemsOf<DataSocialNetwork>())
      owned[gift->ReferenceId()] = gift->Got;
    for (DataRewardMessage* gift : Profile()->rewardMessages->ItemsOf<DataRewardMessage>())
      owned[gift->ReferenceId()] = gift->Got();
    return owned;
  }

  // By how much each amount differs from what it was.
  Holdings Changed(const Holdings& before) {
    Holdings changes = Owned();
    // An id that is no longer owned is created here with 0 and so ends up negative: 3 before and
    // nothing now gives -3. An id that is new keeps its full amount. An empty result therefore
    // means that nothing was lost, gained or renamed.
    for (const auto& [id, amount] : before) changes[id] -= amount;
    std::erase_if(changes, [](const auto& entry) { return entry.second == 0; });
    return changes;
  }

  // Failure is a valid outcome of a step: without enough money or cards nothing is bought, and the
  // books must agree all the same. NextGrade is asked only below the highest level.
  void UpgradeACharacter() {
    DataUnitSkelvane* unit = AnyOf(Profile()->units->GetByTeam(-1));
    if (unit->LevelUpProcess) {
      if (!unit->GradeUpCheck()) unit->DownTime();
    } else if (!unit->MaxLevel()) {
      // A grade that takes less than a second is bought through the instant upgrade; the others
      // start a timer that later steps shorten or end.
      unit->NextGrade()->priceTime->Seconds() < 1 ? unit->InstantUpgrade(Profile())
                                                  : unit->LevelUp(Profile());
    }
  }
  template <class Record>
  void Upgrade(Record* record) {
    // A step that finds the time over only ends the upgrade. Starting the next one is left to a
    // later step.
    if (record->TimeOutCheck() || record->MaxGrade()) return;
    if (!record->LevelUpProcess) {
      record->LevelUp(Profile());
    } else if (Below(2) == 0) {
      record->TimeOutAtOnce(Profile());
    } else if (record->CompleteByAds()) {
      record->TimeOutAtOnce(true);
    } else {
      record->SpeedUp();
    }
  }
  void Craft() {
    DataWorkshopSlot* slot = AnyOf(Profile()->workshop->ItemsOf<DataWorkshopSlot>());
    DataAbilityBase* item = AnyOf(Blueprints());
    // A slot or item with a grade below 0 cannot be used for crafting, and a slot cannot while it
    // is being upgraded.
    if (slot->Grade < 0 || slot->LevelUpProcess || item->Grade < 0) return;
    slot->Collect();
    slot->SetItem(item->ReferenceId());
  }
  void DoATask() {
    DataQuestWithDifficulties* task = AnyOf(Profile()->quests->Quests);
    // The whole amount is added at once, so that the task can be collected in the same step.
    Profile()->quests->TD()->Increment(task->ReferenceId(), task->amount);
    task->Collect(Profile());
  }
  // Takes a box one stage further: granted, started, sped up or paid, unlocked, opened. An
  // unlocked box is opened in two of three cases; otherwise the step goes on to the stages below,
  // so unlocked boxes can pile up beside a running one.
  void UseABox() {
    const std::string id = "lootboxes." + std::to_string(Below(3));
    auto* box = Profile()->lootBoxes->GetItem<DataLootBoxUniversal>(id);
    if (box->TimeOutCheck()) return;
    if (box->Opened() > 0 && opensBoxes && Below(3) > 0) {
      box->Pay(Profile());
      device->Run(0.1);  // its page shows what was in it
    } else if (box->InProcess()) {
      if (Below(2) == 0) {
        box->TimeOutAtOnce(Profile());
      } else {
        box->SpeedUp();
      }
    } else if (box->Amount() > 0) {
      box->TryStartAction(Profile());
    } else {
      // The three boxes are given on both sides, to the device here and to the backend below.
      // Given on one side only, the next login would show a difference that no step of the player
      // caused.
      box->TestReward(3);
      device->OnServer([&](engine::store::Transaction& call) {
        engine::store::Inventories::Grant(call, call.caller, id, 3);
      });
    }
  }
  void DoSomething() {
    switch (Below(10)) {
      case 0:
        return UpgradeACharacter();
      case 1:
        return Upgrade(AnyOf(Blueprints()));
      case 2:
        return Upgrade(AnyOf(Profile()->workshop->ItemsOf<DataWorkshopSlot>()));
      case 3:
        return Craft();
      case 4:
        return Profile()->workshop->Collect();
      case 5:
        if (DataAbilityBase* item = AnyOf(Blueprints()); item->AmountValue() > 0) item->Increment(-1);
        return;
      case 6:
        return DoATask();
      case 7:
        return AnyOf(Profile()->units->GetByTeam(-1))->BuyRest(Profile(), {}, PriceBase::HardValute);
      case 8:
        return UseABox();
      // Only 9 gets here, so one step in ten lets time pass, from 0 to 4200 in steps of 600.
      default:
        // No timer of the game ends within the few seconds after such a step, which a login takes.
        return device->PassTime(Below(8) * 600);
    }
  }

  void GiveMeans() {
    device->Give("resources.soft", 6000);
    device->Give("resources.hard", 60);
    for (Data* resource : Profile()->resources->Items()) {
      if (resource->ReferenceId().starts_with("resources.cards."))
        device->Give(resource->ReferenceId(), Below(16));
    }
  }

  HuntDevice device;
  bool opensBoxes = true;  // only the backend knows beforehand what they bring

 private:
  // The same seed gives the same draws, so a failure can be repeated. Another value of
  // GoogleTest's random_seed flag gives another walk.
  std::mt19937 random_{7U + GTEST_FLAG_GET(random_seed)};
};

TEST_F(HuntBooks, NoLoginChangesMoneyCardsStockOrGrades) {
  for (int login = 0; login < engine::RunLength(4, 150); login++) {
    GiveMeans();
    for (int step = 0; step < 120; step++) DoSomething();
    // The steps move the clock by multiples of 600. The odd 17 takes it off that grid, so a timer
    // that is due right on it is over before the first snapshot and not between the two.
    device->PassTime(17);
    const Holdings before = Owned();
    // Every fourth login, beginning with the third, is a reinstallation instead of a restart.
    login % 4 == 2 ? device.Reinstall() : device.Restart();
    ASSERT_EQ(Changed(before), Holdings()) << "login " << login;
  }
}

TEST_F(HuntBooks, ALostStoreGetsBackAllThatTheDeviceKnows) {
  for (int loss = 0; loss < engine::RunLength(3, 150); loss++) {
    GiveMeans();
    for (int step = 0; step < 120; step++) DoSomething();
    device->PassTime(17);
    const Holdings before = Owned();
    device.LoseStore();
    ASSERT_EQ(Changed(before), Holdings()) << "loss " << loss;
  }
}

// The backend goes away at any moment and comes back, some answers get lost, and each life ends with a kill.
TEST_F(HuntBooks, WhatHeWasShownIsHisAfterwardsOnce) {
  engine::ExpectedError faults("The backend can't be reached", engine::ExpectedError::anyNumber),
      details("debug information", engine::ExpectedError::anyNumber);
  opensBoxes = false;
  for (int life = 0; life < engine::RunLength(5, 1000); life++) {
    GiveMeans();
    bool isAway = false;
    device->Of<engine::Backend>().line.trouble = [&](const engine::BackendLine::Call& call) {
      // Only calls that change something lose their answer, one in six of them. Reads fail just
      // while the backend is away.
      const bool isRead = call.name == "Periodic" || call.name.starts_with("Get");
      return engine::BackendLine::Trouble{.fails = isAway, .isSilent = !isRead && Below(6) == 0};
    };
    for (int step = 5 + Below(40); step > 0; step--) {
      DoSomething();
      // The lambda above holds isAway by reference, so this takes effect from the next call on.
      if (Below(4) == 0) isAway = !isAway;
      if (Below(3) == 0) device->Run(Below(30) * 0.1);
    }
    // Called for its effect: it ends the upgrades that are due, and the frame after it lets the
    // consequences settle before the snapshot that must survive the kill.
    Owned();
    device->driver.Frame();
    const Holdings before = Owned();
    device.Kill();
    ASSERT_EQ(Changed(before), Holdings()) << "life " << life;
  }
}

TEST_F(HuntBooks, OpeningABoxKeepsTheUpgradesMadeSinceTheLogin) {
  device->Give("resources.soft", 1000);
  device->Give("resources.hard", 60);
  device->Give("resources.cards.items.trap", 4);
  DataAbilityBase* trap = device->Item("items.trap");
  ASSERT_TRUE(trap->LevelUp(Profile()) && trap->TimeOutAtOnce(Profile()));
  // The box is given to the backend alone, so the coins below can only come from its answer. That
  // answer must not set the trap back to the grade it had at the login.
  device->OnServer([](engine::store::Transaction& call) {
    engine::store::Inventories::Grant(call, call.caller, "lootboxes.0", 1);
  });
  const double coins = device->Resource("resources.soft")->Value();
  BehaviourBase::Server()->OpenContainer({}, {"lootboxes.0"});
  device->Run(0.2);
  EXPECT_GT(device->Resource("resources.soft")->Value(), coins);
  EXPECT_EQ(trap->Grade, 1);
}

TEST_F(HuntBooks, TheBackendRefusesWhatThePlayerCannotHaveDone) {
  // One refusal for each of the twelve calls below; a call added to the list needs this number
  // raised.
  const engine::ExpectedError refusals("Failure! ===>>>", 12);
  // Makes sure that the first call is not refused for want of cards: what is wrong with it is the
  // level.
  device->Give("resources.cards.units.mona", 50);
  const Holdings before = Owned();
  const std::pair<const char*, Dictionary> calls[] = {
      {"LevelUpUnit", {{"CharacterId", "units.mona"}, {"Level", 2}}},
      {"LevelUpUnit", {{"CharacterId", "units.tessa"}, {"Level", 0}}},
      {"LevelUpUnit", {{"CharacterId", "units.irons"}, {"Level", 1}}},
      {"LevelUpUnit", {{"CharacterId", "units.nobody"}, {"Level", 0}}},
      {"StartUpgradeItem", {{"ItemId", "items.trap"}, {"Group", "Items"}}},
      {"StartUpgradeItem", {{"ItemId", "workshop.0"}, {"Group", "Items"}}},
      {"CompleteUpgradeItem", {{"ItemId", "items.trap"}, {"Group", "Items"}, {"Price", -5.0}}},
      {"StartItemCraft", {{"SlotId", "workshop.1"}, {"ItemId", "items.trap"}}},
      {"StartItemCraft", {{"SlotId", "workshop.0"}, {"ItemId", "items.club"}}},
      {"ConsumeInventoryItem", {{"ItemId", "items.trap"}, {"Amount", 3}}},
      {"ConsumeInventoryItem", {{"ItemId", "items.trap"}, {"Amount", -3}}},
      {"CompleteTask", {{"Difficult", 9}}}};
  for (const auto& [name, arguments] : calls) {
    // Stays empty when no answer comes, which fails the comparison with false just as a granted
    // call does.
    std::optional<bool> granted;
    BehaviourBase::Server()->RunScript(name,
                                       {Profile(), [&](bool success, Dictionary*) { granted = success; }},
                                       {New<Dictionary>(arguments)});
    device->Run(0.06);
    EXPECT_EQ(granted, false) << name << " " << New<Dictionary>(arguments)->ToString();
  }
  // The refused calls must have left no trace in the store either, which only a fresh login brings
  // to light.
  device.Restart();
  EXPECT_EQ(Changed(before), Holdings());
}

}  // namespace
}  // namespace Morvik
