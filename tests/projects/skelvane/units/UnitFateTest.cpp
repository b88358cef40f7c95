
/*
 * Follows units through wounds, falls, cages, rescue, escape and death, and checks that the
 * clients of a match agree about them. The characters named for a match take the first places,
 * each with a client of its own, and bots fill the rest. On makes one client the current one for
 * as long as the returned object lives, while OnAll and OnEach go through the clients and look at
 * the copy that each has of a unit. Who acts therefore depends on the scope, and a change made on
 * one client needs a run before the others can show it.
 */
#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/values/Clamper.h"
#include "data/statistics/IStatistics.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "data/values/DataLong.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/graphics/renderers/TrailRenderer.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "units/bots/IAI.h"
#include "units/controllers/UnitCondition.h"

namespace Morvik {

namespace {

using testing::Contains;
using testing::Not;

// The ids of the abilities that the current client's copy of the unit uses from now on.
void RecordUses(UnitControllerSkelvane* unit, std::vector<std::string>& uses) {
  unit->OnAbilityUsedCallback().Add(unit, [&](std::string id, ReferenceAbility*) { uses.push_back(id); });
}

TEST(UnitRoles, EachCopyKnowsWhoRunsItAndNamesItsPartsAlike) {
  UnitMatch match({.characters = {"units.garik", "units.mona"}});
  match.OnAll([&](int32_t client) {
    for (int32_t player = 0; player < HuntMatch::places; player++) {
      UnitControllerSkelvane* unit = match.Unit(player);
      // Client 0 runs the bots and each person runs his own unit. So player 3 is local and has an
      // AI on client 0 without being its own, and is neither on client 1.
      const bool isBot = player > 1, isHosted = isBot ? client == 0 : client == player;
      EXPECT_EQ(unit->IsMine(), client == player);
      EXPECT_EQ(unit->IsLocal(), isHosted);
      EXPECT_EQ(unit->AI() != nullptr, isBot && isHosted);
      EXPECT_EQ(unit->MoveToCage()->Interactive()->Id(), "move_to_cage." + std::to_string(unit->ViewID()));
      EXPECT_EQ(unit->maniacCollider->IsActive(), player == 0);
      // Markers are for one's own side: the hunter's client shows only his, the survivor's client
      // shows all but his.
      EXPECT_EQ(unit->mapMarker->IsActive(), (player == 0) == (client == 0));
      EXPECT_EQ(As<engine::Component>(unit->effectSmellTrail.Get())->IsOn(), client == 0 && player != 0);
    }
  });
  // The weight of a person's unit grows with his battles, from 0.1 at 3 to the full 1 at 11, while
  // a bot has the full weight whatever the person has played.
  for (const auto& [battles, factor] : {std::pair{3, 0.1f}, {8, 0.5f}, {11, 1.0f}}) {
    match.Unit(1)->battles.GetData<DataLong>()->Set(battles);
    EXPECT_FLOAT_EQ(match.Unit(1)->WeightFactor(), factor);
    EXPECT_EQ(match.Unit(2)->WeightFactor(), 1);
  }
}

// The mansion's gateways leave a survivor 1.5 metres on each side of somebody in their middle.
TEST(UnitFate, NobodyPassesAHunterInAGatewayUnharmed) {
  UnitMatch match({.characters = {"units.garik"}});
  // When the hunter is turned round, the offset changes its sign too, so the survivor is again 1.5
  // metres to the side and 0.35 in front. That is a distance of about 1.54, the square root of
  // 2.25 + 0.1225.
  for (const auto& [yaw, ahead] : {std::pair{0.0f, 0.35f}, {180.0f, -0.35f}}) {
    match.Move(0, {0, 0, -15}, yaw);
    match.Move(1, {1.5f, 0, -15 + ahead});
    match.RunUntil(
        "the hunter swings", [&] { return match.Unit(0)->HasCondition({UnitCondition::Attack}); }, 0.5);
    // Out of reach, so that the unit can become free without starting another swing.
    match.Move(1, {10, 0, -15});
    match.RunUntil(
        "the swing is over", [&] { return !match.Unit(0)->IsBusy(); }, 3);
  }
}

TEST(UnitFate, TheHunterFellsASurvivorAndCarriesHimToACageWithAMuzzle) {
  UnitMatch match({.characters = {"units.garik", "units.mona"}, .delay = 0.1});
  match.Teach(0, ItemId::muzzle);
  // With a delay the clients learn of a state at different times, so the waits below end only when
  // each of them shows it.
  const auto allSee = [&](PlayerState state) {
    return match.OnEach([&] { return match.Unit(1)->PlayerHasState(state); });
  };
  match.Move(0, {0, 0, -15});
  match.Move(1, {0, 0, -13.8f});
  match.RunUntil(
      "he is wounded", [&] { return allSee(PlayerState::Injured); }, 3);
  match.RunUntil(
      "he is down", [&] { return allSee(PlayerState::Knocked); }, 10);
  EXPECT_FALSE(match.Unit(1)->AllowInput());
  EXPECT_EQ(match.Unit(1)->SpeedClamper()->current, 0);

  // Keeps the hunter's client current for the rest of the test, since the use below has to start
  // there.
  const auto on = match.On(0);
  UnitControllerSkelvane* hunter = match.Unit(0);
  // A use cannot be counted on in the middle of a swing, so he finishes it first.
  match.RunUntil(
      "the swing is over", [&] { return !hunter->IsBusy(); }, 3);
  EXPECT_EQ(hunter->LastInteractedUnit(), match.Unit(1));
  hunter->GetAbilitySettings(ItemId::muzzle)->Set(SettingName::Auto, New<Clamper>(1.0f));
  ASSERT_TRUE(hunter->StartUse(match.Unit(1)->MoveToCage()->Interactive(), 1));
  match.RunUntil(
      "he is caged", [&] { return allSee(PlayerState::Imprisoned); }, 6);
  match.Run(0.5);
  // Each client is asked about its own copy of the cage and the prisoner, because being caged on
  // the hunter's client alone would not be enough.
  match.OnAll([&](int32_t) {
    EXPECT_LT(match.PlaceOf(1).DistanceTo(match.CageOf(1)->Transform()->Position()), 1);
    EXPECT_TRUE(match.Unit(1)->IsSilentForced());
    EXPECT_FALSE(match.Unit(1)->IsBusy());
  });
}

TEST(UnitFate, AnElevatorTakesNobodyOutOfTheHuntersHands) {
  UnitMatch match({.characters = {"units.garik", "units.mona"}});
  match.Move(0, {0, 0, -15});
  match.Move(1, {0, 0, -13.8f});
  match.RunUntil(
      "he is down", [&] { return match.Unit(1)->PlayerHasState(PlayerState::Knocked); }, 13);
  match.RunUntil(
      "the swing is over", [&] { return !match.Unit(0)->IsBusy(); }, 3);
  {
    // This scope ends before the survivor's client becomes the current one, so the carrying starts
    // on the hunter's side and the escape is asked for on the other.
    const auto on = match.On(0);
    ASSERT_TRUE(match.Unit(0)->StartUse(match.Unit(1)->MoveToCage()->Interactive(), 1));
  }
  match.Run(0.3);
  const auto on = match.On(1);
  match.Unit(1)->EscapedHost();
  // An escape that was accepted would have taken the unit out of the scene; in the hunter's hands
  // it has to stay.
  EXPECT_TRUE(match.Unit(1)->object->IsActive());
}

TEST(UnitFate, AnAllyWhoPassesByDoesNotLetTheFallenGetUpBesideTheHunter) {
  UnitMatch match({.characters = {"units.garik", "units.mona", "units.irons"}});
  match.Move(0, {0, 0, -15});
  match.Move(1, {0, 0, -13.8f});
  const auto on = match.On(1);
  match.RunUntil(
      "he is down", [&] { return match.Unit(1)->PlayerHasState(PlayerState::Knocked); }, 13);
  // The ally first stands 0.6 metres from the fallen and then 12 metres off. The hunter is 1.2
  // metres away both times, and neither the ally's coming nor his going may outweigh that.
  for (const engine::Vector3& place : {engine::Vector3(0, 0, -13.2f), {12, 0, -13}}) {
    match.Move(2, place);
    match.Run(0.2);
    EXPECT_FALSE(match.Unit(1)->DamageProcessor()->CanAutoRespawn());
  }
}

TEST(UnitFate, WhoFallsFarFromTheHunterGetsUpUnlessTheHunterComes) {
  UnitMatch match({.characters = {"units.garik", "units.mona"}, .delay = 0.1});
  // From far the hunter is 35.8 metres from the fallen, from beside only 1.2.
  constexpr engine::Vector3 far{0, 0, 22}, fallen{0, 0, -13.8f}, beside{0, 0, -15};
  const auto allSee = [&](PlayerState state) {
    return match.OnEach([&] { return match.Unit(1)->PlayerHasState(state); });
  };
  const auto fall = [&] {
    match.Wound(1, 100);
    match.RunUntil(
        "he is down", [&] { return allSee(PlayerState::Knocked); }, 1);
  };
  const auto getUp = [&] {
    match.RunUntil(
        "he is up again", [&] { return allSee(PlayerState::Injured); }, 4);
  };
  match.Move(0, far);
  match.Move(1, fallen);
  // Cuts the time on the ground to 3 seconds on each client, so the limit of 4 in getUp leaves one
  // second for the delay.
  match.OnAll([&](int32_t) { match.Live(1, SettingName::Reduction)->max = 3; });
  fall();
  getUp();

  fall();
  match.Move(0, beside);
  // Longer than the 3 seconds that were enough before, so it is the hunter's presence that keeps
  // him down. Once the hunter leaves, he gets up as usual.
  match.Run(5);
  EXPECT_TRUE(allSee(PlayerState::Knocked));
  match.Move(0, far);
  getUp();
}

TEST(UnitFate, APrisonerGrowsAttachedToACampingHunterUntilAnAllyFreesHim) {
  UnitMatch match({.characters = {"units.irons", "units.mona"}});
  std::vector<TaskRecorder*> tasks;
  match.OnAll([&](int32_t) { tasks.push_back(ServiceRecorder::Add<TaskRecorder>()); });
  constexpr int32_t prisoner = 0, ally = 1, hunter = 4;
  const auto onPrisoner = match.On(prisoner);
  // The hunter is put at a height of 3 metres below, and without this he would fall back to the
  // ground during the run.
  match.Unit(hunter)->Rigidbody()->SetKinematic(true);
  match.Imprison(prisoner);
  const engine::Vector3 cage = match.CageOf(prisoner)->Transform()->Position();
  match.Run(0.1);
  // Each value is the reading after one more second at that place, and the buff must be there
  // exactly while the reading is above 0.
  const auto expectEachSecond = [&](float height, const std::vector<float>& values) {
    match.Move(hunter, cage + engine::Vector3{5, height, 0});
    for (const float value : values) {
      match.Run(1);
      EXPECT_NEAR(match.Live(prisoner, SettingName::Stockholm)->current, value, 0.01);
      EXPECT_EQ(match.HasBuff(prisoner, "buffs.stockholm"), value > 0);
    }
  };
  // The value rises by 2 a second up to 10, then in large but shrinking steps of 15, 13.5, 12.2
  // and so on until it stops at 100. With the hunter 3 metres higher it falls to 0, and the next
  // rise begins as the first did.
  expectEachSecond(0, {2, 4, 6, 8, 10, 25, 38.5f});
  expectEachSecond(3, {28.7f, 19.9f, 12, 4.8f, 0});
  expectEachSecond(0, {2, 4, 6, 8, 10, 25, 38.5f, 50.7f, 61.7f, 71.6f, 80.5f, 88.5f, 95.7f, 100, 100});

  match.Move(hunter, {24, 0, -25});
  match.Move(ally, cage + engine::Vector3{0, 0, -1.8f});
  match.Run(0.1);
  {
    const auto on = match.On(ally);
    ASSERT_TRUE(match.Unit(ally)->StartUse(match.CageOf(prisoner)->Interactive(), 1));
  }
  // The rescue takes about 8 seconds: after 7.8 the prisoner is still in the cage, and after 8.4
  // he is out on both clients.
  match.Run(7.8);
  EXPECT_TRUE(match.Unit(prisoner)->PlayerHasState(PlayerState::Imprisoned));
  match.Run(0.6);
  match.OnAll([&](int32_t) {
    EXPECT_TRUE(match.Unit(prisoner)->PlayerHasState(PlayerState::Injured));
    EXPECT_EQ(match.Live(prisoner, SettingName::HP)->current, 10);
    EXPECT_FALSE(match.Unit(prisoner)->speed.SpeedUpCor());
  });
  EXPECT_FALSE(match.HasBuff(prisoner, "buffs.stockholm"));
  // The task belongs to the one who was in the cage, so it is reported once on his client and not
  // at all on the rescuer's.
  EXPECT_THAT(tasks[ally]->Take(), Not(Contains("tasks.escapeCage 1")));
  EXPECT_EQ(std::ranges::count(tasks[prisoner]->Take(), "tasks.escapeCage 1"), 1);
}

TEST(UnitFate, WhoIsLeftLyingGetsUpLimpingAndWhoseLifeRunsOutIsDead) {
  UnitMatch match;
  UnitControllerSkelvane* unit = match.Unit(0);
  auto* tasks = ServiceRecorder::Add<TaskRecorder>();
  unit->Stun(1);
  unit->DamageProcessor()->SetCanAutoRespawn(true);
  match.Live(0, SettingName::Reduction)->max = 3;
  match.Wound(0, 100);
  // The stun of one second has ended by now, but the 3 seconds on the ground have not. They are
  // over after the next run, at 3.2.
  match.Run(2);
  EXPECT_FALSE(unit->AllowInput()) << "the end of an earlier stun does not let him go";
  match.Run(1.2);
  EXPECT_TRUE(unit->PlayerHasState(PlayerState::Injured) && unit->AllowInput());
  EXPECT_FLOAT_EQ(unit->SpeedClamper()->Percent(), 0.6f);
  EXPECT_THAT(tasks->Take(), Contains("tasks.getUpAfterKnockdown 1"));
  unit->speed.SpeedUp(1.5f, 0.2f, "", true);
  match.Run(1.5);
  EXPECT_FLOAT_EQ(unit->SpeedClamper()->Percent(), 0.6f) << "a speed-up does not cure him";

  // Starts at a full life, so the check below also fails if the update never comes.
  float shownLife = 1;
  unit->Player()->OnUpdate().Add(unit, [&](float life) { shownLife = life; });
  match.Imprison(0);
  // One second of life is left. After half of it the player is shown 0.5 / 60, about 0.008, and
  // after 1.1 seconds the unit is dead.
  match.Live(0, SettingName::Life)->current = 1;
  match.Run(0.5);
  EXPECT_NEAR(shownLife, 0.5 / 60, 0.002);
  match.Run(0.6);
  EXPECT_TRUE(unit->PlayerHasState(PlayerState::Dead) && !unit->AllowInput());
}

TEST(UnitFate, NobodyPushesWhoLiesOnTheGroundAndHeIsInNobodysWay) {
  UnitMatch match({.characters = {"units.mona", "units.irons"}});
  constexpr int32_t hunter = 4;
  match.Move(hunter, {0, 0, 0});
  match.Run(0.2);
  // Two lie side by side before the hunter, and one of them has fallen from a ledge.
  const engine::Vector3 places[] = {{0, 0, 2}, {0.6f, 1.5f, 2}};
  for (const int32_t fallen : {1, 2}) {
    match.Move(fallen, places[fallen - 1]);
    match.Wound(fallen, 200);
  }
  match.Run(1);
  {
    // The hunter is a bot here, and client 0 runs the bots, so his axis is set there.
    const auto on = match.On(0);
    match.Unit(hunter)->SetAxis(0, 1);
  }
  match.Run(1.5);
  EXPECT_GT(match.PlaceOf(hunter).z, 3);
  match.OnAll([&](int32_t) {
    for (const int32_t fallen : {1, 2})
      EXPECT_LT(match.PlaceOf(fallen).DistanceTo(places[fallen - 1].Scaled({1, 0, 1})), 0.1f) << fallen;
  });
  // On his feet again, he is solid.
  {
    // He gets up on his own client, and the layer of his model has to follow on the other one too.
    const auto on = match.On(1);
    match.Unit(1)->DamageProcessor()->RespawnLocal(true);
  }
  match.Run(0.3);
  const auto layerOf = [&](int32_t player) { return match.Unit(player)->ModelTransform()->object->Layer(); };
  match.OnAll([&](int32_t) { EXPECT_EQ(layerOf(1), layerOf(hunter)); });
}

TEST(UnitFate, ArmourAndTheLastManAreUsedOnceHoweverManyClientsWatch) {
  UnitMatch match({.characters = {"units.garik", "units.mona"}, .delay = 0.1});
  const std::string lastMan = "ability.survivor.lastManStanding";
  match.Teach(1, ItemId::bodyArmor);
  match.Teach(1, lastMan);
  std::vector<std::string> uses[2];
  match.OnAll([&](int32_t client) { RecordUses(match.Unit(1), uses[client]); });
  // Each client works out the same blow for itself, as happens when both see it, and still the
  // armour may be used up only once.
  match.OnAll([&](int32_t) { match.Unit(1)->DamageProcessor()->ProcessDamage(nullptr, 50, false); });
  match.Run(0.5);
  EXPECT_TRUE(match.OnEach([&] { return match.Unit(1)->PlayerHasState(PlayerState::Normal); }));
  EXPECT_TRUE(match.Unit(1)->speed.SpeedUpCor());

  match.OnAll([&](int32_t) { match.Unit(1)->speed.StopSpeedUpCoroutine(); });
  // With these two gone, players 1 and 2 are the survivors left. The ability must not answer yet,
  // and only the caging of player 2 makes player 1 the last man.
  for (const int32_t bot : {3, 4}) {
    const auto on = match.On(0);
    match.Unit(bot)->EscapedHost();
  }
  match.Run(0.5);
  for (const auto& seen : uses) EXPECT_EQ(seen, std::vector{ItemId::bodyArmor});
  match.Imprison(2);
  match.Run(0.5);
  for (const auto& seen : uses) EXPECT_EQ(seen, (std::vector{ItemId::bodyArmor, lastMan}));
}

TEST(UnitFate, AnEscapeCountsForTheTeamOnEveryClientButOnlyOnce) {
  UnitMatch match({.characters = {"units.garik", "units.mona"}});
  MessageRecorder messages(StaticType::UI);
  {
    const auto on = match.On(0);
    match.Unit(2)->EscapedHost();
    // The repeated call must change nothing, neither the count of messages nor the statistics.
    match.Unit(2)->EscapedHost();
  }
  match.Wound(2, 20);  // a blow that was already on its way
  match.Run(0.2);
  EXPECT_EQ(messages.Count(Message::PlayerEscaped), 1);
  match.OnAll([&](int32_t) {
    const auto stat = [&](int32_t player, const char* id) {
      return BehaviourBase::Statistics()->GetStat(match.Id(player), id, 0);
    };
    EXPECT_TRUE(match.Unit(2)->PlayerHasState(PlayerState::Escaped));
    // The one who escapes gets the escape itself, his teammate gets the escape of an ally, and the
    // hunter gets nothing.
    EXPECT_EQ(stat(2, "stats.survivor.escape"), 1);
    EXPECT_EQ(stat(2, "stats.survivor.escape_ally"), 0);
    EXPECT_EQ(stat(1, "stats.survivor.escape_ally"), 1);
    EXPECT_EQ(stat(0, "stats.survivor.escape_ally"), 0);
  });
}

TEST(UnitFate, ABotThatLiesStaysDownOnItsNewHost) {
  UnitMatch match({.characters = {"units.irons", "units.mona"}});
  match.Wound(2, 100);
  match.Run(0.5);
  // Client 0 ran the bots, so they have to pass to the client that remains.
  match.Quit(0);
  match.RunUntil("the bot has a new host", [&] { return match.Unit(2)->IsLocal(); });
  // The lying bot must have an AI again but still refuse input, while the unhurt one accepts it.
  // That shows that the refusal comes from the fall and not from the change of host.
  EXPECT_TRUE(match.Unit(2)->AI() && match.Unit(3)->AllowInput());
  EXPECT_FALSE(match.Unit(2)->AllowInput());
}

TEST(UnitFate, AStunnedHunterSeesStarsThatAreMadeOnlyOnce) {
  UnitMatch match;
  UnitControllerSkelvane* hunter = match.Hunter();
  engine::Transform* head = hunter->Transform()->FindBelow("stun_effect_point");
  for (int32_t i = 0; i < 2; i++) {
    hunter->Stun(5);
    // The later stun replaces the longer one before it, so the hunter is free after 1.1 seconds
    // and not after 5.
    hunter->Stun(1);
    // The second pass finds the effect of the first one switched off and has to switch it on
    // again, so there is still a single child.
    ASSERT_EQ(head->ChildCount(), 1);
    EXPECT_TRUE(head->Child(0)->object->IsActive());
    match.Run(1.1);
    EXPECT_FALSE(head->Child(0)->object->IsActive() || hunter->IsBusy());
  }
}

TEST(UnitFate, ThePlayersMiniGamesAreReportedWhenHisUnitGoes) {
  UnitMatch match;
  match.Teach(0, AbilityId::alert);
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  // Two of these three games succeed, which gives the count of 3 and the 2 successes in the first
  // report.
  for (const bool success : {true, false, true})
    ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameInteraction, {success});
  ExtensionsBase::Reaction(StaticType::UI, Message::MiniGameAlert);
  // Answers the alert game that was just announced, which makes the single success of the second
  // report.
  match.Unit(0)->OnAlertInteract(nullptr);
  // Leaving for the hangar is what makes the unit go, and the totals are expected after that.
  // Other events may be recorded too, so the check asks only that these two are among them.
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {"exit"});
  match.Run(3);
  EXPECT_THAT(analytics->Take(), testing::IsSupersetOf({"minigame_mitchell count=3 successes=2",
                                                        "minigame_irons count=1 successes=1"}));
}

}  // namespace

}  // namespace Morvik
