/*
 * Checks how the dispatcher makes bots and fits them to the player: their level, name, items, side
 * and difficulty. Most tests change one input, such as the player's level or number of battles,
 * draw bots or brains repeatedly and compare the set of results with the expected one. The last
 * test instead lets the host leave and watches a bot act under the client that remains.
 */
#include <set>

#include "core/messages/Message.h"
#include "data/values/DataLong.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "projects/skelvane/abilities/inventory/UnitInventory.h"
#include "projects/skelvane/bots/AIDispatcherSkelvane.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "tests/projects/skelvane/map/MapMatch.h"
#include "tests/support/ExpectedError.h"
#include "units/bots/IAI.h"

namespace Morvik {

namespace {

AIDispatcherSkelvane* Dispatcher() { return As<AIDispatcherSkelvane>(BehaviourBase::AIDispacther()); }

TEST(BotDispatcher, BotsAreAtMostOneLevelFromThePlayerAndAreForgottenInTheHangar) {
  HuntMatch match({.starts = false});
  match.EnterLobby();
  // At level 0 there is nothing below, so only 0 and 1 may occur; at level 4 all of 3, 4 and 5
  // must. Forty draws make it very unlikely that one is missed by chance.
  for (const auto& [own, expected] : {std::pair{0, std::set<int64_t>{0, 1}}, {4, {3, 4, 5}}}) {
    match.Client(0).Character("units.mona")->Level = own;
    std::set<int64_t> levels;
    for (int32_t i = 0; i < 40; i++) {
      PlayerSkelvane* bot = Dispatcher()->GetPlayer();
      levels.insert(bot->Level());
      EXPECT_THAT(bot->Name(), testing::MatchesRegex("\\(AI\\)[A-Z].+"));
      EXPECT_TRUE(bot->AI() && bot->Team() == 0);
    }
    EXPECT_EQ(levels, expected);
  }
  // Adding a known bot must report an error and leave the count at 80, the two rounds of 40 from
  // above.
  engine::ExpectedError twice("Same bot");
  Dispatcher()->AddBot(Dispatcher()->Players().front());
  EXPECT_EQ(Dispatcher()->CurrentBots(), 80);
  Dispatcher()->Reaction(Message::ToHangar, {});
  EXPECT_EQ(Dispatcher()->CurrentBots(), 0);
}

TEST(BotDispatcher, TheLastBotHuntsAndEachHasANameOfItsOwnAndItemsOfItsSide) {
  // The choice has to be set in prepare, before the match makes its bots. It is an index into the
  // units of team 1.
  HuntMatch match({.prepare = [](HuntClient&) { Dispatcher()->forceMan = 2; }});
  EXPECT_EQ(match.Unit(4), match.Hunter());
  EXPECT_EQ(match.Hunter()->DataUnit(), Dispatcher()->DataUnits()->GetByTeam(1)[2]);
  size_t items = 0;
  std::set<std::string> names;
  for (int32_t bot = 1; bot < HuntMatch::places; bot++) {
    EXPECT_TRUE(names.insert(match.Unit(bot)->Player()->Name()).second);
    const auto& carried = match.Unit(bot)->inventory->Items();
    EXPECT_LE(carried.size(), 2u);
    items += carried.size();
    for (auto [id, item] : carried)
      EXPECT_EQ(ExtensionsBase::GetRef<ReferenceAbility>(ReferenceType::Abilities, id)->team,
                match.Unit(bot)->Team());
  }
  // Without this the checks on the items would also pass if no bot carried any.
  EXPECT_GT(items, 0u);
}

TEST(BotDispatcher, ABeginnerGetsAbleAlliesAndAClumsyEnemy) {
  HuntMatch match;
  using Levels = std::set<int32_t>;
  // The rows lie on both sides of the two limits. From 5 to 6 battles the enemy may also get 2;
  // from 10 to 11 he no longer gets 1, and allies may drop to 2.
  const struct {
    int64_t battles;
    Levels ally, enemy;
  } cases[] = {{5, {3}, {1}}, {6, {3}, {1, 2}}, {10, {3}, {1, 2}}, {11, {2, 3}, {2, 3}}};
  const auto drawn = [](UnitControllerSkelvane* unit) {
    Levels levels;
    for (int32_t i = 0; i < 20; i++) {
      Dispatcher()->InitAI(unit);
      levels.insert(unit->AI()->Difficult());
    }
    return levels;
  };
  for (const auto& [battles, ally, enemy] : cases) {
    Dispatcher()->battles.GetData<DataLong>()->Set(battles);
    EXPECT_EQ(drawn(match.Unit(1)), ally) << battles;
    EXPECT_EQ(drawn(match.Hunter()), enemy) << battles;
  }
  // By now InitAI has run 80 times on the hunter. Some time has to pass before the replaced brains
  // are counted out, and one collider processor must remain.
  match.Run(0.1);
  EXPECT_EQ(match.Hunter()->Transform()->FindAllBelow("AIColliderProcessor").size(), 1u)
      << "old brains are gone";
}

TEST(BotDispatcher, ABotUsesItsAbilitiesAlsoWithANewHost) {
  MapMatch match({.characters = {"units.mona", "units.irons"}});
  match.Quit(0);
  match.Run(0.5);
  const auto on = match.On(1);
  constexpr int32_t bot = 2, hunter = 4;
  // After the first client has left, the bot must belong to the second one, or the sprint below
  // would not test the new host.
  ASSERT_TRUE(match.Unit(bot)->IsLocal());
  match.Give(bot, AbilityId::sprint);
  match.Move(hunter, {0, 0, 0});
  match.Move(bot, {0, 0, 2});
  const auto hasSprinted = [&] {
    // The cooldown serves as the sign that the bot has used the ability by itself.
    return match.Unit(bot)->AbilitiesController()->GetAbilityInBattle(AbilityId::sprint)->OnCooldown();
  };
  match.RunUntil("it sprints from the hunter", hasSprinted, 2);
}

}  // namespace

}  // namespace Morvik
