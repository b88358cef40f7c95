#include "combat/health/CollidersProcessor.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "media/effects/ObjectControllerType.h"
#include "projects/skelvane/abilities/effects/ObjectsContainer.h"
#include "projects/skelvane/alerts/AlertHeart.h"
#include "projects/skelvane/map/illusions/CageIllusion.h"
#include "projects/skelvane/map/traps/TrapController.h"
#include "tests/projects/skelvane/map/MapMatch.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// Writes down what traps do to it.
class TrapVictim : public UnitControllerBase {
 public:
  // Holds the calls in the order they came, so the tests can check order and repetition as well as
  // presence.
  std::vector<std::string> log;

  void TrapEffect(TrapLogicType type, bool on, ISettingsContainer*) override {
    log.push_back(engine::ToText(type) + (on ? " on" : " off"));
  }
  void TrapEffectOwner(TrapLogicType type, bool) override {
    log.push_back(engine::ToText(type) + " counted");
  }
  void ChangeAbilityPenaltyPercent(float delta) override {
    log.push_back("penalty " + engine::ToText(delta));
  }
  // With no state reported, the trap's treatment of this unit can't depend on one.
  bool PlayerHasState(PlayerState) override { return false; }
  // Hands over the log and empties it, so the next check sees just what has happened since.
  std::vector<std::string> Take() { return std::exchange(log, {}); }
};

TEST(Traps, AUnitCountsOnceAndIsReleasedByItsLastColliderOrTheTrapsEnd) {
  TestClient client;
  auto* trap = client
                   .Make(R"({"TrapController": {"logicTypes": ["Slow", "MGStack"]}, "CollidersProcessor": {},
    "SettingsContainer": {}})")
                   ->Get<TrapController>();
  // The two colliders sit on separate children below the unit, so the trap has to trace both back
  // to the same unit.
  const auto makeUnit = [&] {
    return client.Make(R"({"children": {"Part": [{"SphereCollider": {}}, {"SphereCollider": {}}]}})")
        ->Add<TrapVictim>();
  };
  TrapVictim *victim = makeUnit(), *owner = makeUnit();
  trap->SetOwner(owner);
  trap->AddLogicType(TrapLogicType::CharactersPenalty);
  trap->SetSetting(SettingName::Penalty, New<Clamper>(25.f));
  client.Run(0.1);
  auto* relay = trap->object->Get<CollidersProcessor>();
  const auto part = [](TrapVictim* unit, size_t index) {
    return unit->object->GetAllBelow<engine::Collider>()[index];
  };

  // Both colliders enter and one leaves, so the unit is still inside. One "on" per effect is
  // expected, since units are counted and not colliders. The penalty setting of 25 arrives as
  // 0.25, and MGStack is reported to the owner instead of the victim.
  relay->onTriggerEnterCallback(part(victim, 0));
  relay->onTriggerEnterCallback(part(victim, 1));
  relay->onTriggerExitCallback(part(victim, 0));
  EXPECT_THAT(victim->Take(), ElementsAre("Slow on", "CharactersPenalty on", "penalty 0.25"));
  EXPECT_THAT(owner->Take(), ElementsAre("MGStack counted"));
  relay->onTriggerExitCallback(part(victim, 1));
  EXPECT_THAT(victim->Take(), ElementsAre("Slow off", "CharactersPenalty off"));

  // The owner steps into his own trap as well. The last check of this test makes sure that it
  // didn't slow him.
  relay->onTriggerEnterCallback(part(owner, 0));
  relay->onTriggerEnterCallback(part(victim, 0));
  victim->Take();
  trap->DestoyrIn(5);
  client.Run(2.6);
  // 2.6 of the 5 seconds have passed. From here on, leaving no longer releases the victim; the
  // effects end with the trap's object.
  relay->onTriggerExitCallback(part(victim, 0));
  EXPECT_THAT(victim->Take(), testing::IsEmpty());
  // Destroys the object at once, so the "off" entries must be there without another step of the
  // simulation.
  engine::Scenes::DestroyNow(trap->object);
  EXPECT_THAT(victim->Take(), ElementsAre("Slow off", "CharactersPenalty off"));
  EXPECT_THAT(owner->Take(), testing::Not(testing::Contains(testing::StartsWith("Slow"))));
}

