/*
 * Plays barricades, doors and generators in a match of two clients and checks that both agree.
 * Helpers place the thing, the tests move, wound or equip units and let the clock run, and OnAll
 * and OnEach then look at the state on both clients. A client chosen with On stays current as long
 * as the returned object lives; outside of that the survivor's client is current, which decides
 * where a recorder listens and whose parts are read.
 */
#include "combat/interaction/InteractiveActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "data/statistics/IStatistics.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/ui/canvas/Image.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/map/cages/MoveToCage.h"
#include "projects/skelvane/map/doors/BaseRamSystem.h"
#include "projects/skelvane/map/doors/DoorSwitcherOnDoor.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "tests/projects/skelvane/map/MapMatch.h"

namespace Morvik {
namespace {

using testing::Contains;

// The hunter is player 0 and the master; the survivor of the second client is player 1.
const HuntMatchSetup hunterAndSurvivor = {.characters = {"units.garik", "units.mona"}};

// Gives the barricade the ids "build", "remove" and "break" that the tests use. Building and
// removing take half a second each.
void PlaceBarricade(MapMatch& match) {
  match.Place("barricade", R"({"template": "Things/Barricade", "children": {
    "Build": {"InteractiveSimpleBehaviour": {"id": "build"}, "InteractiveSimpleProcessorTimer": {"fullTime": 0.5}},
    "Remove": {"InteractiveSimpleBehaviour": {"id": "remove"}, "InteractiveSimpleProcessorTimer": {"fullTime": 0.5}},
    "Break": {"InteractiveSimpleBehaviour": {"id": "break"}},
    "Body": {"children": {"HitPoints": {"SimpleHPSystem": {"netId": "barricade"}}}}}})");
  // Each client registers its own copy of the hit points with its own dispatcher.
  match.OnAll([&](int32_t) {
    BehaviourBase::HPSystemDispatcher()->AddHPSystem(match.Get<SimpleHPSystem>("barricade"));
  });
}

// Answers for the current client only, so call it within OnAll or OnEach to compare both.
bool Stands(MapMatch& match) { return match.Part("barricade", "Built")->IsActive(); }

void PlaceDoor(MapMatch& match) {
  match.Place("door", R"({"template": "Props/Door", "DoorInitializer": {"id": "door"}})");
}

float LeafAngle(MapMatch& match) {
  return engine::Maths::DeltaAngle(0, match.Part("door", "Leaf")->transform->LocalEulerAngles().y);
}

// The hunter reaches the trigger at that speed, on his own client.
void Ram(MapMatch& match, const std::string& target, float speed) {
  const auto on = match.On(0);
  // The hunter isn't moved: his speed is written directly and the trigger is called with his ram's
  // collider, so the result depends on the number alone.
  match.Unit(0)->SettingsContainer()->GetSetting(SettingName::Speed)->current = speed;
  match.Get<BaseRamSystem>(target)->OnTriggerEnterReceive(
      match.Unit(0)->transform->FindBelow("Ram")->object->Get<engine::Collider>());
  match.Run(0.1);
}

