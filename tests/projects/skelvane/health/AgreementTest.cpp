/*
 * Runs three whole clients side by side, joined by a relay that delays their events, and checks
 * that they come to the same picture of a hunt. Each client holds a copy of every unit, door and
 * lever but acts only for the unit of its own seat; the others learn of it through events. The
 * fixture moves units in all copies at once and plays random actions, then lets everything settle
 * and compares the copies as text. Ending a match in the middle of everything must leave no
 * objects or listeners behind. The last test feeds a single copy malformed events and expects one
 * log line each and no change.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "core/debug/DebugSubjectSettings.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/MapType.h"
#include "data/stats/SettingName.h"
#include "data/stats/SettingsContainer.h"
#include "engine/content/Resources.h"
#include "engine/scene/Instantiate.h"
#include "online/connector/NetEvent.h"
#include "projects/samples/objectives/TimedWork.h"
#include "projects/skelvane/alerts/AlertsContainer.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "projects/skelvane/map/doors/DoorInitializer.h"
#include "tests/projects/skelvane/health/Fighter.h"
#include "tests/support/Census.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/Relay.h"
#include "tests/support/RunLength.h"
#include "world/flow/GameManager.h"

namespace Morvik {

namespace {

using engine::Vector3;

constexpr int32_t seatCount = 3, hunterSeat = 0;  // the others are survivors
constexpr int32_t objectCount = 12;               // so many doors, and as many levers

// Doors, levers and starting places form three rows 20 apart, with 10 between neighbours, so a
// unit at its start touches no door or lever and one at work reaches a single object.
Vector3 DoorSpot(int32_t n) { return {10.f * n, 0, 0}; }
Vector3 LeverSpot(int32_t n) { return {10.f * n, 0, 20}; }
Vector3 StartSpot(int32_t seat) { return {10.f * seat, 0, -20}; }
// Standing one step before a spot therefore puts the spot right in front of a unit.
const Vector3 oneStep = {1.2f, 0, 0};  // all units look this way

// One client's copy of a hunt, made of the game's own units, doors and levers. It runs the unit of its seat.
class HuntCopy {
 public:
  HuntCopy(Relay& relay, int32_t seat) : client(relay.Add(Setup(seat))), ownSeat(seat) {
    // The relay appends the connector of the client just added, so this has to be read before
    // another copy joins.
    connector = relay.connectors.back();
    // The handler keeps a pointer to this copy, which must therefore stay at its address. Between
    // matches there is no game, and word of a new unit is ignored.
    connector->received.Add(connector, [this](NetEvent netEvent, const Params& data) {
      if (netEvent == NetEvent::PlayerExit && game_) Seat(data.Get<int32_t>(), data.Get<int32_t>(1));
    });
    client.Run(6);  // until the services have settled
  }

  // The units have the views 1 to 3. The second door and lever last twice as long as the first, and so on.
  void Begin(float doorStrength, float leverSeconds) {
    // Events name objects by id and units by view, so each copy has to build the match with the
    // same ids, views and places.
    engine::SceneObject* services = engine::SceneObject::Create("Match");
    game_ = services->Add<GameManager>();
    services->Add<AlertsContainer>();
    for (int32_t seat = 0; seat < seatCount; seat++) Seat(seat, seat + 1);
    for (int32_t i = 0; i < objectCount; i++) {
      doors[i] = Place("Props/Door", DoorSpot(i))->Get<DoorInitializer>();
      doors[i]->id = "door" + std::to_string(i);
      levers[i] = Place("Objectives/Lever", LeverSpot(i))->Get<InteractiveSimpleBehaviour>();
      levers[i]->id = "lever" + std::to_string(i);
      // Levers with odd numbers can be used once, those with even numbers again and again.
      levers[i]->singleUse = i % 2;
      levers[i]->object->Get<Samples::TimedWork>()->seconds = leverSeconds * (i + 1);
    }
    // The doors get a moment to set themselves up before their strength is replaced.
    client.Run(0.1);
    for (int32_t i = 0; i < objectCount; i++) {
      const float strength = doorStrength * (i + 1);
      doors[i]
          ->object->GetBelow<SettingsContainer>()
          ->GetSetting(SettingName::HP)
          ->Set(0, strength, strength);
    }
  }
  void End() {
    engine::Scenes::Destroy(game_->object);
    // The empty scene takes units, doors and levers with it, and the short run lets their removal
    // take effect before the hangar is announced. Events may still arrive afterwards and find no
    // match.
    client.scenes.Load("nothing");
    client.Run(0.1);
    ExtensionsBase::Reaction(StaticType::UI, Message::LevelLoaded, {MapType::Hangar});
  }

  // Its unit vanishes and another comes. Word of that reaches the others after all that it has sent.
  void ChangeUnit(int32_t view) {
    connector->SendNetEventToOthers(NetEvent::PlayerExit, {ownSeat, view});
    Seat(ownSeat, view);
  }
  // The hunter's trap has caught its unit.
  void Trap(float damage) {
    // The client of the victim reports the hit, with the hunter's view as its source. What is sent
    // to the others doesn't come back, so the same event is also received here by hand.
    const Params hit{units[hunterSeat]->ViewID(), units[ownSeat]->ViewID(), damage, false};
    connector->SendNetEventToOthers(NetEvent::Hit, hit);
    connector->Receive(NetEvent::Hit, hit);
  }

  // "door3 broken", "door4 at 27.5", "lever0 completed", "lever1 in use": all that isn't as it was.
  std::vector<std::string> Objects() const {
    std::vector<std::string> lines;
    for (DoorInitializer* door : doors) {
      auto* hp = door->object->GetBelow<SimpleHPSystem>();
      // The two checks are independent: a broken door that isn't at full health gives two lines.
      if (!door->doors[0]->object->IsActive()) lines.push_back(door->id + " broken");
      if (!hp->IsAtFullHealth()) lines.push_back(door->id + " at " + engine::ToText(hp->CurrentHP()));
    }
    for (InteractiveSimpleBehaviour* lever : levers) {
      if (lever->Completed()) lines.push_back(lever->id + " completed");
      if (lever->ActorsCount() > 0 || lever->IsBeingUsed(nullptr)) lines.push_back(lever->id + " in use");
    }
    return lines;
  }

  // Owned by the relay, which has to outlive this copy.
  TestClient& client;
  const int32_t ownSeat;
  RelayConnector* connector;
  std::array<Ref<Fighter>, seatCount> units;
  std::array<Ref<DoorInitializer>, objectCount> doors;
  std::array<Ref<InteractiveSimpleBehaviour>, objectCount> levers;

 private:
  // Each seat has its own seed, so that copies can't agree merely because they roll the same
  // numbers. The services stay in their scene while matches come and go, and the models are empty
  // because nothing is drawn for anyone.
  static TestSetup Setup(int32_t seat) {
    return {.project = "skelvane",
            .files = {{"Scenes/services.json", R"({"objects": {"Services": {"template": "System/Services",
                          "children": {"Hunt": {"HPSystemContainer": {}, "InteractiveDispatcher": {}}}}}})"},
                      {"Scenes/nothing.json", R"({"objects": {}})"},
                      {"Models/Units/Hunter.json", "{}"},  // nobody looks
                      {"Models/Units/Survivor.json", "{}"}},
            .scene = "services",
            .seed = static_cast<uint64_t>(seat)};
  }
  static engine::SceneObject* Place(const std::string& path, const Vector3& position, float yaw = 0) {
    return engine::Instantiate(engine::Resources::Load<engine::SceneObject>(path), position,
                               engine::Quaternion::Euler(0, yaw, 0));
  }

  // Puts a new unit on a seat and removes the former one. In each copy one seat is its own: that
  // unit is controlled and becomes the game's current one, and the others are only mirrored.
  void Seat(int32_t seat, int32_t view) {
    if (units[seat]) engine::Scenes::Destroy(units[seat]->object);
    const bool hunts = seat == hunterSeat, isOwn = seat == ownSeat;
    Fighter* unit = units[seat] = Fighter::Control(
        Place(hunts ? "Units/Hunter" : "Units/Survivor", StartSpot(seat), 90), view, hunts, isOwn);
    unit->values = {{SettingName::Strength, 50}, {SettingName::Fortitude, 280}};
    // Without this a survivor who falls would be out for the rest of the match, and long matches
    // would run dry.
    unit->hp->SetCanAutoRespawn(true);
    unit->actor->SetIsMine(isOwn);
    // At one half, alerts sometimes sound and sometimes don't, so both paths are taken.
    for (SimpleAlert* alert : unit->object->GetAllBelow<SimpleAlert>()) alert->probability->current = 0.5f;
    if (isOwn) game_->AssignCurrent(unit);
  }

  Ref<GameManager> game_;
};

class HuntCopies : public testing::Test {
 protected:
  // The delay is set after all clients have joined, so joining isn't held up. From then on each
  // event takes between 0 and 0.3 seconds.
  HuntCopies() {
    for (int32_t seat = 0; seat < seatCount; seat++) copies.emplace_back(relay, seat);
    relay.delay = [this] { return random.Float(0, 0.3f); };
  }
  template <class Act>
  void On(int32_t seat, Act act) {
    // Engine calls go to the client that is current, so each act has to run within the scope of
    // its copy.
    engine::Client::Scope scope(copies[seat].client);
    act(copies[seat]);
  }
  template <class Act>
  void OnAll(Act act) {
    for (int32_t seat = 0; seat < seatCount; seat++) On(seat, act);
  }
  // Positions are set in every copy directly and don't travel as events, so the copies can differ
  // only in what the events tell them.
  void Move(int32_t seat, const Vector3& place) {
    OnAll([&](HuntCopy& copy) { copy.units[seat]->transform->SetPosition(place); });
  }
  // Only the client of the seat starts the use; the others have to hear of it.
  void Work(int32_t seat, int32_t lever) {
    Move(seat, LeverSpot(lever) - oneStep);
    On(seat, [&](HuntCopy& copy) { copy.units[seat]->actor->StartUse(copy.levers[lever], nullptr); });
  }

  // Out of 100 draws about 25 send the hunter to a door, 10 to a survivor, 45 a survivor to a
  // lever, 10 spring a trap and 10 replace a unit. The hunter needs no order to strike: he swings
  // at what stands before him.
  void ActAtRandom() {
    const int32_t survivor = random.Int(1, seatCount), object = random.Int(0, objectCount);
    const int32_t draw = random.Int(0, 100);
    if (draw < 25) {
      Move(hunterSeat, DoorSpot(object) - oneStep);
    } else if (draw < 35) {
      Move(hunterSeat, copies[survivor].units[survivor]->transform->Position() - oneStep);
    } else if (draw < 80) {
      Work(survivor, object);
    } else if (draw < 90) {
      On(survivor, [&](HuntCopy& copy) { copy.Trap(40); });
    } else {
      // Views count up from the three given at the start, so the first replacement has view 4 and
      // no two units of a match share one.
      On(random.Int(0, seatCount), [&](HuntCopy& copy) { copy.ChangeUnit(++lastView); });
    }
  }
  // Until the last swing has ended and all events have come.
  void Rest() {
    // 0.4 seconds exceed the longest delay of 0.3, so what was sent has arrived before the units
    // walk off. The longer run after that covers a swing begun at the last moment and its events.
    relay.Run(0.4);
    for (int32_t seat = 0; seat < seatCount; seat++) Move(seat, StartSpot(seat));
    relay.Run(1.4);
  }
  // A swing, a use and a fall are under way, a start and an alert wait for their objects, and events travel.
  void BeginEverything() {
    Move(hunterSeat, DoorSpot(0) - oneStep);
    Work(1, 0);
    On(2, [](HuntCopy& copy) {
      // 100 is a unit's full health, so this is a fall and not just a wound.
      copy.Trap(100);
      // No object has the id "late", so each receiver keeps waiting for one to appear, and the
      // wait is still on when the match ends.
      copy.connector->SendNetEvent(NetEvent::InteractiveAction, {0, copy.units[2]->ViewID(), "late"});
      copy.connector->SendNetEvent(NetEvent::Alert, {"late"});
    });
    relay.Run(0.4);
    // Nothing runs after this, so the word of it is still on its way when the copies end their
    // match.
    Work(1, 1);
  }
  int64_t CountSent(std::string_view start) {
    int64_t count = 0;
    for (const HuntCopy& copy : copies)
      count +=
          std::ranges::count_if(copy.connector->sent, [&](auto& line) { return line.starts_with(start); });
    return count;
  }

  // A fixed seed makes each run repeat the same choices and delays.
  engine::Random random{7};
  // Declared before the copies and thus destroyed after them, since they refer to its clients.
  Relay relay;
  // A deque doesn't move its elements when it grows at the end; a vector would, and the handlers
  // point to the copies.
  std::deque<HuntCopy> copies;
  int32_t lastView = seatCount;
};

TEST_F(HuntCopies, ATrapWoundsItsVictimNotWhomTheHunterStruckLast) {
  OnAll([](HuntCopy& copy) { copy.Begin(100, 1); });
  Move(1, StartSpot(hunterSeat) + oneStep);
  relay.Run(0.3);
  // The hunter has had time to swing at survivor 1. Pausing him now keeps that survivor's health
  // fixed, so a later change could only come from the trap.
  On(hunterSeat, [](HuntCopy& copy) { copy.units[hunterSeat]->blows->SetIsPaused(true); });
  relay.Run(1);
  const float struck = copies[hunterSeat].units[1]->hp->CurrentHP();
  // If the blow had missed, there would be no last victim to confuse with the trap's, and the rest
  // would prove nothing.
  ASSERT_LT(struck, 100);
  On(2, [](HuntCopy& copy) { copy.Trap(30); });
  relay.Run(0.4);
  // 100 - 30 = 70 for the one in the trap, and the one struck before keeps the same health in all
  // three copies.
  OnAll([&](HuntCopy& copy) {
    EXPECT_EQ(copy.units[1]->hp->CurrentHP(), struck);
    EXPECT_EQ(copy.units[2]->hp->CurrentHP(), 70);
  });
}

// In full, twelve matches of five minutes.
TEST_F(HuntCopies, AgreeOnWhatIsBrokenAndCompletedAndLeaveNothingOfAMatch) {
  const int32_t matches = engine::RunLength(3, 12), seconds = engine::RunLength(40, 300);
  constexpr int32_t any = engine::ExpectedError::anyNumber;
  // With delays, events may reach units that are gone or work that is finished, as often as chance
  // has it. The wait for "late" is exact: one in each copy per match, so nine in a run of three
  // matches.
  engine::ExpectedError overtaken("Can't receive", any), tooLate("CompleteInteractReceived", any),
      waiting("Interactive Start Coroutine late", matches * seatCount);
  std::array<engine::Census, seatCount> before;
  // Taken before the first match, once for each client, as the state to which every match must
  // return.
  OnAll([&](HuntCopy& copy) { before[copy.ownSeat] = engine::Census::Take(); });

  for (int32_t match = 0; match < matches; match++) {
    // So that about half of them last to the end.
    OnAll([&](HuntCopy& copy) { copy.Begin(seconds / 2.5f, seconds / 60.f); });
    // Acts follow each other after 0.02 to 0.7 seconds, so some come before the events of the last
    // one have arrived and others after.
    for (const double end = relay.now + seconds; relay.now < end; relay.Run(random.Float(0.02f, 0.7f)))
      ActAtRandom();
    Rest();

    const std::vector<std::string> objects = copies[0].Objects();
    OnAll([&](HuntCopy& copy) { EXPECT_EQ(copy.Objects(), objects) << "match " << match; });
    const auto count = [&](std::string_view state) {
      return std::ranges::count_if(objects, [&](const std::string& line) { return line.ends_with(state); });
    };
    EXPECT_EQ(count("in use"), 0);
    // Some, but not all: if nothing or everything were broken or completed, the copies would agree
    // without having to.
    for (const char* state : {"broken", "completed"})
      EXPECT_THAT(count(state), testing::AllOf(testing::Gt(0), testing::Lt(objectCount))) << state;

    BeginEverything();
    OnAll([](HuntCopy& copy) { copy.End(); });
    // Longer than the longest delay, so the last events reach clients whose match is already gone,
    // and what they might leave behind is counted.
    relay.Run(0.5);
    OnAll([&](HuntCopy& copy) {
      engine::Census& expected = before[copy.ownSeat];
      engine::Census now = engine::Census::Take();
      now.records -=
          std::ranges::count(copy.client.records.Names(), "Morvik::HistoryLog");  // the console's lines
      // The first match has loaded the templates.
      if (match == 0) std::tie(expected.records, expected.listeners) = std::tie(now.records, now.listeners);
      // Records and listeners are taken over from the first match, so growth in them shows from
      // the second one on; the other counts must match from the start.
      EXPECT_EQ(now, expected) << "match " << match;
    });
  }
  // Guards the test itself: had chance left out one of these kinds of event, agreement would say
  // nothing about it.
  for (const char* event : {"Hit", "Respawn", "DestroyObject", "InteractiveAction 2", "PlayerExit"})
    EXPECT_GE(CountSent(event), matches) << event;
}

TEST(HuntEvents, ThoseThatMakeNoSenseCostOneLineEachAndChangeNothing) {
  Relay relay;
  HuntCopy copy(relay, 2);
  // Lever 0 takes 1,000 seconds, far longer than all the cases together, so the survivor working
  // at it stays in use throughout.
  copy.Begin(100, 1000);
  // The hunter has last swung at a door, the first survivor works in armour, and the second lies.
  copy.connector->Receive(NetEvent::Attack, {1, 0, "door0"});
  copy.connector->Receive(NetEvent::InteractiveAction, {0, 2, "lever0"});
  copy.units[1]->hp->SetImmuneToHit(1);
  // The fallen unit must stay down, or its return would change the state between two cases.
  copy.units[2]->hp->SetCanAutoRespawn(false);
  copy.Trap(100);
  copy.connector->isMaster = false;  // else it would tell of noises meanwhile
  relay.Run(1);
  // Gathers everything that an event could change, along with all that has been sent, so an answer
  // to a senseless event shows as well. The clock of lever 1 is included because the mini-game
  // cases aim at it.
  const auto state = [&] {
    std::vector<std::string> lines = copy.Objects();
    for (Fighter* unit : copy.units) {
      lines.push_back(engine::Text::Format("{0} {1} {2} {3}", unit->hp->CurrentHP(), unit->hp->ImmuneToHit(),
                                           unit->hp->IsDead(), unit->blows->InProcess()));
    }
    lines.push_back(engine::ToText(copy.levers[1]->object->Get<Samples::TimedWork>()->CurrentTime()));
    lines.insert(lines.end(), copy.connector->sent.begin(), copy.connector->sent.end());
    return lines;
  };
  const std::vector<std::string> before = state();
  // With their channels switched off, some of the expected lines would not be written.
  for (DebugSubjectSettings& channel : DebugTools::Instance()->owners) channel.enabled = true;

  constexpr float nan = std::numeric_limits<float>::quiet_NaN(),
                  endless = std::numeric_limits<float>::infinity();
  const char* const dropped = "Can't receive";
  using enum NetEvent;
  // Each row is an event, its data and a part of the line it must cause. The units have the views
  // 1 to 3, so 7 and 9 belong to nobody. Other rows leave values out, give them the wrong type,
  // name unknown objects, or pass numbers that aren't finite.
  const struct {
    NetEvent netEvent;
    Params data;
    const char* line;
  } cases[] = {
      {Attack, {}, dropped},
      {Attack, {9, 2, ""}, dropped},
      {Attack, {1, 9, ""}, dropped},
      {Attack, {1, 0, "attic"}, "HpSystem: attic was not found!"},
      {Attack, {1, 0, 7}, dropped},
      {Hit, {}, dropped},
      {Hit, {1, 9, 30.f, false}, dropped},
      {Hit, {9, 0, 30.f, false}, dropped},
      {Hit, {1, 30.f, false}, dropped},
      {Hit, {1, 2, "30", false}, dropped},
      {Hit, {1, 2, nan, false}, "is ignored"},
      {Hit, {1, 0, endless, true}, "is ignored"},
      {DestroyObject, {9, "door0"}, dropped},
      {DestroyObject, {"door0"}, dropped},
      {DestroyObject, {1, "attic"}, "HpSystem: attic was not found!"},
      {DestroyObject, {1, 0}, "HpSystem:  was not found!"},
      {Respawn, {9, true}, dropped},
      {Respawn, {3}, dropped},
      {Respawn, {"3", true}, dropped},
      {InteractiveAction, {}, dropped},
      {InteractiveAction, {7, 2, "lever1"}, dropped},
      {InteractiveAction, {0, 9, "lever1"}, dropped},
      {InteractiveAction, {0, 2, "attic"}, "Interactive Start Coroutine attic"},
      {InteractiveAction, {0, 2, 1.f}, "Interactive Start Coroutine"},
      {InteractiveAction, {1, 9, "lever0"}, dropped},
      {InteractiveAction, {1, "2", "lever0"}, dropped},
      {InteractiveAction, {2, "attic"}, "can't find interactive with id attic"},
      {InteractiveAction, {2}, "can't find interactive with id"},
      {MiniGame, {1, 2, "attic", 0.5f}, "Interactive NULL! attic"},
      {MiniGame, {1, 2, "lever1", "half"}, dropped},
      {MiniGame, {1, 2, "lever1", nan}, "is ignored"},
      {Alert, {"attic"}, "There is no alert 'attic'"},
      {Alert, {2.0f, true}, "There is no alert ''"},
  };
  for (const auto& [netEvent, data, line] : cases) {
    SCOPED_TRACE(engine::ToText(netEvent) + ExtensionMethods::ToStringDebug(data));
    // A new recorder for each case, so that it holds the lines of that case alone.
    const engine::LogRecorder log;
    copy.connector->Receive(netEvent, data);
    // Leaves time for effects that come later than the event itself.
    relay.Run(0.24);
    // One matcher in the list means exactly one line: silence fails just as a second message does.
    EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::HasSubstr(line)));
    EXPECT_EQ(state(), before);
  }
}

}  // namespace

}  // namespace Morvik