TEST(Traps, AnObjectExpiresAfterItsTime) {
  TestClient client;
  auto* object = client.Make(R"({"ObjectController": {}})")->Get<ObjectController>();
  bool expired = false;
  // Compares the argument too: the handler must be given the very object that has expired.
  object->OnExpire.Add(object, [&](ObjectController* which) { expired = which == object; });
  object->SetTime(1);
  client.Run(0.9);
  EXPECT_FALSE(expired);
  client.Run(0.2);
  EXPECT_TRUE(expired);
}

TEST(Traps, TheirDamageGoesThroughArmourOnceOnEveryClient) {
  MapMatch match({.characters = {"units.garik", "units.mona"}, .delay = 0.1});
  match.Place("trap", R"({"template": "Prefabs/Effects/Trap"})");
  // The owner and the immunity are set on both clients, each of which has its own copy of the trap
  // and the units.
  match.OnAll([&](int32_t) {
    match.Get<TrapController>("trap")->SetOwner(match.Unit(0));
    match.HitPoints(1)->SetImmuneToHit(1);
  });
  match.Move(1, {0, 0, 0});
  match.Run(1);
  match.OnAll([&](int32_t) {
    // Both clients see the unit in the trap. If each of them dealt the damage, the health would
    // fall below 70. The immunity still stands at 1, so the trap got past it without using it up.
    EXPECT_EQ(match.HitPoints(1)->CurrentHP(), 70);
    EXPECT_EQ(match.HitPoints(1)->ImmuneToHit(), 1);
  });
}

TEST(Heartbeat, QuickensWithTheHuntersNearnessAsTheSurvivorPerceivesIt) {
  MapMatch match;
  constexpr int32_t hunter = 4;
  auto* heart = match.Unit(hunter)->object->Get<AlertHeart>();
  std::vector<double> beats;
  heart->onAlert.Add(heart, [&](bool) { beats.push_back(match.Client(0).clock.NowExact()); });
  // The shortest and the longest pause between beats, once the new distance has taken effect.
  const auto pauses = [&] {
    match.Run(4.5);
    beats.clear();
    match.Run(6);
    std::vector<double> gaps;
    for (size_t i = 1; i < beats.size(); i++) gaps.push_back(beats[i] - beats[i - 1]);
    // Fewer than two beats leave no pause, and the minimum of an empty range is undefined, so the
    // empty list is returned as it is. Silence therefore shows as an empty result.
    return gaps.empty() ? gaps : std::vector{std::ranges::min(gaps), std::ranges::max(gaps)};
  };
  const auto about = [](double seconds) { return testing::DoubleNear(seconds, 0.05); };
  const auto tell = [&](Message message, const std::string& ability) { heart->Reaction(message, {ability}); };

  match.Move(0, {0, 0, -22});
  match.Move(hunter, {0, 0, 8});
  // The units are 22 + 8 = 30 apart. The two values are the short pause and the long one in the
  // heart's rhythm.
  EXPECT_THAT(pauses(), ElementsAre(about(0.2), about(1.5)));
  tell(Message::AbilityBegin, "settings.concentration");
  tell(Message::ResetDistanceError, "");
  // At the same distance concentration stretches both pauses by about two thirds, from 0.2 to 0.33
  // and from 1.5 to 2.5.
  EXPECT_THAT(pauses(), ElementsAre(about(0.33), about(2.5)));
  match.Move(hunter, {0, 0, 20});
  // At 20 + 22 = 42 the hunter is too far away for the heart to be heard.
  EXPECT_THAT(pauses(), testing::IsEmpty());

  tell(Message::AbilityEnd, "settings.concentration");
  tell(Message::AbilityBegin, "settings.teleport");
  match.Run(9);
  EXPECT_TRUE(heart->distance->Peaked());
  match.Run(2.1);
  // After a teleport the distance stays at its peak for at least 9 seconds. By 11.1 seconds it
  // shows the true 42 again.
  EXPECT_NEAR(heart->distance->current, 42, 0.1);

  tell(Message::AbilityBegin, "settings.concentration");
  tell(Message::EndGame, "");
  match.Run(1.1);
  EXPECT_TRUE(heart->distance->Peaked());
}