TEST(Barricades, AWoodWorkersIsSturdyButFallsToTheRam) {
  MapMatch match(hunterAndSurvivor);
  match.Give(0, "ability.maniac.ram");
  match.Give(2, "ability.survivor.woodWorker");
  PlaceBarricade(match);
  // Nothing is built yet, so this ram, though fast enough, must not spoil the building that
  // follows.
  Ram(match, "barricade", 5);
  match.Use(1, "build");
  match.Use(2, "build");
  match.Run(0.5);
  // Only player 2 has the ability, but one such builder is enough for 500 hit points instead of
  // the usual 100.
  match.OnAll([&](int32_t) {
    EXPECT_TRUE(Stands(match));
    EXPECT_EQ(match.Get<SimpleHPSystem>("barricade")->CurrentHP(), 500);
  });

  // These two are made before On(0) and so listen on the survivor's client; the pair below listens
  // on the hunter's.
  MessageRecorder survivorsMessages(StaticType::UI);
  TaskRecorder* survivorsTasks = MapMatch::RecordTasks();
  const auto on = match.On(0);
  MessageRecorder messages(StaticType::UI);
  TaskRecorder* tasks = MapMatch::RecordTasks();
  // The limit is 4.5 and inclusive: 4.49 leaves the barricade standing.
  Ram(match, "barricade", 4.49f);
  EXPECT_TRUE(Stands(match));
  Ram(match, "barricade", 4.5f);
  EXPECT_TRUE(
      match.OnEach([&] { return !Stands(match) && !match.Timer("barricade", "Remove")->Available(); }));
  EXPECT_THAT(messages.Texts(), Contains("CameraAnimation DoorRam"));
  // The ram at 4.49 must not have counted, so the task comes exactly once, and only on the client
  // of the one who rammed.
  EXPECT_THAT(tasks->Take(), Contains("tasks.breakDoorWithYourFace 1").Times(1));
  EXPECT_EQ(survivorsMessages.Count(Message::CameraAnimation), 0);
  EXPECT_THAT(survivorsTasks->Take(), testing::IsEmpty());
}

TEST(Barricades, OneThatIsPulledDownIsGoneForGood) {
  MapMatch match(hunterAndSurvivor);
  match.Give(0, "ability.maniac.ram");
  PlaceBarricade(match);
  match.Use(1, "build");
  match.Run(0.7);
  EXPECT_EQ(match.Get<SimpleHPSystem>("barricade")->CurrentHP(), 100);
  match.Use(1, "remove");
  match.Run(0.7);
  // Gone for good means that it can't be built again either: no part is available and the ram no
  // longer reacts.
  match.OnAll([&](int32_t) {
    EXPECT_FALSE(Stands(match));
    EXPECT_FALSE(match.Get<BaseRamSystem>("barricade")->Active());
    for (IInteractive* each : match.Part("barricade")->GetAllBelow<IInteractive>(true))
      EXPECT_FALSE(each->GetAvailable());
  });
}

TEST(Doors, SwingOnceForTwoSurvivorsAndShutBehindTheLastEvenIfHeLeavesTheMatch) {
  MapMatch match(hunterAndSurvivor);
  PlaceDoor(match);
  auto* door = match.Get<DoorSwitcherOnDoor>("door");
  int32_t openings = 0;
  door->openDoor.Add(door, [&] { openings++; });

  match.Move(1, {2, 0, 0.6f});
  // Collects the different angles over 70 frames of 0.02 seconds. About 47 of them mean a swing of
  // 46 steps or 0.92 seconds; a leaf that jumped open would give only two.
  std::set<float> angles;
  for (int32_t frame = 0; frame < 70; frame++) {
    match.Run(0.02);
    angles.insert(LeafAngle(match));
  }
  EXPECT_NEAR(LeafAngle(match), -85.1, 0.1) << "away from him";
  EXPECT_NEAR(angles.size(), 47, 1);
  EXPECT_TRUE(match.Get<engine::NavigationObstacle>("door")->carving);
  // The second survivor comes from the other side and goes while the first still stands there, so
  // the door must neither open again nor change its side nor shut.
  match.Move(2, {-2, 0, 0.6f});
  match.Run(0.5);
  match.Move(2, {9, 0, 0});
  match.Run(0.5);
  EXPECT_EQ(openings, 1);
  EXPECT_NEAR(LeafAngle(match), -85.1, 0.1);

  // He quits while still standing at the door and never walks out, yet the door has to shut behind
  // him.
  match.Quit(1);
  match.Run(3);
  // His client has left with him, so the rest is read on the hunter's.
  const auto on = match.On(0);
  EXPECT_NEAR(LeafAngle(match), 0, 1);
  EXPECT_FALSE(match.Get<engine::NavigationObstacle>("door")->carving);
}

