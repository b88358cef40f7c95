/*
 * Checks the saved records of the hero game: stages, tower, weapons, skins, seasons and the
 * profile that serves them. Most tests create a HeroRecords first, some with a stage catalogue of
 * their own, and then reach the records through static accessors, so that client has to live as
 * long as they are used. One test runs a whole HeroGame instead, because it needs a restart. Stars
 * and gold are set with HeroGame::Give, and purchases go through the payer that HeroPayer returns.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/profile/IProfileCommon.h"
#include "economy/boxes/DataLootBox.h"
#include "projects/hero/data/profile/ProfileHero.h"
#include "projects/hero/data/profile/ReferencesContainerHero.h"
#include "projects/hero/data/seasons/DataSeason.h"
#include "projects/hero/data/skins/DataUnitHero.h"
#include "projects/hero/data/stages/DataStageHero.h"
#include "projects/hero/data/towers/DataTowerHero.h"
#include "tests/projects/hero/HeroGame.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"

namespace Morvik {
namespace {

using engine::ExpectedError;
using testing::ElementsAre;

IPayer* HeroPayer() { return BehaviourBase::Payer(); }

// Each item's order equals its index, which lets Played tell the stages apart. StagesCatalogue(2,
// 1) gives startCycle 1 and the items stages.0 with order 0 and stages.1 with order 1.
std::string StagesCatalogue(int32_t count, int32_t startCycle) {
  std::string items;
  for (int32_t i = 0; i < count; i++) {
    const std::string n = std::to_string(i);
    items += (i ? ", " : "") + (R"({"id": "stages.)" + n + R"(", "order": )" + n + "}");
  }
  return R"({"class": "ReferenceStagesHero", "startCycle": )" + std::to_string(startCycle) +
         R"(, "items": [)" + items + "]}";
}

// Takes each number as the count of stages won and notes the order of the stage that is current
// then. It changes the records of the living client, so a HeroRecords must exist.
std::vector<int64_t> Played(std::initializer_list<int64_t> wins) {
  std::vector<int64_t> orders;
  for (int64_t won : wins) {
    HeroGame::Stages()->SetCurrentStage(won);
    orders.push_back(HeroGame::Stages()->Current()->Reference()->order);
  }
  return orders;
}

TEST(HeroStages, RepeatFromTheirCycleOnWhenAllAreWon) {
  HeroRecords client({{"Catalogue/Stages.json", StagesCatalogue(10, 6)}});
  // Stages 6 to 9 form a cycle of four, so a count from 10 on leads to 6 + (won - 10) % 4: 13
  // gives 6 + 3 = 9, and 14 gives 6 + 0 = 6.
  EXPECT_THAT(Played({0, 9, 10, 13, 14}), ElementsAre(0, 9, 6, 9, 6));
}

TEST(HeroStages, EndWithTheLastOneWhereTheCycleBeginsBehindIt) {
  HeroRecords client({{"Catalogue/Stages.json", StagesCatalogue(4, 6)}});
  // With four stages and a cycle from 6 on there is nothing to repeat, so the last order, 3,
  // answers every higher count.
  EXPECT_THAT(Played({3, 4, 17}), ElementsAre(3, 3, 3));
}

TEST(HeroStages, CountOnWhenNewOnesAreAdded) {
  const auto load = [](int32_t known, int64_t won) {
    // Declared outside the block because it is loaded after the older client is gone.
    Ref<engine::Dictionary> saved;
    {
      HeroRecords older({{"Catalogue/Stages.json", StagesCatalogue(known, 2)}});
      HeroGame::Stages()->SetCurrentStage(won);
      saved = HeroGame::Stages()->Serialize();
    }
    HeroRecords client({{"Catalogue/Stages.json", StagesCatalogue(10, 6)}});
    HeroGame::Stages()->Load(saved);
    return HeroGame::Stages()->CurrentStage();
  };
  // The count itself is kept, not the stage it led to: 9 wins among four stages stay 9 and aren't
  // folded back into the old cycle, and 15 stays beyond the ten that are known.
  EXPECT_EQ(load(4, 3), 3);
  EXPECT_EQ(load(4, 9), 9);
  EXPECT_EQ(load(10, 15), 15);
}

TEST(HeroStages, KeepTheRewardUntilItIsTakenOnce) {
  HeroRecords client;
  DataStagesHero* stages = HeroGame::Stages();
  // Read before the stage is completed, since Current moves on with the count.
  ReferenceLootBox* first = stages->Current()->Reference()->reward;
  // With true the count stays at 0; with false it goes up to 1 and the reward is saved.
  stages->StageComplete(true);
  EXPECT_EQ(stages->CurrentStage(), 0);
  stages->StageComplete(false);
  EXPECT_EQ(stages->CurrentStage(), 1);

  MessageRecorder messages(StaticType::UI);
  // The first call hands out the saved reward; the second finds none and still sends its message,
  // with null in it. The cast gives both elements the same type, without which the braced list
  // wouldn't compile.
  for (ReferenceLootBox* expected : {first, static_cast<ReferenceLootBox*>(nullptr)}) {
    stages->TakeSavedReward({1, 2, 3}, 3, true, false);
    EXPECT_EQ(messages.Last(Message::Reward).Get<ReferenceLootBox>(), expected);
  }
  EXPECT_EQ(messages.Last(Message::Reward).Get<int64_t>(), 3);
}

// The first blocks cost 1 and 2 stars, and all twelve together 530.
TEST(HeroTower, BuildsOneBlockAfterAnother) {
  HeroRecords client;
  DataTowerHero* tower = HeroGame::Tower();
  const auto grade = [&](int32_t n) { return tower->Reference()->grades->items[n].Get(); };
  HeroGame::Give("resources.stars", 2);
  EXPECT_TRUE(tower->Unlocked(grade(0)));
  EXPECT_FALSE(tower->Upgraded(grade(0)));
  EXPECT_TRUE(tower->Available(grade(0), HeroPayer()));
  EXPECT_FALSE(tower->Available(grade(1), HeroPayer()));  // it could be paid, but not yet

  // The first block takes 1 of the 2 stars. The second costs 2, so the next call is refused and
  // must leave the last star alone.
  EXPECT_TRUE(tower->Upgrade(HeroPayer()));
  EXPECT_FALSE(tower->Upgrade(HeroPayer()));
  EXPECT_EQ(tower->Level(), 1);
  EXPECT_EQ(HeroGame::Amount("resources.stars"), 1);

  // Give sets the amount and doesn't add to it: the eleven blocks left take 529 of these 530
  // stars, so 1 remains. The assertion also ends the loop if an upgrade fails, which would
  // otherwise go on forever.
  HeroGame::Give("resources.stars", 530);
  while (!tower->Max()) ASSERT_TRUE(tower->Upgrade(HeroPayer()));
  EXPECT_EQ(tower->CurrentGrade(), grade(11));
  // Once all is built the next grade stays the last one and doesn't run past the list.
  EXPECT_EQ(tower->NextGrade(), grade(11));
  // Level 12 is one beyond the last index, 11. The error has to be announced before the call that
  // raises it.
  ExpectedError error("Level > Reference.Grades.Items.Count - 1: 12/11");
  EXPECT_FALSE(tower->Upgrade(HeroPayer()));
  EXPECT_EQ(HeroGame::Amount("resources.stars"), 1);
}

TEST(HeroWeapons, AreTakenAwayPickedUpAndChosen) {
  HeroRecords client;
  DataWeaponsHero* weapons = HeroGame::Units()->Current()->Weapons();
  EXPECT_EQ(weapons->Items().size(), 11);
  weapons->Reset();
  EXPECT_EQ(weapons->Current(), nullptr);
  EXPECT_FALSE(weapons->GetWeapon("weapon.axe")->Available());

  weapons->IncrementGrade("weapon.axe", 1);
  // A weapon he doesn't have is at grade -1, so the first pickup makes it 0 and the second 1. The
  // one picked up last becomes the current one.
  weapons->IncrementGrade("weapon.sword", 1);
  weapons->IncrementGrade("weapon.sword", 1);
  EXPECT_EQ(weapons->Current(), weapons->GetWeapon("weapon.sword"));
  EXPECT_EQ(weapons->Current()->Grade, 1);
  EXPECT_TRUE(weapons->GetWeapon("weapon.axe")->Available());
  // An unknown id must neither fail nor change what he holds.
  weapons->IncrementGrade("weapon.spoon", 1);
  EXPECT_EQ(weapons->Current(), weapons->GetWeapon("weapon.sword"));

  // What is lost isn't the current one any more.
  weapons->IncrementGrade("weapon.sword", -1);
  // From 1 to 0 the sword is still his. Only the step to -1 takes it away, and he falls back on
  // the axe that he still has.
  EXPECT_EQ(weapons->Current(), weapons->GetWeapon("weapon.sword"));
  weapons->IncrementGrade("weapon.sword", -1);
  EXPECT_EQ(weapons->Current(), weapons->GetWeapon("weapon.axe"));
  weapons->IncrementGrade("weapon.axe", -1);
  EXPECT_EQ(weapons->Current(), nullptr);

  EXPECT_EQ(weapons->GetByTier(3)->Reference()->tier, 3);
  // Even for a tier as far off as 77 some weapon comes back, not null.
  EXPECT_NE(weapons->GetByTier(77), nullptr);
  weapons->SetCurrent("weapon.spoon");
  EXPECT_EQ(weapons->Current(), nullptr);
}

TEST(HeroWeapons, HaveTheirBestGradeBeyondTheLast) {
  HeroRecords client;
  auto* weapons = ExtensionsBase::GetRefs<ReferenceWeaponsHero>(ReferenceType::Weapons);
  ReferenceWeaponHero* hammer = weapons->GetWeapon(WeaponHeroType::Hammer);
  ASSERT_EQ(hammer, weapons->GetWeapon("weapon.hammer"));
  EXPECT_EQ(hammer->GetGrade(0), hammer->grades->items[0]);
  EXPECT_EQ(hammer->GetGrade(1), hammer->grades->items[1]);
  // Index 1 is the hammer's last grade, and whatever lies above it, 2 as well as 7, is held there.
  // Only -1, the grade of a weapon he doesn't have, gives null.
  EXPECT_EQ(hammer->GetGrade(2), hammer->grades->items[1]);
  EXPECT_EQ(hammer->GetGrade(7), hammer->grades->items[1]);
  EXPECT_EQ(hammer->GetGrade(-1), nullptr);
  EXPECT_EQ(hammer->GetGrade(1)->Damage()->current, 3);
  EXPECT_EQ(weapons->GetWeapon(WeaponHeroType::None), nullptr);
}

TEST(HeroSkins, CostMoreWithEachAndAreWornAlone) {
  HeroRecords client;
  DataUnitsHero* units = HeroGame::Units();
  DataUnitHero* first = units->Current();
  EXPECT_EQ(first->ReferenceId(), "skins.pip");
  EXPECT_TRUE(first->Bought());
  DataUnitHero* frost = units->GetById(3);
  // Frost isn't bought yet, so the attempt is ignored.
  units->TrySetCurrent(frost);
  EXPECT_EQ(units->Current(), first);

  // The first purchase costs 150, so 149 is one too few and 151 leaves 1. The next price is 250.
  HeroGame::Give("resources.gold", 149);
  EXPECT_FALSE(units->Pay(HeroPayer(), frost));
  EXPECT_FALSE(frost->Bought());
  HeroGame::Give("resources.gold", 151);
  EXPECT_TRUE(units->Pay(HeroPayer(), frost));
  EXPECT_EQ(HeroGame::Amount("resources.gold"), 1);
  EXPECT_EQ(units->Reference()->Price()->GetAmount(HeroPayer(), 1), 250);
  EXPECT_EQ(units->Current(), frost);
  EXPECT_FALSE(first->Current());
  // A request for more than there are returns all that aren't owned; the two bought by now are
  // left out.
  EXPECT_EQ(units->DrawUnowned(99).size(), units->Items().size() - 2);

  units->SortByAvailability(HeroPayer());
  EXPECT_EQ(units->Items()[1], frost);
}

// A copy from elsewhere is read over the records that are there.
TEST(HeroSkins, RememberTheirWeapon) {
  HeroRecords client;
  DataUnitHero* skin = HeroGame::Units()->Current();
  skin->Weapons()->SetCurrent("weapon.mace");
  Ref<engine::Dictionary> stored = skin->Serialize();
  // The living skin changes after it was stored, so the mace can only come from the stored copy.
  skin->Weapons()->SetCurrent("weapon.bow");
  auto* copy = Data::Stored<DataUnitHero>(stored, skin->Reference());
  EXPECT_EQ(copy->Weapons()->Current()->ReferenceId(), "weapon.mace");
  EXPECT_TRUE(copy->Weapons()->Current()->Available());

  // What has three weapons or fewer comes from another catalogue.
  auto* weapons = stored->Get<engine::Dictionary>("weapons")->Get<engine::List>("items");
  weapons->values.resize(2);
  EXPECT_EQ(Data::Stored<DataUnitHero>(stored, skin->Reference())->Weapons()->Items().size(), 11);
}

TEST(HeroSkins, CarryTheSameWeaponsAfterARestart) {
  HeroGame game;
  game.Units()->GetById(1)->SetBought(true);
  game.Run(1);
  game.Restart();
  // Without this the loop below would no longer cover a bought skin that came back from the save.
  ASSERT_TRUE(game.Units()->GetById(1)->Bought());
  for (DataUnitHero* skin : game.Units()->ItemsOf<DataUnitHero>()) {
    EXPECT_EQ(skin->Weapons()->Items().size(), skin->Reference()->weapons.size()) << skin->ReferenceId();
    EXPECT_EQ(skin->Weapons()->GetWeapon("weapon.bomb"), nullptr) << skin->ReferenceId();
  }
}

TEST(HeroSeasons, AreChosenAndEarned) {
  HeroRecords client;
  auto* seasons = ExtensionsBase::GetDatas<DataSeasons>(ReferenceType::Seasons);
  DataSeason* summer = seasons->Current();
  DataSeason* winter = seasons->GetById(1);
  ASSERT_NE(summer, winter);
  seasons->TrySetCurrent(1);
  EXPECT_FALSE(winter->Current());
  // The reward finds the season by its type and id. Paying it out makes winter bought, and only
  // then does TrySetCurrent accept it.
  New<ReferenceRewardUniversal>(ReferenceType::Seasons, "seasons.winter", 1)->Pay(HeroPayer(), {}, 1);
  EXPECT_TRUE(winter->Bought());
  seasons->TrySetCurrent(1);
  // TrySetCurrent puts winter beside summer and keeps both current, while SetCurrent below leaves
  // winter alone.
  EXPECT_TRUE(winter->Current() && summer->Current());
  seasons->SetCurrent(winter);
  EXPECT_FALSE(summer->Current());
}

// The plain classes of the game leave the wheel and the seasons to those derived from them.
TEST(HeroProfile, ServesItsCollections) {
  HeroRecords client;
  // These two are asked directly, beside the client's own profile, so the answers are those of the
  // plain classes.
  auto* plain = client.Make(R"({"ProfileHero": {}, "ReferencesContainerHero": {}})");
  auto* profile = plain->Get<ProfileHero>();
  auto* container = plain->Get<ReferencesContainerHero>();
  EXPECT_EQ(profile->DoGetDatas(ReferenceType::LootBoxes), profile->roulettes);
  EXPECT_EQ(profile->DoGetDatas(ReferenceType::Seasons), nullptr);
  EXPECT_EQ(profile->DoGetDatas(ReferenceType::Weapons), nullptr);
  EXPECT_EQ(container->DoGetRefs(ReferenceType::LootBoxes), nullptr);
  EXPECT_EQ(container->DoGetRefs(ReferenceType::Seasons), nullptr);

  // If the profile isn't an engine::Object, copy stays null and the assertion stops the test
  // before it is read.
  engine::Dictionary* copy =
      As<engine::Object>(BehaviourBase::Profile()) ? BehaviourBase::Profile()->Serialize() : nullptr;
  ASSERT_NE(copy, nullptr);
  EXPECT_NE(copy->Get<engine::Dictionary>("stages"), nullptr);
}

}  // namespace
}  // namespace Morvik