TEST(Illusions, AFakeDissolvesAndNoOtherClientHearsOfIt) {
  MapMatch match({.characters = {"units.mona", "units.irons"}});
  match.Give(1, "ability.survivor.miniGame.interaction");
  engine::SceneObject* fake = match.Client(1).Make(R"({"template": "Illusions/Generator"})");
  match.Run(0.1);
  auto* interactive = fake->Get<InteractiveSimpleBehaviour>();
  auto* work = fake->Get<InteractiveSimpleProcessorTimer>();
  // Calls the unit directly instead of going through the match by id. The variable is captured by
  // reference, so once it points to the next fake, the same lambda uses that one.
  const auto use = [&] { match.Unit(1)->Actor()->StartUse(interactive, New<Clamper>(1.f)); };
  use();
  use();  // a tap; an event about an unknown object would be an error on the other client
  match.Run(4.9);
  engine::MeshRenderer* looks = fake->GetBelow<engine::MeshRenderer>();
  EXPECT_FALSE(looks->SharedMaterial());
  work->ForceTimer(0.99f);
  match.Run(1);
  // Near its end the fake gets a material whose _Clip grows. After one second it is partly
  // dissolved, and 0.6 seconds later the object is switched off and its user released.
  EXPECT_THAT(looks->SharedMaterial()->GetFloat("_Clip"), testing::AllOf(testing::Gt(0.3), testing::Lt(1.1)));
  match.Run(0.6);
  EXPECT_FALSE(fake->IsActive());
  EXPECT_FALSE(match.Unit(1)->Actor()->CurrentInteractive());

  // A long job gives itself away before its end, and lets its user go.
  fake = match.Client(1).Make(
      R"({"template": "Illusions/Box", "InteractiveProcessorIllusion": {"fullTime": 500}})");
  match.Run(0.1);
  interactive = fake->Get<InteractiveSimpleBehaviour>();
  use();
  // The job would last 500 seconds, so an end between 6 and 90 can't come from the timer running
  // out.
  EXPECT_THAT(match.TimeUntil([&] { return !fake->IsActive(); }, 90),
              testing::AllOf(testing::Gt(6), testing::Lt(90)));
  EXPECT_FALSE(match.Unit(1)->Actor()->CurrentInteractive());

  auto* kit = match.Client(1).Make(R"({"template": "Illusions/FirstAid"})")->Get<IInteractive>();
  // The fake kit follows the rule of the real one and is offered just to the injured, or it would
  // betray itself to a healthy unit.
  EXPECT_FALSE(kit->GetAvailable(match.Unit(1)->Actor()));
  match.Wound(1, 10);
  EXPECT_TRUE(kit->GetAvailable(match.Unit(1)->Actor()));
}

TEST(Illusions, AFakeCageSnapsShutOnThePlayerAndSometimesBehindHim) {
  MapMatch match;
  for (const bool autoClose : {false, true}) {
    auto* cage = match.Client(0).Make(R"({"template": "Illusions/Cage"})")->Get<CageIllusion>();
    // Fixes the random roll before the cage's first frame: 0 makes it shut behind a player who
    // leaves, 1 keeps it open until he steps inside.
    ExtensionMethods::Rnd().Script({autoClose ? 0. : 1.});
    match.Run(0.02);
    match.Move(1, {0, 0, 0});
    // The player stands near enough, at 2.5, for the cage to notice him, while the bot stands in
    // its middle. It must stay open.
    match.Move(0, {2.5f, 0, 0});
    match.Run(0.6);
    EXPECT_FALSE(cage->closed->IsActive()) << "a bot doesn't see it";
    match.Move(1, {9, 0, 9});
    match.Move(0, {6, 0, 0});
    match.Run(0.6);
    EXPECT_EQ(cage->closed->IsActive(), autoClose);
    if (!autoClose) {
      match.Move(0, {0, 0, 0});
      // The player steps right into the cage and it shuts within a tenth of a second, then opens
      // again by itself after about 3 to 7 seconds.
      EXPECT_LT(match.TimeUntil([&] { return cage->closed->IsActive(); }), 0.1);
      EXPECT_THAT(match.TimeUntil([&] { return cage->opened->IsActive(); }),
                  testing::AllOf(testing::Gt(2.9), testing::Lt(7.1)));
      // Takes the player well away, so that the next round's cage doesn't begin with him inside
      // it.
      match.Move(0, {20, 0, 0});
    }
    engine::Scenes::Destroy(cage->object);
  }
}

}  // namespace
}  // namespace Morvik