TEST(Doors, OpenForTheHunterOnlyWithATransponder) {
  MapMatch match(hunterAndSurvivor);
  PlaceDoor(match);
  match.Move(0, {-2, 0, 0}, 90);
  match.Run(1);
  EXPECT_TRUE(match.OnEach(
      [&] { return LeafAngle(match) == 0 && match.Get<SimpleHPSystem>("door")->IsAtFullHealth(); }));
  // He goes away first so that his next approach, now with the transponder, is a new one.
  match.Move(0, {-9, 0, 0});
  match.Run(0.5);
  match.Give(0, "items.transponder", {{SettingName::Auto, 1}});
  MessageRecorder survivorsMessages(StaticType::UI);
  match.Move(0, {-2, 0, 0}, 90);
  match.Run(1);
  // Coming from negative x he gets a positive angle, the mirror image of the survivor's -85.1.
  EXPECT_TRUE(match.OnEach([&] { return LeafAngle(match) > 70; }));
  EXPECT_EQ(survivorsMessages.Count(Message::Use), 0);
}

// One pass uses the door explicitly; in the other nobody calls Use, and the ability with Auto at 1
// has to do it.
TEST(Doors, TheHunterBreaksOneByUsingItOrByStandingThereWithAWoodCutter) {
  for (const bool automatic : {false, true}) {
    MapMatch match(hunterAndSurvivor);
    PlaceDoor(match);
    if (automatic) match.Give(0, "ability.maniac.woodCutter", {{SettingName::Auto, 1}});
    match.Move(0, {-1.2f, 0, 0}, 90);
    if (!automatic) match.Use(0, "door");
    match.RunUntil("it is broken",
                   [&] { return match.OnEach([&] { return !match.Part("door", "Leaf")->IsActive(); }); });
    match.Run(0.2);
    // He must let go of the broken door on both clients, or he would stay bound to it.
    EXPECT_TRUE(match.OnEach([&] { return !match.Unit(0)->Actor()->CurrentInteractive(); }));
  }
}

TEST(Doors, TheHunterWhoStandsBesideOneStepsBeforeItToBreakIt) {
  MapMatch match(hunterAndSurvivor);
  match.Place("wall", R"({"template": "Maps/Mansion/Parts/Doorway", "Transform": {"rotation": [0, 90, 0]}})");
  PlaceDoor(match);
  match.Move(0, {-0.6f, 0, 2.5f}, 180);
  match.Run(0.2);
  {
    // The use has to be accepted where he stands, 2.5 units along the wall and facing along it.
    // The block gives the client back before the clock runs.
    const auto on = match.On(0);
    ASSERT_TRUE(match.Unit(0)->StartUse(BehaviourBase::InteractiveDispatcher()->GetByID("door"), -1));
  }
  match.RunUntil("it is broken",
                 [&] { return match.OnEach([&] { return !match.Part("door", "Leaf")->IsActive(); }); });
}

// The generator is spawned from its prefab at the only point below, not placed directly; the short
// run comes before the tests look for its parts.
void PlaceGenerator(MapMatch& match) {
  match.Place(
      "generator",
      R"({"SpawnObjects": {"id": "one", "prefab": "Things/Generator", "questsCount": [1, 1, 1], "searchForSpawns": "."},
                               "children": {"Point": {"template": "Things/Points/Doorway"}}})");
  match.Run(0.2);
}

// On the current client.
ItemContextSkelvane* ButtonOf(IInteractive* thing) {
  const auto buttons = engine::Client::Current().scenes.All<ItemContextSkelvane>();
  // A button belongs to the thing that is its context; without such a button on this client the
  // result is null.
  const auto button = std::ranges::find(buttons, As<IContextObject>(thing), &ItemContextSkelvane::Context);
  return button == buttons.end() ? nullptr : *button;
}

