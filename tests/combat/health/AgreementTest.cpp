/*
 * Plays one match on three clients at once and checks that their copies agree on health and broken
 * doors although messages arrive late. Each MatchCopy runs its own unit and replays the others'
 * events in Receive, while the Relay carries them with a random delay. HuntCopies moves units on
 * all copies together, so that differences can come only from the events. The tests let the relay
 * run on after the last action before they compare.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/doors/DoorInitializer.h"
#include "combat/health/IDamageProcessor.h"
#include "combat/health/IHPSystemDispatcher.h"
#include "combat/health/SimpleHPSystem.h"
#include "core/services/BehaviourBase.h"
#include "data/stats/SettingName.h"
#include "data/stats/SettingsContainer.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Client.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "online/connector/NetEvent.h"
#include "tests/combat/health/Fighter.h"
#include "tests/support/Relay.h"
#include "tests/support/RunLength.h"
#include "tests/support/TestClient.h"

namespace Morvik {

namespace {

constexpr int32_t doorCount = 24;

// One client's copy of a match: the hunter (view 1), two survivors and a row of doors. It runs the unit of
// its own number, and applies what the others send.
class MatchCopy {
 public:
  MatchCopy(Relay& relay, int32_t own)
      : client(relay.Add({.project = "skelvane", .seed = static_cast<uint64_t>(own)})) {
    client.Run(1);
    // Counted before units and doors exist, as the measure for what may still run when they are
    // gone.
    routinesBefore = client.routines.Count();
    connector = relay.connectors.back();
    connector->received.Add(connector,
                            [this](NetEvent netEvent, const Params& data) { Receive(netEvent, data); });
    for (int32_t view = 1; view <= 3; view++)
      units[view] = Fighter::Make(client, view, view == 1, Spot(-view), view == own);
    // Doors stand at 0, 10, 20 and so on; the units begin at -10, -20 and -30, away from them.
    for (int32_t i = 0; i < doorCount; i++) {
      engine::SceneObject* door = client.Make(R"({"DoorInitializer": {}, "children": {"Leaf": {}}})");
      door->transform->SetPosition(Spot(i));
      door->Get<DoorInitializer>()->id = "door" + std::to_string(i);
      doors.emplace_back(door);
    }
    client.Run(0.1);
  }

  static engine::Vector3 Spot(int32_t n) { return {10.f * n, 50, 0}; }

  // As the hunter's trap does it.
  void Wound(int32_t view, float damage) {
    // The test calls this from outside a client's frame, so the copy's own client must be made
    // current first.
    engine::Client::Scope scope(client);
    const Params hit{1, view, damage, false};
    connector->SendNetEventToOthers(NetEvent::Hit, hit);
    // The event goes to the others only, so the sender applies it here itself, at once and without
    // delay.
    Receive(NetEvent::Hit, hit);
  }
  std::vector<std::string> BrokenDoors() {
    std::vector<std::string> ids;
    for (engine::SceneObject* door : doors) {
      // A door counts as broken when its leaf is hidden.
      if (!door->transform->Find("Leaf")->object->IsActive()) ids.push_back(door->Get<DoorInitializer>()->id);
    }
    return ids;
  }

  TestClient& client;
  RelayConnector* connector;
  size_t routinesBefore;
  std::map<int32_t, Ref<Fighter>> units;
  std::vector<Ref<engine::SceneObject>> doors;

 private:
  void Receive(NetEvent netEvent, const Params& data) {
    // Get looks values up by type: the first whole number is the sender's view, the second the
    // victim's, and the first text a door's id.
    Fighter* sender = units[data.Get<int32_t>()];
    // The unit may have been destroyed while its event was still on the way.
    if (!sender) return;
    IHPSystemDispatcher* registry = BehaviourBase::HPSystemDispatcher();
    Fighter* victim = units[data.Get<int32_t>(1)];
    IDamageProcessor* target = victim ? victim->hp.Get() : nullptr;
    const std::string door = data.Get<std::string>();
    if (netEvent == NetEvent::Attack)
      sender->blows->AttackReceive(door.empty() ? target : registry->GetProcessor(door));
    // A door has no view: it is the target of the last swing.
    if (netEvent == NetEvent::Hit && (target || data.Get<int32_t>(1) == 0))
      sender->blows->DamageReceive(target, data.Get<float>(), data.Get<bool>());
    if (netEvent == NetEvent::DestroyObject) registry->DestroyReceive(sender->blows, door);
    if (netEvent == NetEvent::Respawn) sender->hp->RespawnLocal(data.Get<bool>());
  }
};

class HuntCopies : public testing::Test {
 protected:
  HuntCopies() {
    for (int32_t own = 1; own <= 3; own++) copies.emplace_back(relay, own);
    // Up to 0.3 seconds for a message, so the tests' later waits of 0.5 and 2 seconds outlast it.
    relay.delay = [this] { return random.Float(0, 0.3f); };
  }
  template <class Act>
  void OnAll(Act act) {
    for (MatchCopy& copy : copies) {
      engine::Client::Scope scope(copy.client);
      act(copy);
    }
  }
  void Move(int32_t view, const engine::Vector3& place) {
    OnAll([&](MatchCopy& copy) {
      if (copy.units[view]) copy.units[view]->transform->SetPosition(place);
    });
  }

  // A fixed seed repeats the same match each time.
  engine::Random random{7};
  Relay relay;
  // A deque, because each copy has given its own address to its connector, and growing must not
  // move it.
  std::deque<MatchCopy> copies;
};

TEST_F(HuntCopies, ATrapWoundsItsVictimNotWhomTheHunterStruckLast) {
  // Survivor 2 stands beside the hunter for a moment and leaves again before the trap hits
  // survivor 3.
  Move(2, MatchCopy::Spot(-1) + engine::Vector3::Right());
  relay.Run(0.3);
  Move(2, MatchCopy::Spot(-2));
  relay.Run(1);
  // Copy 2 belongs to survivor 3: it applies the hit at once, the other two when it arrives.
  copies[2].Wound(3, 30);
  relay.Run(0.5);
  OnAll([](MatchCopy& copy) {
    EXPECT_EQ(copy.units[2]->hp->CurrentHP(), 100);
    EXPECT_EQ(copy.units[3]->hp->CurrentHP(), 70);
  });
}

TEST_F(HuntCopies, AllNameTheSameDoorsBrokenAndNothingRunsOnAfterTheMatch) {
  const int32_t seconds = engine::RunLength(40, 3600);
  OnAll([&](MatchCopy& copy) {
    copy.units[1]->values[SettingName::Strength] = 50;
    // So that in a long run too some still stand at its end.
    for (engine::SceneObject* door : copy.doors)
      door->GetBelow<SettingsContainer>()->GetSetting(SettingName::HP)->Set(0, seconds * 2.f, seconds * 2.f);
  });
  for (int32_t second = 0; second < seconds; second++) {
    const engine::Vector3 place = MatchCopy::Spot(random.Int(0, doorCount)) + engine::Vector3::Right();
    Move(1, place);
    // The upper bound is excluded: Int(2, 4) picks survivor 2 or 3, and Int(0, 3) one of the three
    // copies.
    if (random.Int(0, 3) == 0) Move(random.Int(2, 4), place);
    if (random.Int(0, 5) == 0) copies[random.Int(0, 3)].Wound(random.Int(2, 4), 40);
    relay.Run(0.3);
    // Destroyed in the middle of a second, when events that name this unit may still be
    // travelling. Later ones find no victim and, as their view isn't 0, aren't taken for hits on a
    // door.
    if (second == seconds / 2) OnAll([](MatchCopy& copy) { engine::Scenes::Destroy(copy.units[3]->object); });
    relay.Run(0.7);
  }
  // Takes the hunter away from the doors, so that no new blow falls on them while the last
  // messages arrive.
  Move(1, MatchCopy::Spot(-1));
  relay.Run(2);

  const std::vector<std::string> broken = copies[0].BrokenDoors();
  // If no door or each door were broken, equal lists would prove little.
  EXPECT_THAT(broken.size(), testing::AllOf(testing::Gt(0u), testing::Lt(size_t{doorCount})));
  OnAll([&](MatchCopy& copy) {
    EXPECT_EQ(copy.BrokenDoors(), broken);
    // Doors that still stand must have lost the same health too.
    for (int32_t i = 0; i < doorCount; i++)
      EXPECT_EQ(copy.doors[i]->GetBelow<SimpleHPSystem>()->CurrentHP(),
                copies[0].doors[i]->GetBelow<SimpleHPSystem>()->CurrentHP());
  });
  OnAll([](MatchCopy& copy) {
    // Unit 3 is gone since the middle of the match, so only 1 and 2 are left to destroy.
    for (engine::SceneObject* door : copy.doors) engine::Scenes::Destroy(door);
    for (const int32_t view : {1, 2}) engine::Scenes::Destroy(copy.units[view]->object);
  });
  relay.Run(1);
  // With units and doors gone, their routines must have ended as well, leaving no more than ran
  // before they were made.
  OnAll([](MatchCopy& copy) { EXPECT_LE(copy.client.routines.Count(), copy.routinesBefore); });
}

}  // namespace

}  // namespace Morvik
