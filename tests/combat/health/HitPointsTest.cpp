/*
 * Shoots at a unit built from JSON and checks what its hit points do under the processor it starts
 * with and under three others set by the tests. A shot goes the way of the game: the collider is
 * looked up in the shared container, and what is found there processes the weapon's settings.
 * Results are read from the hit points, from recorded messages and from the net events the network
 * recorder wrote down. The fixture calls Init and runs the client briefly before the first shot.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <limits>

#include "combat/health/ColliderType.h"
#include "combat/health/HitPointsContainer.h"
#include "combat/health/HitPointsSystem.h"
#include "combat/health/ICollidersContainer.h"
#include "combat/health/IMaster.h"
#include "combat/health/LocalHPSystemProcessor.h"
#include "combat/health/MyHPSystemProcessor.h"
#include "combat/health/RemoteHPSystemProcessor.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/content/Layers.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Text.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Transform.h"
#include "online/connector/NetEvent.h"
#include "online/sync/SingleNetPlayer.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TestClient.h"
#include "world/rules/INetEventsDispatcher.h"

namespace Morvik {

namespace {

using engine::Vector3;
using testing::ElementsAre;

// Keeps only the receivers and the name of an event, not its parameters, so the tests compare who
// is told and in what order.
class NetEventsRecorder : public ServiceRecorder, public virtual INetEventsDispatcher {
 public:
  // The return type is qualified because the method of the same name hides the type inside the
  // class.
  Morvik::StaticType StaticType() override { return StaticType::NetEventsDispatcher; }
  void RaiseEvent(NetEvent netEvent, const Params&) override { Record("others " + Value(netEvent).ToText()); }
  void RaiseEventAll(NetEvent netEvent, const Params&) override { Record("all " + Value(netEvent).ToText()); }
};

// Writes down whom it is asked to hurt.
class Arbiter : public ServiceRecorder, public virtual IMaster {
 public:
  // Handed out for whatever owner ID is asked, so a test decides here whose shot it is.
  Ref<INetPlayer> shooter;
  bool teamDamage = false;

  Morvik::StaticType StaticType() override { return StaticType::Master; }
  int32_t Team() override { return -1; }
  void SetTeam(int32_t) override {}
  INetPlayer* GetPlayerByOwnerID(int32_t) override { return shooter; }
  bool TeamDamage() override { return teamDamage; }
  void Damage(int32_t performer, int32_t target, float damage, ColliderType part) override {
    Record(engine::Text::Format("{0} hurts {1}: {2}, {3}", performer, target, damage, part));
  }
  void RemoveHPSystem(IHitPointsSystem*) override {}
};

class ShooterHitPoints : public testing::Test {
 protected:
  ShooterHitPoints() {
    hp->Init();
    client.Run(0.1);
  }

  // Minimum, current and maximum are all the damage, so it reads the same from each. The shooter
  // is 7, which comes back in the messages. The part must have a registered collider, as the
  // lookup is used unchecked.
  void Shoot(const std::string& part, float damage, int32_t team = 1) {
    auto* weapon = New<Settings>();
    weapon->Set(SettingName::Damage, New<Clamper>(damage, damage, damage));
    auto* collider = unit->transform->Find(part)->object->Get<engine::Collider>();
    BehaviourBase::CollidersContainer()->GetCollider(collider)->Process(7, collider, weapon, {}, team);
  }
  // Read from a child, so a change of layer has to reach below the root to be seen.
  std::string Layer() const { return engine::Layers::Name(unit->transform->Find("Foot")->object->Layer()); }

  // Declared before the client, so it is in place while the scene is made and goes only after the
  // client is gone.
  engine::ExpectedError noSpawns{"Spawns team", engine::ExpectedError::anyNumber};
  TestClient client{{.files = {{"layers.json", R"({"class": "LayerTable", "layers": [{"name": "Default"},
      {"name": "ParallelWorld"}, {"name": "LocalPlayer"}, {"name": "Parallel"}, {"name": "Unit_Ally"}]})"}}}};
  // Both services come before the unit in the order of declaration, so they exist when its
  // components are made.
  NetEventsRecorder* network = ServiceRecorder::Add<NetEventsRecorder>();
  HitPointsContainer* registry = ServiceRecorder::Add<HitPointsContainer>();
  Ref<engine::SceneObject> unit = client.Make(R"({
    "Transform": {"position": [4, 0, 2]},
    "SettingsContainer": {"settings": {"list": [{"settingName": "HP", "value": [0, 200, 200]}]}},
    "SingleNetPlayer": {}, "HitPointsSystem": {}, "Detonator": {"parts": ["Helmet"]},
    "children": {
      "Head": {"BoxCollider": {}}, "Foot": {"BoxCollider": {}}, "Knob": {"SphereCollider": {}},
      "Helmet": {"Transform": {"position": [0, 2, 0]}, "BoxCollider": {"enabled": false}}
    }})");
  HitPointsSystem* hp = unit->Get<HitPointsSystem>();
};

TEST_F(ShooterHitPoints, WholeDamageIsWeighedByTheNameOfTheCollider) {
  MessageRecorder ui(StaticType::UI);
  Shoot("Head", 12.7f);
  Shoot("Foot", 12.7f, 0);
  // 12.7 is cut to 12 before it is weighed: the head takes 12 * 10 = 120 and leaves 80, the foot
  // takes 12 / 2 = 6 and leaves 74. Weighing first would take 127 from the head.
  EXPECT_THAT(ui.Texts(), ElementsAre("ParameterChanged HP, 80, 200", "ParameterChanged HP, 74, 200"));
  EXPECT_THAT(network->Take(), ElementsAre("others Attack", "others Attack"));
}

TEST_F(ShooterHitPoints, DiesOnceAndReturnsWhereItFellWithoutASpawnPoint) {
  MessageRecorder heard(hp);
  Shoot("Knob", 200);
  EXPECT_EQ(Layer(), "ParallelWorld");
  engine::ExpectedError refused("Hit Points MINIMUM!");
  // A dead unit refuses further damage, and the list of messages below shows that it does not die
  // again.
  EXPECT_FALSE(hp->DamageReceive(7, 1, 5));
  // The return is due 7 seconds after the death: it has not come at 6.9 and is there at 7.1.
  client.Run(6.9);
  EXPECT_THAT(heard.Texts(), ElementsAre("Destroy 0, -1, 7, True, HPSystem"));

  client.Run(0.2);
  EXPECT_EQ(heard.Count(Message::Respawn), 1);
  EXPECT_EQ(hp->HitPoints()->current, 200);
  EXPECT_EQ(Layer(), "LocalPlayer");
  engine::ExpectNear(unit->transform->Position(), {4, 0, 2});
  EXPECT_THAT(network->Take(), ElementsAre("others Attack", "all PlayerDead", "others Respawn"));
}

TEST_F(ShooterHitPoints, AppliesSoundEventsOfOtherClientsOnly) {
  // One line is expected for each of the six events below, the ignored ones included.
  engine::ExpectedError told(" receive!", 6), unknown("Hp system '5' is not found");
  const auto receive = [&](const Params& event) { network->Event(Message::NetMessageReceive, event); };
  // Of the three attacks only the last counts: the first names a system that does not exist and
  // the second has no real number as its damage. 200 - 30 leaves 170.
  receive({NetEvent::Attack, 5, 30.f, 7, 1});
  receive({NetEvent::Attack, -1, std::numeric_limits<float>::quiet_NaN(), 7, 1});
  receive({NetEvent::Attack, -1, 30.f, 7, 1});
  // Text where a position belongs must leave the unit as it is.
  receive({NetEvent::Respawn, -1, "nowhere"});
  EXPECT_EQ(hp->HitPoints()->current, 170);
  receive({NetEvent::PlayerDead, -1, 7});
  receive({NetEvent::Respawn, -1, Vector3{1, 0, 1}, engine::Quaternion::Identity()});
  EXPECT_EQ(hp->HitPoints()->current, 200);
  engine::ExpectNear(unit->transform->Position(), {1, 0, 1});
  // Applying a received event raises none, or clients would answer each other's events.
  EXPECT_THAT(network->Take(), ElementsAre());
}

TEST_F(ShooterHitPoints, TheLocalRuleSparesTeamMatesAndTheDeadAndTakesNoMoreThanThereIs) {
  hp->SetProcessor(New<LocalHPSystemProcessor>());
  MessageRecorder heard(hp);
  Shoot("Head", 30, 0);
  Shoot("Head", 30);
  Shoot("Head", 30);
  // The shot of the unit's own team 0 is spared. The next would take more than there is, so 200 is
  // told, and the third finds the unit dead.
  EXPECT_THAT(heard.Texts(), ElementsAre("Hit None, 200", "Destroy 0, -1, 7, False, HPSystem"));
}

TEST_F(ShooterHitPoints, WithoutANetworkAHitTakesAFixedDamageWhereverItLands) {
  hp->SetProcessor(New<MyHPSystemProcessor>());
  MessageRecorder heard(hp);
  Shoot("Head", 30, 0);
  Shoot("Head", 12.7f);
  Shoot("Foot", 12.7f);
  // Head and foot both lose 12 here, without the weights of the networked rule, and 200 - 24
  // leaves 176. The shot of team 0 takes nothing.
  EXPECT_THAT(heard.Texts(), ElementsAre("Hit None, 12", "Hit None, 12"));
  EXPECT_EQ(hp->HitPoints()->current, 176);
}

TEST_F(ShooterHitPoints, AnArbiterIsToldOfOwnHitsAndTakesTheHitPointsItself) {
  hp->SetProcessor(New<RemoteHPSystemProcessor>());
  auto* arbiter = ServiceRecorder::Add<Arbiter>();
  auto* own = client.Make(R"({"SingleNetPlayer": {}})")->Get<SingleNetPlayer>();
  arbiter->shooter = own;
  {
    // Shooter and target still have the same team and the arbiter allows no team damage, so this
    // shot is refused with an error.
    const engine::ExpectedError friendly("nwPlayer.TeamID == hpSystem.Team!");
    Shoot("Head", 30);
  }
  unit->Get<SingleNetPlayer>()->SetTeamID(1);
  MessageRecorder ui(StaticType::UI);
  Shoot("Knob", 1000);
  own->SetTeamID(2);  // somebody else's now, whose own client tells of it
  Shoot("Knob", 30);
  // Only the middle shot is reported, with its 1000 cut to the 200 the unit has. The unit's own
  // hit points stay full, because taking them is left to the arbiter.
  EXPECT_THAT(arbiter->Take(), ElementsAre("7 hurts -1: 200, Head"));
  EXPECT_THAT(ui.Texts(), ElementsAre("BattleAchieveRequest iHit, 200"));
  EXPECT_EQ(hp->HitPoints()->current, 200);
}

TEST_F(ShooterHitPoints, PartsFlyOffAtTheDeathComeBackAndEndWithTheUnit) {
  // Held from the start, since the helmet cannot be found below the unit once it has flown off,
  // and to see later that it is destroyed.
  const Ref<engine::Transform> helmet = unit->transform->Find("Helmet");
  Shoot("Head", 100);
  client.Run(0.3);
  EXPECT_FALSE(helmet->IsBelow(unit->transform));
  // {4, 2, 2} is the unit's place plus the helmet's offset of 2 upwards.
  EXPECT_GT(helmet->Position().DistanceTo({4, 2, 2}), 0.5f);

  client.Run(7);
  engine::ExpectNear(helmet->Position(), {4, 2, 2}, 0.001f);
  // Back on the unit the helmet is as it was authored: no body, and its collider disabled.
  EXPECT_FALSE(helmet->object->Get<engine::Body>());
  EXPECT_FALSE(helmet->object->Get<engine::Collider>()->IsEnabled());

  Shoot("Head", 100);
  // Destroying the unit after a second death must take the helmet along, although it may not be
  // its child at that moment.
  engine::Scenes::Destroy(unit);
  client.Run(0.1);
  EXPECT_FALSE(helmet);
}

}  // namespace

}  // namespace Morvik