TEST(Generators, LeaveTheHuntersMapOnceTheyRun) {
  MapMatch match(hunterAndSurvivor);
  PlaceGenerator(match);
  const auto isOnHisMap = [&] {
    const auto on = match.On(0);
    return match.Part("generator")->GetAllBelow<IInteractive>()[1]->ShowOnMap();
  };
  EXPECT_TRUE(isOnHisMap());
  // Forced on both clients alike, so that the survivor has only the last hundredth left to repair.
  match.OnAll([&](int32_t) { match.Timer("generator")->ForceTimer(0.99f); });
  match.Use(1, match.Part("generator")->GetAllBelow<IInteractive>()[0]->Id());
  match.Run(4);
  EXPECT_FALSE(isOnHisMap());
}

TEST(Generators, TheHunterWrecksAnUnfinishedRepair) {
  MapMatch match(hunterAndSurvivor);
  PlaceGenerator(match);
  // The first interactive is the survivors' repair, the second the hunter's wrecking; the other
  // test above relies on the same order.
  const auto parts = [&] { return match.Part("generator")->GetAllBelow<IInteractive>(); };
  const std::string repair = parts()[0]->Id(), wreck = parts()[1]->Id();
  EXPECT_FALSE(parts()[1]->GetAvailable());
  // Sets the progress on both clients, then lets player 1 really repair for half a second and
  // stop. The repair thus ends a little above the given value and is left unfinished, unless that
  // half second completes it.
  const auto repairTo = [&](float progress) {
    match.OnAll([&](int32_t) { match.Timer("generator")->ForceTimer(progress); });
    match.Use(1, repair);
    match.Run(0.5);
    match.Stop(1);
    match.Run(0.1);
  };

  repairTo(0.5f);  // the second blow always has much left to undo
  EXPECT_NEAR(match.Get<SimpleHPSystem>("generator")->CurrentHP(), 102, 2);
  match.Move(0, {0, 0, -1.3f});
  match.Use(0, wreck);
  match.RunUntil("a blow has landed", [&] { return match.Timer("generator")->CurrentTime() > 17; });
  match.RunUntil("it is wrecked",
                 [&] { return match.OnEach([&] { return !match.Timer("generator")->IsInProcess(); }); });
  {
    const auto on = match.On(0);
    // The wreck counts once, however many blows it took.
    EXPECT_EQ(BehaviourBase::Statistics()->GetStat(match.Id(0), "stats.maniac.crash", 0), 1);
  }
  EXPECT_TRUE(match.OnEach(
      [&] { return !parts()[1]->GetAvailable() && !match.Unit(0)->Actor()->CurrentInteractive(); }));

  // A wrecked generator can be repaired again, and that makes it worth wrecking again.
  repairTo(0.5f);
  EXPECT_TRUE(parts()[1]->GetAvailable());
  match.Move(2, {0, 0, -3.88f});  // just within his reach
  match.Wound(2, 1000);
  match.Run(0.3);
  const auto on = match.On(0);
  EXPECT_EQ(As<InteractiveActor>(match.Unit(0)->Actor())->Near(), match.Unit(2)->MoveToCage()->Interactive())
      << "rather than the generator, at which he stands";
  // The remaining 0.002 fits into the half second of repair, so this call finishes the generator.
  repairTo(0.998f);
  EXPECT_TRUE(match.OnEach([&] { return parts()[0]->Completed() && !parts()[1]->GetAvailable(); }));
}

TEST(Generators, TheButtonOfAFinishedRepairGoesAtOnce) {
  MapMatch match(hunterAndSurvivor);
  PlaceGenerator(match);
  match.OnAll([&](int32_t) { match.Timer("generator")->ForceTimer(0.97f); });
  match.Move(1, {0, 0, -1.3f});
  match.Run(0.5);
  const auto on = match.On(1);
  auto* repair = match.Get<IInteractive>("generator");
  const auto* button = ButtonOf(repair);
  ASSERT_TRUE(button);
  match.Use(1, repair->Id());
  match.RunUntil("it runs", [&] { return match.Timer("generator")->Completed(); });
  // The button is still there in the moment of completion and must be gone 0.3 seconds later.
  EXPECT_TRUE(button->object->IsActive());
  match.Run(0.3);
  EXPECT_FALSE(button->object->IsActive());
}

}  // namespace
}  // namespace Morvik
