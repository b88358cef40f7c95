/*
 * Plays short hunts between a hunter and a survivor and checks what they do to health, to doors,
 * to the events sent to other players and to the task counters. The fixture puts both units out of
 * each other's reach; a test then moves them, calls the damage or health parts directly, and
 * advances the client's clock. Recorders stand in for the connector and the task service, and
 * taking their lines empties them, so each check covers only what happened since the last one.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <algorithm>
#include <limits>
#include <utility>

#include "combat/health/IDamageProcessor.h"
#include "combat/health/IHPSystemDispatcher.h"
#include "combat/health/SimpleDamageReceiver.h"
#include "combat/interaction/IInteractive.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceType.h"
#include "data/stats/SettingName.h"
#include "economy/resources/DataResource.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Text.h"
#include "engine/scene/SceneObject.h"
#include "online/connector/NetEvent.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/doors/DoorInitializer.h"
#include "tests/projects/skelvane/health/Fighter.h"
#include "tests/projects/skelvane/health/Survivors.h"
#include "tests/support/Blanks.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"

namespace Morvik {

namespace {

using testing::ElementsAre;

// Turns each event into one line: its name, then every value after a space. A value with empty
// text therefore leaves a trailing space, as in "Attack 1 2 ".
class SentEvents : public BlankConnector {
 public:
  void SendNetEventToOthers(NetEvent netEvent, const Params& data) override {
    std::string line = Value(netEvent).ToText();
    for (const Value& value : data) line += " " + value.ToText();
    lines.push_back(line);
  }
  std::vector<std::string> Take() { return std::exchange(lines, {}); }

  std::vector<std::string> lines;
};

class HuntCombat : public testing::Test {
 protected:
  HuntCombat() {
    client.Run(1);
    sent = ServiceRecorder::Add<SentEvents>();
    tasks = ServiceRecorder::Add<TaskRecorder>();
    // The attack sphere has radius 1.5 and the hit sphere 0.3, so they touch within 1.8. The
    // survivor starts at 9, well outside.
    hunter = Fighter::Make(client, 1, 1, {0, 50, 0});
    survivor = Fighter::Make(client, 2, 0, {9, 50, 0});
    hunter->values[SettingName::Strength] = 100;
    client.Run(0.1);
  }

  // Lets the survivor walk into the hunter's zone, until the swing has begun.
  void Approach() {
    // A distance of 1 is inside the 1.8 at which the spheres touch. The pause afterwards keeps a
    // second swing from starting, while the one under way still runs to its impact. It lasts until
    // a test lifts it, which must happen before another attack can begin.
    survivor->transform->SetPosition({1, 50, 0});
    client.Run(0.1);
    hunter->blows->SetIsPaused(true);
  }
  // Gives the door its id before the clock moves on. The call itself uses up 0.05 s, which tests
  // that measure time have to subtract.
  SimpleHPSystem* Door(const std::string& id, const engine::Vector3& position) {
    engine::SceneObject* door = client.Make(R"({"DoorInitializer": {}, "children": {"Leaf": {}}})");
    door->transform->SetPosition(position);
    door->Get<DoorInitializer>()->id = id;
    client.Run(0.05);
    return door->GetBelow<SimpleHPSystem>();
  }
  // A broken door keeps its objects but has its leaf switched off, so the leaf tells whether it
  // stands.
  static bool Stands(SimpleHPSystem* door) {
    return door->transform->Root()->Find("Leaf")->object->IsActive();
  }

  TestClient client{{.project = "skelvane", .content = "skelvane-yard"}};
  SentEvents* sent;
  TaskRecorder* tasks;
  Ref<Fighter> hunter, survivor;
};

TEST_F(HuntCombat, ArmourSwallowsAHitThenItFallsOnceAndRises) {
  SimpleHPSystem* hp = survivor->hp;
  survivor->values[SettingName::Fortitude] = 70;
  hp->SetImmuneToHit(1);
  std::vector<std::string> heard;
  hp->onImmuneHitCallback.Add(hp, [&] { heard.emplace_back("swallowed"); });
  hp->onDeathCallback.Add(hp, [&] { heard.emplace_back("down"); });
  hp->onChangeHPCallback.Add(hp, [&](Clamper* now) { heard.push_back(engine::ToText(now->current)); });
  hp->onRespawnCallback.Add(hp, [&](bool automatic) { heard.push_back("up " + engine::ToText(automatic)); });

  int32_t changes = 0;
  hp->onAnyChangeHPCallback.Add(hp, [&](Clamper*) { changes++; });
  // Neither hurts nor uses up the single immunity: had it done so, the following 150 would have
  // felled the survivor instead of being swallowed.
  hp->ProcessDamage(nullptr, std::numeric_limits<float>::quiet_NaN(), false);
  hp->ProcessDamage(nullptr, 150, false);
  EXPECT_EQ(hp->CurrentHP(), 100);
  EXPECT_EQ(hp->ImmuneToHit(), 0);
  EXPECT_EQ(changes, 0);
  hp->ProcessDamage(nullptr, 150, false);
  // Strikes a unit that is already down, which must not report a second death.
  hp->ProcessDamage(nullptr, 150, false);
  EXPECT_EQ(hp->CurrentHP(), 0);
  client.Run(4.9);
  EXPECT_THAT(heard, ElementsAre("swallowed", "down"));
  EXPECT_THAT(sent->Take(), ElementsAre());

  // Crosses the fifth second after the fall: at 4.9 s the survivor is still down, at 5.1 s he is
  // up with 10 HP. The health change is heard before the respawn.
  client.Run(0.2);
  EXPECT_THAT(heard, ElementsAre("swallowed", "down", "10", "up True"));
  EXPECT_THAT(sent->Take(), ElementsAre("Respawn 2 True"));
}

// The first imprisonment takes 0.1 of the 100 life, leaving 90; the second takes 35, leaving 55.
// The leak then needs about 22 s for those 55, roughly 2.5 a second.
TEST_F(HuntCombat, LifeDrainsInTheCageUntilTheFinalDeath) {
  SimpleHPSystem* hp = survivor->hp;
  const Ref<Clamper> life = survivor->Stat(SettingName::Life);
  survivor->values[SettingName::Vitality] = 100;
  hp->SetIsMine(true);
  hp->ProcessDamage(nullptr, 100, false);
  hp->ChangeLifeOnImprisoned(0.1f);
  EXPECT_FLOAT_EQ(life->current, 90);
  hp->ChangeLifeOnImprisoned(0.1f);
  EXPECT_FLOAT_EQ(life->current, 55);

  // Without this the survivor would get up by himself after about five seconds, long before the
  // leak has emptied his life.
  hp->SetCanAutoRespawn(false);
  hp->SetLifeLeak(true);
  client.Run(21.9);
  EXPECT_FALSE(hp->IsDeadComplete());
  client.Run(0.3);
  EXPECT_TRUE(hp->IsDeadComplete());
  EXPECT_THAT(tasks->Take(), ElementsAre("tasks.dieFirst 1"));
}

TEST_F(HuntCombat, NobodyDiesFirstAfterAnotherSurvivor) {
  auto* game = ServiceRecorder::Add<Survivors>();
  auto* other = New<SurvivorsPlayer>();
  Fighter* mate = Fighter::Make(client, 3, 0, {20, 50, 0});
  mate->player = other;
  game->units = {survivor.Get(), mate};
  survivor->hp->SetIsMine(true);
  // Only the other player's state differs between the rounds: while he is imprisoned the death
  // counts as the first, once he is dead it does not. Take empties the record in between.
  for (const auto& [state, counts] : {std::pair{PlayerState::Imprisoned, 1u}, {PlayerState::Dead, 0u}}) {
    other->state = state;
    survivor->hp->DeathComplete(nullptr);
    EXPECT_EQ(tasks->Take().size(), counts);
  }
}

TEST_F(HuntCombat, AVitalSurvivorLosesTheShareThatHisAbilityNames) {
  auto* vitality = New<ReferenceAbility>();
  vitality->Settings()->Set(SettingName::Life, New<Clamper>(0.05f));
  survivor->abilities["ability.survivor.vitality"] = vitality;
  // The first loss is 0.1 of 100, leaving 90. The second is 15, which is 0.1 plus the ability's
  // 0.05, leaving 75.
  for (const float left : {90, 75}) {
    survivor->hp->ChangeLifeOnImprisoned(0.1f);
    EXPECT_FLOAT_EQ(survivor->Stat(SettingName::Life)->current, left);
  }
}

TEST_F(HuntCombat, ABlowTakesStrengthAndADrawFromTheRange) {
  hunter->blows->SetIsMine(true);
  Approach();
  // Has to be scripted before the impact, which makes the draw. The blow then costs 72.5, and 100
  // - 72.5 leaves 27.5.
  client.random.Script({0.5});
  hunter->blows->DoDamage();
  // Lets the swing run out after the explicit impact; the single Hit line shows that the end of
  // the swing does not strike a second time.
  client.Run(1);
  EXPECT_EQ(survivor->hp->CurrentHP(), 27.5f);
  EXPECT_THAT(sent->Take(), ElementsAre("Attack 1 2 ", "Hit 1 2 72.5 False"));
  EXPECT_THAT(tasks->Take(), ElementsAre("tasks.wound 1"));
}

TEST_F(HuntCombat, WhoIsOutOfReachAtTheImpactIsMissed) {
  int32_t misses = 0;
  hunter->blows->onMiss.Add(hunter.Get(), [&](IDamageProcessor*) { misses++; });
  Approach();
  EXPECT_FALSE(survivor->hp->CanAutoRespawn());
  // Leaves the zone in mid-swing, since 3.1 is more than 1.8. The attack was already announced, so
  // its event remains, but no Hit follows.
  survivor->transform->SetPosition({3.1f, 50, 0});
  client.Run(1);
  EXPECT_EQ(misses, 1);
  EXPECT_TRUE(survivor->hp->CanAutoRespawn());
  EXPECT_THAT(sent->Take(), ElementsAre("Attack 1 2 "));
}

TEST_F(HuntCombat, TheFallenCanGetUpOnceTheAttackerBesideThemHasGone) {
  survivor->hp->ProcessDamage(nullptr, 150, false);
  Approach();
  // Guards the last check, which would prove nothing if the survivor had been free to rise all
  // along.
  ASSERT_FALSE(survivor->hp->CanAutoRespawn());
  engine::Scenes::Destroy(hunter->object);
  client.Run(0.1);
  EXPECT_TRUE(survivor->hp->CanAutoRespawn());
}

TEST_F(HuntCombat, WhoGetsUpBesideTheHunterIsStruckAgain) {
  survivor->hp->ProcessDamage(nullptr, 150, false);
  // Moves him by hand because Approach would pause the hunter. He lies in the zone for 0.5 s
  // without being attacked, and is attacked after rising although he never left and entered again.
  survivor->transform->SetPosition({1, 50, 0});
  client.Run(0.5);
  EXPECT_THAT(sent->Take(), ElementsAre());
  survivor->hp->RespawnLocal(false);
  client.Run(0.1);
  EXPECT_THAT(sent->Take(), ElementsAre("Attack 1 2 "));
}

TEST_F(HuntCombat, WhoStandsBehindAWallShieldsNobodyElse) {
  // The wall spans z from -0.1 to 0.1, so it blocks the line to the survivor at x = 1 but not the
  // one to the second unit at z = 1.
  client.Make(R"({"Transform": {"position": [0.5, 51, 0]}, "BoxCollider": {"size": [0.1, 2, 0.2]}})");
  Approach();
  hunter->blows->SetIsPaused(false);
  EXPECT_FALSE(hunter->blows->InProcess());
  Fighter::Make(client, 3, 0, {0, 50, 1});
  client.Run(0.1);
  EXPECT_THAT(sent->Take(), ElementsAre("Attack 1 3 "));
}

TEST_F(HuntCombat, AWallStopsTheAttackAndAClubTheDamage) {
  engine::SceneObject* wall =
      client.Make(R"({"Transform": {"position": [0.5, 51, 0]}, "BoxCollider": {"size": [0.1, 2, 2]}})");
  survivor->abilities["items.club"] = New<ReferenceAbility>();
  Approach();
  EXPECT_THAT(sent->Take(), ElementsAre());
  wall->SetActive(false);
  // The first Approach left the hunter paused, so even with the wall gone no swing would start
  // without this.
  hunter->blows->SetIsPaused(false);
  Approach();
  client.Run(1);
  EXPECT_THAT(survivor->acts, ElementsAre("items.club"));
  EXPECT_THAT(sent->Take(), ElementsAre("Attack 1 2 "));
  EXPECT_FALSE(hunter->blows->BlankStrike());
}

TEST_F(HuntCombat, AParryEndsWithTheSwingAlsoWhenItsTargetHasGone) {
  survivor->abilities["items.club"] = New<ReferenceAbility>();
  Approach();
  // Makes sure that the parry is in force before its target disappears; otherwise the final check
  // would hold trivially.
  ASSERT_TRUE(hunter->blows->BlankStrike());
  engine::Scenes::Destroy(survivor->object);
  client.Run(1);
  EXPECT_FALSE(hunter->blows->BlankStrike());
}

TEST_F(HuntCombat, AHeavyBlowOnTheFrailPlaysTheFatality) {
  survivor->SetIsFrail(true);
  // Raises the health so that the blow of 160 leaves 140: the fatality is played although the
  // victim survives.
  survivor->Stat(SettingName::HP)->Set(0, 300, 300);
  Approach();
  client.Run(1);
  EXPECT_EQ(survivor->hp->CurrentHP(), 140);
  EXPECT_THAT(hunter->acts, ElementsAre("fatality"));
}

TEST_F(HuntCombat, AReplayedHitWoundsWhomItNames) {
  Fighter* other = Fighter::Make(client, 3, 0, {20, 50, 0});
  hunter->blows->SetIsLocal(false);
  // No attack has been received yet, so a hit without a target wounds nobody.
  hunter->blows->DamageReceive(nullptr, 30, false);
  hunter->blows->AttackReceive(survivor->hp);
  // The named target wins over the one of the running attack. The later hit names nobody and falls
  // back to the survivor, 100 - 20 = 80.
  hunter->blows->DamageReceive(other->hp, 30, false);
  EXPECT_EQ(other->hp->CurrentHP(), 70);
  EXPECT_EQ(survivor->hp->CurrentHP(), 100);
  hunter->blows->DamageReceive(nullptr, 20, false);
  EXPECT_EQ(survivor->hp->CurrentHP(), 80);
}

TEST_F(HuntCombat, AWoodCutterBreaksADoorInOneBlowAndTellsTheOthers) {
  hunter->abilities["ability.maniac.woodCutter"] = New<ReferenceAbility>();
  // Stands within the hunter's reach while the survivor stays at 9, so the door is the one target.
  // In the events it shows as unit 0 followed by its id.
  SimpleHPSystem* door = Door("cellar", {1, 50, 0});
  client.Run(2);
  EXPECT_FALSE(Stands(door));
  EXPECT_THAT(sent->Take(), ElementsAre("Attack 1 0 cellar", "Hit 1 0 560 False", "DestroyObject 1 cellar"));
  EXPECT_THAT(hunter->acts, ElementsAre("ability.maniac.woodCutter"));
}

TEST_F(HuntCombat, ADoorWaitsForTheAttackersWordButFallsAtOnceWithoutOne) {
  SimpleHPSystem* struck = Door("struck", {20, 50, 0});
  SimpleHPSystem* blasted = Door("blasted", {30, 50, 0});
  hunter->blows->SetIsLocal(false);
  // The hunter is not local here, so his damage leaves the door standing until DestroyReceive
  // names it. Damage without an attacker has nobody to wait for.
  struck->ProcessDamage(hunter->blows, 999, false);
  blasted->ProcessDamage(nullptr, 999, false);
  EXPECT_TRUE(Stands(struck));
  EXPECT_FALSE(Stands(blasted));

  engine::ExpectedError unknown("HpSystem: attic was not found!");
  BehaviourBase::HPSystemDispatcher()->DestroyReceive(hunter->blows, "attic");
  BehaviourBase::HPSystemDispatcher()->DestroyReceive(hunter->blows, "struck");
  EXPECT_FALSE(Stands(struck));
  EXPECT_THAT(sent->Take(), ElementsAre());
}

TEST_F(HuntCombat, TwoDoorsCountOnlyWithinThreeSecondsOfThisRun) {
  hunter->blows->SetIsMine(true);
  // Stores a time that no door of this run has set; the first door below must not count because of
  // it.
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.tasks.2doors5secondsTimer")
      ->Set(500);
  const auto countsAfter = [&](double seconds) {
    SimpleHPSystem* door = Door("door", {20, 50, 0});
    // Takes off the 0.05 s that Door has already spent, so that each door breaks exactly the given
    // time after the one before.
    client.Run(seconds - 0.05);
    door->ProcessDamage(hunter->blows, 999, false);
    return std::ranges::count(tasks->Take(), "tasks.2doors5seconds 1");
  };
  EXPECT_EQ(countsAfter(0.1), 0);
  EXPECT_EQ(countsAfter(2.9), 1);
  EXPECT_EQ(countsAfter(3.1), 0);
}

TEST_F(HuntCombat, TheUnitsAndDoorsOfTheYardFitTogether) {
  engine::SceneObject* doors =
      client.Make(R"({"template": "Maps/Parts/Doors", "Transform": {"position": [0, 20, 0]}})");
  engine::SceneObject* door = doors->transform->Find("WestDoor")->object;
  engine::SceneObject* attacker = client.Make(
      R"({"template": "Units/Hunter", "Transform": {"position": [-9.2, 20, 3.5], "rotation": [0, 90, 0]}})");
  auto* victim = client.Make(R"({"template": "Units/Survivor", "Transform": {"position": [-9.2, 20, -9]}})")
                     ->GetBelow<SimpleHPSystem>();
  auto* blows = attacker->GetBelow<SimpleDamage>();
  blows->SetTeam(1);
  blows->SetIsLocal(true);
  blows->Init();
  // These units come from templates and have no Fighter to end their swings, so the loop stops the
  // attack every 0.1 s and gives the hunter up to twelve tries at the door.
  for (int32_t swing = 0; swing < 12; swing++) {
    client.Run(0.1);
    blows->StopAttack();
  }
  EXPECT_FALSE(door->transform->Find("Leaf")->object->IsActive());

  victim->transform->Root()->SetPosition({-8, 20, 3.5f});
  client.Run(0.1);
  attacker->GetBelow<SimpleDamageReceiver>()->DoDamage();
  // The blow takes between 10 and 15 of the 100 HP.
  EXPECT_THAT(victim->CurrentHP(), testing::AllOf(testing::Ge(85), testing::Le(90)));
}

TEST_F(HuntCombat, ASurvivorFindsADoorOfTheYardFromFartherOnceItsZoneIsWidened) {
  engine::SceneObject* doors =
      client.Make(R"({"template": "Maps/Parts/Doors", "Transform": {"position": [0, 20, 0]},
      "DoorAdjuster": {"doorsToAdjust": ["WestDoor"], "deltaScale": [3, 0, 0]}})");
  auto* actor = client.Make(R"({"template": "Units/Survivor", "Transform": {"position": [-11, 20, 3.5]}})")
                    ->GetBelow<InteractiveActor>();
  actor->SetIsMine(true);
  client.Make(
      R"({"template": "Units/Survivor", "Transform": {"position": [-9.5, 20, 3.5]}})");  // hides nothing
  // The door is not found after 0.9 s but is after 1.2 s, so the wait has to span the moment
  // between them at which the actor's surroundings are looked over.
  client.Run(0.9);
  EXPECT_EQ(actor->Near(), nullptr);
  client.Run(0.3);
  EXPECT_EQ(actor->Near(), doors->transform->Find("WestDoor")->object->GetBelow<IInteractive>());
}

}  // namespace

}  // namespace Morvik
