/*
 * Checks single records of the player by number: counters, money, weapons, levels, features, and
 * the prices and requirements that read them. Most tests take a fresh Player, change a record
 * through its public methods and compare the result at the edges of its range. PriceOf() builds
 * prices without a catalogue. Where storage matters, a record goes through its text or a second
 * Player opens the same folder.
 */
#include "data/requirements/RequirementAmountValue.h"
#include "data/requirements/RequirementQuestComplete.h"
#include "data/requirements/RequirementTimeResource.h"
#include "data/requirements/RequirementUserLevel.h"
#include "economy/prices/ReferencePriceGeometryProgression.h"
#include "economy/quests/DataQuest.h"
#include "economy/resources/DataResources.h"
#include "tests/data/Player.h"
#include "tests/economy/EconomyClient.h"

namespace Morvik {

namespace {

using testing::ElementsAre;

// The first unit costs amount and each further one q times the one before. With q = 1 the price is
// flat.
IPrice* PriceOf(ReferenceGetter resource, double amount, double q = 1) {
  auto* price = New<ReferencePriceGeometryProgression>();
  price->resource = std::move(resource);
  price->amount = amount;
  price->q = q;
  return price;
}

TEST(DataLong, IsCappedAndExact) {
  Player player;
  DataLong* capped = player.Long("longs.capped");
  capped->Set(3);
  // 3 + 10 stops at the cap of 5.
  capped->Increment(10);
  EXPECT_EQ(capped->Value(), 5);
  // The text is passed over for the number after it, and -2.9 is cut towards zero, not rounded
  // down to -3.
  capped->Set({"no double", -2.9});
  EXPECT_EQ(capped->Value(), -2);
  capped->Reset(player.Profile());
  EXPECT_EQ(capped->Value(), 2);

  DataLong* battles = player.Long("longs.battles");
  // A double can't hold this number and would round it up to 2^63, so an exact return proves that
  // the value stays an integer all the way through the text.
  battles->Set(INT64_MAX - 1);
  battles->Deserealize(ThroughText(battles->Serialize()));
  EXPECT_EQ(battles->Value(), INT64_MAX - 1);
  // Stops at the largest value, where plain addition would overflow.
  battles->Increment(5);
  EXPECT_EQ(battles->Value(), INT64_MAX);
}

TEST(DataLong, ChecksTheWholeCountBeforeItPays) {
  Player player;
  player.Long("longs.battles")->Set(25);
  IPrice* price = PriceOf({ReferenceType::Longs, "longs.battles"}, 10);
  // Three cost 30 and only 25 are there. The 5 left after paying for two shows that the refused
  // call had taken nothing.
  EXPECT_FALSE(price->Pay(player.Profile(), {}, 3));
  EXPECT_TRUE(price->Pay(player.Profile(), {}, 2));
  EXPECT_EQ(player.Long("longs.battles")->Value(), 5);
}

TEST(DataResource, FollowsEachGainOfItsSourcesOnce) {
  Player player;
  DataResource* soft = player.Resource("resources.soft");
  DataResource* earned = player.Resource("resources.earned");
  soft->Increment(1);  // of a fresh record too
  soft->Increment(-1);
  // Reading the profile back must neither count as a gain nor connect the source a second time.
  player.Profile()->Deserealize(ThroughText(player.Profile()->Serialize()));
  soft->Increment(15);
  player.Profile()->Deserealize(ThroughText(player.Profile()->Serialize()));
  soft->Increment(-10);
  // From 10 to 13 is a gain of 3, so a set value counts by its difference. Together 1 + 15 + 3 =
  // 19; the losses take nothing back.
  soft->Set({New<Dictionary>(Dictionary{{"RemainingUses", int64_t{13}}})});
  soft->SetInstanceId("no gain");
  EXPECT_EQ(earned->Value(), 19);
  EXPECT_EQ(soft->PrevValue(), 10);
  EXPECT_EQ(soft->Score(), 21);
}

TEST(DataResource, StaysFinite) {
  Player player;
  DataResource* soft = player.Resource("resources.soft");
  constexpr double most = std::numeric_limits<double>::max();
  constexpr double infinity = std::numeric_limits<double>::infinity();
  soft->Set(most);
  soft->Increment(most);
  EXPECT_EQ(soft->Value(), most);
  soft->Set(5);
  // Not a number, then both infinities. The sum is limited, not the step: from the lowest number,
  // adding the largest finite one would give 0, while adding infinity ends at the top.
  for (const double odd : {infinity - infinity, -infinity, infinity}) soft->Increment(odd);
  EXPECT_EQ(soft->Value(), most) << "from the lowest number up";
}

TEST(DataResource, FindsTheLargestCountThatItCanPay) {
  Player player;
  DataResource* soft = player.Resource("resources.soft");
  // Totals for one to six units, 10 + 20 + 40 and so on. A balance of 629 still pays only for
  // five, at 310.
  IPrice* doubling =
      PriceOf({ReferenceType::Resources, "resources.soft"}, 10, 2);  // 10, 30, 70, 150, 310, 630
  for (const auto& [balance, count] : {std::pair{9, 0}, {10, 1}, {100, 3}, {310, 5}, {629, 5}, {630, 6}}) {
    soft->Set(balance);
    EXPECT_EQ(soft->GetMaximumCount(doubling, player.Profile()), count) << balance;
  }
  // A free price would allow any count, so the search ends at a fixed limit.
  EXPECT_EQ(soft->GetMaximumCount(PriceOf({}, 0), player.Profile()), 100'000);
}

TEST(DataWeapon, IsBoughtAndUpgraded) {
  Player player;
  DataWeapon* rifle = player.Weapon("weapons.rifle");
  DataResource* money = player.Resource("resources.soft");
  money->Set(350);
  EXPECT_EQ(rifle->Grade(), -1);
  EXPECT_EQ(player.Profile()->weapons->Current(), player.Weapon("weapons.pistol"));
  EXPECT_EQ(player.Weapon("weapons.pistol")->Grade(), 0);
  // The steps cost 100, 100 and 150. The first buys the rifle and lifts it from grade -1, which
  // means not bought, to 0; the other two upgrade it to 2.
  for (double left : {250, 150, 0}) {
    EXPECT_TRUE(rifle->Buy(player.Profile(), false));
    EXPECT_EQ(money->Value(), left);
  }
  EXPECT_FALSE(rifle->Buy(player.Profile(), false));
  EXPECT_EQ(rifle->Grade(), 2);
  EXPECT_EQ(player.Profile()->weapons->Current(), rifle);
  EXPECT_FALSE(player.Weapon("weapons.pistol")->IsCurrent());

  const Clamper* damage = rifle->Damage();
  EXPECT_THAT((std::array{damage->min, damage->current, damage->max}), ElementsAre(12.1f, 14.52f, 16.94f));
  EXPECT_EQ(rifle->Crit()->max, 22);
  // Added to a base of 5 and kept within 5 to 22. The excess of the second step isn't remembered:
  // 3 + 100 - 50 = 53 would still show 22, but the last step shows 5.
  for (const auto& [delta, shown] : {std::pair{3.f, 8.f}, {100.f, 22.f}, {-50.f, 5.f}}) {
    rifle->IncrementCrit(delta);
    EXPECT_EQ(rifle->Crit()->current, shown);
  }
}

TEST(DataSelectableObjects, BrowsingWrapsAround) {
  Player player;
  DataWeapons* weapons = player.Profile()->weapons;
  const auto all = weapons->ItemsOf<DataSelectableObject>();
  for (size_t i = 0; i < 3; i++) {
    weapons->SetCurrent(all[i]);
    EXPECT_EQ(weapons->Current(), all[i].Get());
    // i + 2 is one step back modulo 3 without taking the unsigned index below zero: from 0 it
    // gives 2.
    EXPECT_EQ(weapons->Pre(), all[(i + 2) % 3]);
    EXPECT_EQ(weapons->Next(), all[(i + 1) % 3]);
  }
  // The argument lists what must not be drawn, so with two of three excluded the result is
  // certain, and with all excluded there is none.
  EXPECT_EQ(weapons->GetRandom({all[0], all[2]}), all[1]);
  EXPECT_EQ(weapons->GetRandom(all), nullptr);

  // A stored state without a choice falls back to the pistol on loading.
  weapons->SetCurrent(nullptr);
  weapons->Load(ThroughText(weapons->Serialize()));
  EXPECT_EQ(weapons->Current(), player.Weapon("weapons.pistol"));
}

TEST(DataSelectableObjects, WhoeverHearsOfAChoiceFindsItMade) {
  Player player;
  DataWeapons* weapons = player.Profile()->weapons;
  std::vector<DataSelectableObject*> found;
  // Reads the choice inside the callback, since a listener told too early would still see the old
  // weapon. The number of calls is left open, but none at all would pass Each(), hence the check
  // for emptiness.
  weapons->OnChangedCollection.Add(weapons, [&] { found.push_back(weapons->Current()); });
  for (const char* id : {"weapons.rifle", "weapons.pistol"}) {
    found.clear();
    weapons->SetCurrent(player.Weapon(id));
    EXPECT_THAT(found, testing::AllOf(testing::Not(testing::IsEmpty()), testing::Each(player.Weapon(id))));
  }
}

TEST(DataLevels, CycleAfterTheLast) {
  engine::TemporaryFolder folder;
  {
    Player player({.dataFolder = folder.Path()});
    DataLevels* levels = player.Profile()->levels;
    EXPECT_EQ(levels->PreviousLevel(), nullptr);
    levels->SetLevel(29);
    // After the last of 30 levels play returns to levels.23, not to the first.
    for (const char* id : {"levels.29", "levels.23", "levels.24"}) {
      EXPECT_EQ(levels->CurrentLevel()->ReferenceId(), id);
      levels->EndLevel(false, 3);
      EXPECT_EQ(levels->PreviousLevel()->ReferenceId(), id);
    }
  }
  Player player({.dataFolder = folder.Path()});
  DataLevels* levels = player.Profile()->levels;
  // The count goes on through the cycle: 29 and three ended levels make 32, shown from one as 33.
  EXPECT_EQ(levels->CurrentLevelName(), "33");
  EXPECT_TRUE(levels->PreviousLevel()->Completed());
  EXPECT_FALSE(levels->CurrentLevel()->Completed());
  while (levels->Items().size() > 21) levels->Remove();
  // With 21 levels left, the same count of 32 has to fall inside the shorter list: 32 - 21 = 11.
  EXPECT_EQ(levels->CurrentLevel()->ReferenceId(), "levels.11");
}

// A game has one more than when the player last had it.
TEST(DataLevels, ANewLevelComesWhereItIsPlayed) {
  Player player;
  for (int64_t order = 0; ReferenceLevel * level : player.Profile()->levels->Reference()->items)
    level->order = order++;
  engine::Dictionary* stored = player.Profile()->levels->Serialize();
  auto& items = ExtensionsBase::Extract<engine::List>(stored, "items")->values;
  // Stored data without levels.2. If the missing record were appended at the end, place 2 would
  // hold levels.3 and every later one would be off by one.
  items.erase(items.begin() + 2);
  auto* levels = New<DataLevels>();
  levels->Load(stored);
  for (int32_t i = 0; i < 30; i++) {
    levels->SetCurrent(i);
    EXPECT_EQ(levels->CurrentLevel()->ReferenceId(), "levels." + std::to_string(i));
  }
}

TEST(DataFeatureLong, OpensWithItsCounterAndIsQuietOnceShown) {
  Player player;
  auto* feature = player.Profile()->features->GetItem<DataFeatureLong>("features.shop");
  // Subscribing twice must not make the feature tell its listeners twice.
  feature->Subscribe();
  feature->Subscribe();
  int told = 0;
  feature->OnChangedItem.Add(player.Profile(), [&] { told++; });
  player.Long("longs.battles")->Set(2);
  EXPECT_FALSE(feature->Available());
  player.Long("longs.battles")->Set(3);
  EXPECT_TRUE(feature->Available());
  feature->SetShow();
  player.Long("longs.battles")->Set(4);
  // One for each of Set(2), Set(3) and SetShow(); the change to 4 comes after showing and adds
  // none.
  EXPECT_EQ(told, 3);
}

TEST(Requirements, Cooldown) {
  Player player;
  const auto at = [&](double utc) {
    // Steps back by the length of the frame, so the frame itself happens at utc.
    player.clock.SetUtc(utc - 0.25);
    player.Frame(0.25);
  };
  Ref<RequirementTimeResource> cooldown = New<RequirementTimeResource>(3600);
  cooldown->label = "in {0}";
  // Without a time resource there is nothing to wait for.
  EXPECT_TRUE(cooldown->Check(nullptr));
  cooldown->SetTimeResource("resources.time.daily");
  at(10000);
  cooldown->Update(nullptr);
  at(10600);
  // 600 of 3600 s have passed, which leaves 3000 s.
  EXPECT_EQ(cooldown->Text(nullptr, false), "in 50:00");
  at(13600);
  // At exactly 3600 s the share is full but the check still fails: the time must be exceeded, not
  // just reached.
  EXPECT_FALSE(cooldown->Check(nullptr));
  EXPECT_EQ(cooldown->Percent(nullptr), 1);
  at(13601);
  EXPECT_TRUE(cooldown->Check(nullptr));
  cooldown->UpdateByPercent(0.25f);
  // A quarter counts as passed, so 2700 of 3600 s remain.
  EXPECT_EQ(cooldown->Left(), 2700);
  cooldown->Increment(nullptr, 60);
  cooldown->Increment(nullptr, 60);
  // The two minutes are added to the full 3600 s, not to the 2700 that were left, and survive the
  // text.
  EXPECT_EQ(New<RequirementTimeResource>(ThroughText(cooldown->Serialize()))->Left(), 3720);
}

TEST(Requirements, AQuestMustBeBeyondItsGrade) {
  EconomyClient client;
  auto* needsQuest = New<RequirementQuestComplete>();
  // No quest named means no condition, while an unknown name is never fulfilled, even though its
  // share reads as full.
  EXPECT_TRUE(needsQuest->Check(nullptr));
  needsQuest->questId = "quests.unknown";
  EXPECT_FALSE(needsQuest->Check(nullptr));
  EXPECT_EQ(needsQuest->Percent(nullptr), 1);

  needsQuest->questId = "quests.ads";
  needsQuest->level = 1;
  auto* quest = client.Record<DataQuest>(ReferenceType::Quests, "quests.ads");
  quest->SetLevel(1);
  quest->amount = 2;
  // Being at the required grade isn't enough; the quest must have passed it, which happens at 2.
  EXPECT_FALSE(needsQuest->Check(nullptr));
  EXPECT_EQ(needsQuest->Text(nullptr, false), "2/5");
  EXPECT_EQ(needsQuest->Percent(nullptr), 0.4);
  quest->SetLevel(2);
  EXPECT_TRUE(needsQuest->Check(nullptr));
  needsQuest->level = 7;  // no such grade
  EXPECT_EQ(needsQuest->Percent(nullptr), 1);
}

TEST(Requirements, AmountAndLevel) {
  Player player;
  auto* needsBattle = New<RequirementAmountValue>();
  // Without any setup it asks for one battle.
  EXPECT_FALSE(needsBattle->Check(nullptr));
  player.Long("longs.battles")->Set(1);
  EXPECT_TRUE(needsBattle->Check(nullptr));

  auto* needsRank = New<RequirementUserLevel>();
  needsRank->level = 4;
  EXPECT_FALSE(needsRank->Check(nullptr));
  // Levels count from 0 inside and from 1 for the player.
  EXPECT_EQ(needsRank->Text(nullptr, false), "5");
}

}  // namespace

}  // namespace Morvik
