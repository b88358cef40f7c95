/*
 * Plays a whole game through a test client: it taps the buttons, holds the pointer and runs the
 * clock, then checks pages, saved values and the places of the units. Each test starts with a
 * fresh data folder and a client that has run until the column stands in the menu, and a test may
 * launch again on the same folder to see what was kept. The usual path is to play from the menu,
 * walk while the pointer is held, end on the result or fail page and go back to the menu, where
 * the column has to stand again before the next run. Some tests take a shortcut by setting the
 * tail's stage and stopping it by hand, or by giving resources and levels their values directly.
 */
#include <cmath>
#include <optional>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"
#include "data/values/DataLong.h"
#include "data/values/DataString.h"
#include "economy/resources/DataResource.h"
#include "engine/content/Resources.h"
#include "engine/device/Input.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextInput.h"
#include "projects/minor/wendrake/farm/DataFarmResque.h"
#include "projects/minor/wendrake/road/CameraSystemResque.h"
#include "projects/minor/wendrake/road/GameControllerResque.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/Stock.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik::WENDRAKE {
namespace {

using testing::ElementsAre;

class Wendrake : public testing::Test {
 protected:
  void SetUp() override { Launch(); }
  // The old client goes before the new one is made, while the folder outlives both, so a second
  // call within a test starts from what the first client saved. The clock is set to the same
  // moment at each launch. Pointers into the old client's scene or data are dangling afterwards
  // and have to be fetched again.
  void Launch(const std::string& content = "") {
    client.reset();
    client.emplace(TestSetup{.project = "wendrake",
                             .content = content,
                             .dataFolder = folder.Path(),
                             .prepare = [](engine::Client& fresh) { fresh.clock.SetUtc(1861876800); }});
    WaitForColumn();
  }
  // The check for an empty column is needed because all_of is true for an empty range, and the
  // wait would then end before anybody has been placed. Tests call this after each way back to the
  // menu, since the units still have to reach their places and turn.
  void WaitForColumn() {
    RunUntil(*client, "the column stands", [&] {
      return CurrentPage() == Page::Base && !Column().empty() &&
             std::ranges::all_of(Column(),
                                 [](UnitResque* unit) { return unit->OnTarget && unit->CheckRotation(); });
    });
  }
  // The 0.4 seconds give the page that the click opens or closes time to do so. Where two clicks
  // have to come without time between them, the tests click through the driver instead.
  void Tap(std::string_view path) {
    client->driver.Click(path);
    client->Run(0.4);
  }
  // Presses or releases only on a change, so it can be called on every frame of a wait without
  // sending the same press again.
  void Hold(bool hold) {
    auto& input = client->Of<engine::Input>();
    if (input.IsHeld(engine::Key::Primary) == hold) return;
    hold ? input.Press(engine::Key::Primary) : input.Release(engine::Key::Primary);
  }
  // Behind an untouched menu the roads get quiet.
  void MoveMouse() {
    auto& input = client->Of<engine::Input>();
    input.MoveMouse(input.PointerPosition() + engine::Vector2{1, 0});
  }
  void Play() {
    // The menu shows Start on a first try or after a loss, and Next after a won level, so the one
    // that is active is taken. A failed assertion here leaves only this helper, and the calling
    // test goes on.
    Tap(client->driver.IsActive("Menu(Clone)/Start") ? "Menu(Clone)/Start" : "Menu(Clone)/Next");
    ASSERT_EQ(CurrentPage(), Page::GameMode);
  }
  // Without lanes no vehicle can hit the column, which lets a test hold the pointer as long as it
  // likes and look at the walking alone.
  void EmptyRoads() {
    for (SpawnResque* lane : client->scenes.All<SpawnResque>()) engine::Scenes::Destroy(lane->object);
    client->driver.Frame();
  }
  // Nothing will be on the next crossing before those who set out now are over it.
  bool IsRoadFree() {
    // The tail decides which road counts, because the column has to bring its last unit over
    // before the next road matters.
    const int32_t stage = Column().back()->CurrentStage;
    const float road =
        Game()->currentLevel->instantiated[stage].find("road")->front()->transform->Position().z;
    for (UnitResque* vehicle : client->scenes.All<UnitResque>()) {
      const engine::Vector3 place = vehicle->transform->Position();
      // Looks only at what can drive into the column: neither its own units nor standing ones, and
      // only within 8 behind the near edge of this road.
      if (vehicle->IsMe || !vehicle->CanMove() || place.z < road || place.z > road + 8) continue;
      // The column crosses at x = 0. A vehicle at x = -6 with a forward x of 1 has 6 to go, as has
      // one at x = 6 with a forward x of -1; past the crossing the value turns negative.
      const float way = -place.x * vehicle->transform->Forward().x;  // to the crossing
      const float length = vehicle->object->GetBelow<engine::BoxCollider>()->Size().z;
      // Half the vehicle's length plus a margin of 1.2, and more time for the farther half of the
      // road because the walkers get there later.
      const float width = length / 2 + 1.2f, seconds = place.z < road + 4 ? 1 : 1.4f;
      // With a length of 4 and a speed of 5 on the near half, width is 3.2 and the road counts as
      // taken while way lies between -3.2 and 8.2. On the far half the upper end is 3.2 + 1.4 * 5
      // = 10.2.
      if (way > -width && way < width + seconds * vehicle->speed->current) return false;
    }
    return true;
  }
  // Like a careful player.
  void Win() {
    // The wait ends on any page other than the game, so a crash ends it too, and the assertion
    // below tells a win from a loss. The pointer is released before that, or it would still be
    // held in the next step of the test.
    RunUntil(
        *client, "the level ends",
        [&] {
          Hold(IsRoadFree());
          return CurrentPage() != Page::GameMode;
        },
        300);
    Hold(false);
    ASSERT_EQ(CurrentPage(), Page::Result);
    client->Run(1.2);
  }
  // Win turned round: the column waits while the road is free and sets out when something is
  // coming. The 1.9 seconds at the end are needed because the fail window stays invisible for a
  // while after the crash.
  void Lose() {
    RunUntil(
        *client, "somebody is hit",
        [&] {
          Hold(!IsRoadFree());
          return CurrentPage() == Page::Fail;
        },
        300);
    Hold(false);
    client->Run(1.9);
  }

  // Looked up anew on each call, so it also finds the controller of a client that was launched
  // later.
  GameControllerResque* Game() { return client->scenes.First<GameControllerResque>(); }
  // The controller's own list, not a copy. The head is at the front and the tail at the back, and
  // whoever joins is put in front.
  std::vector<Ref<UnitResque>>& Column() { return Game()->currentUnits; }
  static Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  static DataResource* Resource(const char* id) {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id);
  }
  static DataLevels* Levels() { return ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes); }
  // One number for each stage. The last stage is the farm, which has no such places and gives 0.
  std::vector<int32_t> Places() {
    std::vector<int32_t> places;
    for (int32_t stage = 0; stage < std::ssize(Game()->currentLevel->instantiated); stage++)
      places.push_back(Game()->currentLevel->GetNeutralCount(stage));
    return places;
  }

  // Declared before the client so that it is destroyed after it: the client's data lies in this
  // folder until the end.
  engine::TemporaryFolder folder;
  std::optional<TestClient> client;
};

TEST_F(Wendrake, EachStageHasAPlaceMoreAndSomebodyWhoWaits) {
  LevelResque* level = Game()->currentLevel;
  // Stage 0 has a place for each of the five who set out, and each later road stage has one more
  // for the unit that joins there, up to 5 + 6 = 11 on stage 6.
  EXPECT_THAT(Places(), ElementsAre(5, 6, 7, 8, 9, 10, 11, 0));
  for (int32_t stage = 0; stage < 7; stage++) EXPECT_EQ(level->instantiated[stage].find("road")->size(), 1);
  EXPECT_EQ(level->instantiated[7].find("farm")->size(), 1);
  ASSERT_EQ(level->units.size(), 6);
  for (int32_t stage = 1; stage <= 6; stage++) {
    // Nobody waits on stage 0, so the unit of stage 1 has index 0. It stands on the last place,
    // ahead of where the column stops, and that is why it becomes the new head.
    RoadUnit* waiting = level->units[stage - 1];
    EXPECT_EQ(waiting->CurrentStage, stage);
    EXPECT_EQ(waiting->transform->Position(), level->GetLastBlock(stage)->Position());
  }
  EXPECT_EQ(level->GetBlock(7, 0), level->GetBlock(7, 9));  // the farm's gate
  // The stages run from 0 to 7 and stage 0 has places 0 to 4, so 8 and 5 are the first values out
  // of range. Each gives an error and a null block, and the error has to be announced before the
  // call.
  engine::ExpectedError stages("Block is too big: 8");
  EXPECT_EQ(level->GetBlock(8, 0), nullptr);
  engine::ExpectedError places("index is too big: 5");
  EXPECT_EQ(level->GetBlock(0, 5), nullptr);

  // Only the first of the three kinds of places, and the first one and the last one of a stage stay free.
  for (const auto& stage : level->instantiated) {
    const auto* places = stage.find("neutral");
    // A stage without neutral places may give null here, so the loop asks for the list before its
    // size.
    for (size_t i = 0; places && i < places->size(); i++) {
      EXPECT_EQ((*places)[i]->name, "Slabs(Clone)");
      int32_t props = 0;
      for (engine::Transform* point : (*places)[i]->transform->Find("props_points")->Children())
        props += point->ChildCount();
      // The first and last place have to be free of props, and those between may have one at most,
      // summed over all their points.
      EXPECT_LE(props, i > 0 && i + 1 < places->size() ? 1 : 0);
    }
  }
  // A second level set up by hand, with one list of items cut to two and a single block, to see
  // that the places are still of the first kind.
  auto* other = engine::SceneObject::Create("Level")->Add<LevelResque>();
  other->root = other->transform;
  other->blocks = level->blocks;
  other->blocks[1].items.resize(2);
  other->blocksCount = 1;
  other->Generate(4, {0, 0, 3});
  for (engine::SceneObject* place : *other->instantiated[0].find("neutral"))
    EXPECT_EQ(place->name, "Slabs(Clone)");
}

TEST_F(Wendrake, TheColumnWalksPlaceByPlaceWhileThePointerIsHeld) {
  EmptyRoads();
  Hold(true);
  client->Run(0.5);
  EXPECT_EQ(Column().front()->CurrentStage, 0);  // not in the menu
  Hold(false);
  Play();
  std::vector<float> starts(5);
  const auto watch = [&] {
    for (size_t i = 0; i < starts.size(); i++) {
      // The places are 1.8 apart with the head on place 4, so the head's line is 4 * 1.8 + 0.91 =
      // 8.11 and the tail's is 0.91. A start is noted once, on the first frame beyond the line,
      // because 0 stands for not yet.
      if (starts[i] == 0 && Column()[i]->transform->Position().z > (4 - i) * 1.8f + 0.91f)
        starts[i] = client->clock.Now();
    }
    client->driver.Frame();
  };
  // One frame of holding is enough for one step, and letting go at once keeps the column from
  // taking a second.
  Hold(true);
  client->driver.Frame();
  Hold(false);
  for (int i = 0; i < 40; i++) watch();
  // The head goes at once, the others once those ahead have had their targets for a moment.
  for (size_t i = 1; i < starts.size(); i++) {
    // Each follower is measured against the head and not against the one before it, so all four
    // have to start within the same short time and not one after another.
    EXPECT_GT(starts[i] - starts[0], 0.05f);
    EXPECT_LT(starts[i] - starts[0], 0.1f);
  }
  // One place further, and the head across the road.
  client->Run(2);
  for (int32_t i = 1; i < 5; i++) {
    // Unit i stood on place 4 - i and is now on 5 - i: the second on place 4, the tail on place 1,
    // and place 0 is left empty.
    EXPECT_EQ(Column()[i]->Target(),
              Game()->currentLevel->GetBlock(0, 5 - i)->object->Get<TargetPointResque>());
    EXPECT_TRUE(Column()[i]->OnTarget);
  }
  EXPECT_EQ(Column()[0]->CurrentStage, 1);
  // Stage 1 has places 0 to 5, and on 5 somebody is waiting, so the head stops at 4.
  EXPECT_EQ(Column()[0]->Target(), Game()->currentLevel->GetBlock(1, 4)->object->Get<TargetPointResque>());
  EXPECT_FLOAT_EQ(Column()[0]->transform->EulerAngles().y, 180);  // it looks back at the others
  client->Picture("wendrake-waits");

  // Once the tail is across, somebody joins and all look ahead.
  MessageRecorder messages(StaticType::UI);
  RunUntil(*client, "the tail is across", [&] {
    Hold(Column().back()->CurrentStage == 0);
    return Column().size() == 6;
  });
  Hold(false);
  // Six crossings make up the level, so the first road is worth a sixth. The slider has to show
  // the same value as the message.
  EXPECT_FLOAT_EQ(messages.Last(Message::GameProgress).Get<float>(), 1 / 6.0f);
  EXPECT_FLOAT_EQ(client->driver.Get<engine::Slider>("Progress")->Value(), 1 / 6.0f);
  // The first five have the indices 0 to 4, so an index of 5 in front is the newcomer.
  EXPECT_EQ(Column().front()->Index, 5);
  Hold(true);  // as if the finger were still down
  client->Run(1.2);
  EXPECT_EQ(Column().front()->CurrentStage, 1);
  Hold(false);
  client->Run(1);
  EXPECT_TRUE(std::ranges::all_of(Column(), [](UnitResque* unit) { return unit->CheckRotation(); }));
  // A point for each of the five who crossed; the newcomer was already on that side and adds none.
  EXPECT_EQ(Resource("resources.points")->Value(), 5);
  EXPECT_EQ(Resource("resources.money")->Value(), 25);
}

TEST_F(Wendrake, NothingCoversThoseWhoLookBack) {
  Play();
  for (const char* path : {"States(Clone)/Score", "States(Clone)/Best", "Run/Progress"}) {
    const auto corners = client->driver.Get<engine::Rectangle>(path)->WorldCorners();
    // Corner 2 holds the right edge and corner 0 the left one. Each element has to lie wholly to
    // one side of the band from 450 to 630.
    EXPECT_TRUE(corners[2].x < 450 || corners[0].x > 630) << path;
  }
}

TEST_F(Wendrake, UnitsGetFasterUntilTheyArrive) {
  auto* point = engine::SceneObject::Create("Point")->Add<TargetPointResque>();
  // Far to the side of the column, which walks at x = 0, so that neither gets in the other's way.
  point->transform->SetPosition({50, 0, 9});
  auto* unit =
      As<UnitResque>(client->Make(R"({"template": "Prefabs/Units/units.logic"})")->Get<UnitResque>());
  unit->transform->SetPosition({50, 0, 0});
  unit->SetTarget(point);
  unit->SetCanMove(true);
  for (int i = 0; i < 30; i++) client->driver.Frame();
  EXPECT_NEAR(unit->speed->current, 10, 0.01f);
  // While the speed climbs from 7 to 10 its mean is 8.5, and 0.6 seconds of that make 5.1 of the
  // 9. The remaining 3.9 take about 0.4 seconds at speed 10, so the next 0.6 are enough to arrive.
  EXPECT_NEAR(unit->transform->Position().z, 8.5f * 0.6f, 0.1f);
  client->Run(0.6);
  EXPECT_TRUE(unit->OnTarget);
  // Arriving sets the speed back to its starting value and makes the unit the owner of the point,
  // which is what keeps the next one away.
  EXPECT_EQ(unit->speed->current, 7);
  EXPECT_EQ(unit->transform->Position(), point->transform->Position());
  EXPECT_EQ(point->Owner, unit);

  // Somebody else has to wait until the place is free.
  auto* second =
      As<UnitResque>(client->Make(R"({"template": "Prefabs/Units/units.logic"})")->Get<UnitResque>());
  second->transform->SetPosition({50, 0, 3});
  second->SetTarget(point);
  second->SetCanMove(true);
  client->Run(1);
  // It must not have moved at all while the point had an owner. Destroying the owner frees the
  // point, and the 6 that are left take less than a second even at the lowest speed.
  EXPECT_EQ(second->transform->Position().z, 3);
  engine::Scenes::Destroy(unit->object);
  client->Run(1.2);
  EXPECT_EQ(point->Owner, second);

  // One that is turned aside neither walks nor listens.
  second->Init(true);
  second->SetCanMove(true);
  // The tolerance lies between 0.4 and 0.6 degrees: the first still counts as looking ahead, the
  // second no longer.
  second->transform->SetEulerAngles({0, 0.4f, 0});
  EXPECT_TRUE(second->CheckRotation());
  second->transform->SetEulerAngles({0, 0.6f, 0});
  EXPECT_FALSE(second->CheckRotation());
}

TEST_F(Wendrake, AWonLevelMakesALongerColumnAndACrashAShortOne) {
  client->Run(10);  // the traffic gets here
  Play();
  MessageRecorder messages(StaticType::UI);
  // Stops in the middle of a crossing, with three units over, so that the picture shows the column
  // on the road. Win then goes on from there.
  RunUntil(
      *client, "the first are on the road",
      [&] {
        Hold(IsRoadFree());
        return Column()[2]->CurrentStage == 1;
      },
      60);
  client->Picture("wendrake-road");
  Win();
  EXPECT_EQ(messages.Last(Message::GameProgress).Get<float>(), 1);
  // The message names the level that was just won, while the current level has already moved on to
  // the next.
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<DataLevel>()->ReferenceId(), "levels.0");
  EXPECT_EQ(messages.Count(Message::ShowWarning), 1);
  EXPECT_EQ(client->driver.Text("Strip/Message"), "All 3 kinds of animals are safe!");
  client->Picture("wendrake-won");
  EXPECT_EQ(Levels()->Current(), 1);
  EXPECT_TRUE(client->driver.IsActive("Strip(Clone)/Strip"));

  // The strip goes with the page, or it would lie over the farm.
  Tap("Result(Clone)/Window/Next");
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_FALSE(client->driver.IsActive("Strip(Clone)/Strip"));
  WaitForColumn();
  // Five set out and one joined behind each of the first five roads. Reaching stage 6 ends the
  // level, so the one who waits there does not come along. The next level is laid out for ten,
  // from 10 up to 16 places.
  EXPECT_EQ(Column().size(), 10);
  EXPECT_THAT(Places(), ElementsAre(10, 11, 12, 13, 14, 15, 16, 0));
  EXPECT_EQ(client->driver.Text("Level/Amount"), "2");
  EXPECT_TRUE(client->driver.IsActive("Menu(Clone)/Next"));
  EXPECT_FALSE(client->driver.IsActive("Menu(Clone)/Start"));
  client->Run(5);
  client->Picture("wendrake-next");

  const double score = Resource("resources.points")->Value();
  // The six roads were crossed by 5, 6, 7, 8, 9 and 10 units, which makes 45 points.
  EXPECT_GT(score, 40);
  EXPECT_EQ(Resource("resources.points.best")->Value(), score);
  Play();
  messages.Clear();
  Lose();
  client->Picture("wendrake-lost");
  // The score runs on over the levels, so the lost run cannot show less than the won one brought.
  EXPECT_GE(std::stod(client->driver.Text("Fail(Clone)/Window/Score")), score);
  const Params lost = messages.Last(Message::RequestPage);
  // The fail page takes a number and whether going on is offered. Here it is false, so there is no
  // such offer after this crash.
  EXPECT_EQ(lost.Get<float>(), 0);
  EXPECT_FALSE(lost.Get<bool>());
  Game()->IncrementPoints();  // somebody who was ahead gets across
  // The loss takes the whole score, and a unit that gets across afterwards must not start a new
  // one. The best score stays.
  EXPECT_EQ(Resource("resources.points")->Value(), 0);
  EXPECT_GE(Resource("resources.points.best")->Value(), score);
  EXPECT_TRUE(std::ranges::none_of(Column(), [](UnitResque* unit) { return unit->InputOn; }));
  Tap("Fail(Clone)/Window/Restart");
  WaitForColumn();
  // A loss sends the column back to five and lays the level out for five again, but the level
  // reached stays the second.
  EXPECT_EQ(Column().size(), 5);
  EXPECT_THAT(Places(), ElementsAre(5, 6, 7, 8, 9, 10, 11, 0));
  EXPECT_TRUE(client->driver.IsActive("Menu(Clone)/Start"));
  Play();
  Win();  // also with the short column on the second level
  const double won = Resource("resources.points")->Value();
  // The client is ended and started again on the same folder, so what follows has to have been
  // saved by the time the level was won.
  client->Kill();
  Launch();
  EXPECT_EQ(Resource("resources.points")->Value(), won);
  EXPECT_EQ(Levels()->Current(), 2);
  EXPECT_EQ(client->driver.Text("Level/Amount"), "3");
  EXPECT_EQ(Column().size(), 10);  // all who came along
  EXPECT_EQ(client->driver.Text("Menu(Clone)/Aim"), "10 animals set out: bring all across!");
}

TEST_F(Wendrake, LaterTrafficLeavesTimeToCross) {
  for (const int64_t level : {3, 4, 6, 7}) {
    Levels()->SetLevel(level);
    // Setting the level alone changes only the number; this call lays the road for it. The ten
    // seconds after it let the traffic reach the crossing before the column sets out.
    Game()->PrepareToStartGame();
    client->Run(10);
    WaitForColumn();
    client->Picture("wendrake-traffic-" + std::to_string(level));
    Play();
    Win();
    Tap("Result(Clone)/Window/Next");
    WaitForColumn();
  }
  // No run was lost in between, so the score was never taken back and must equal the best.
  EXPECT_EQ(Resource("resources.points.best")->Value(), Resource("resources.points")->Value());
}

TEST_F(Wendrake, TheFarmGrowsWithItsPrice) {
  auto* farm = ExtensionsBase::GetData<DataFarmResque>(ReferenceType::Farm, "farms.home");
  // Gives the first letters of the buildings that are shown, in the order of the list. House and
  // Herd share an H, so it is the place in the string that tells them apart.
  const auto buildings = [&] {
    std::string shown;
    for (const char* name : {"House", "Barn", "Mill", "Silo", "Herd", "Truck", "Orchard", "Beds", "Statue",
                             "Tractor", "Racer", "GoldFence", "GoldHouse"})
      if (client->driver.IsActive("Farm/Yard/" + std::string(name))) shown += name[0];
    return shown;
  };
  auto* button = client->driver.Get<engine::Button>("Farm/Upgrade");
  EXPECT_EQ(buildings(), "H");
  EXPECT_EQ(client->driver.Text("Farm/Upgrade/Title"), "Build<br>a barn");
  EXPECT_FALSE(button->interactable);
  EXPECT_FLOAT_EQ(client->driver.Alpha("Farm/Upgrade"), 0.5f);

  // With a double tap, whose second half must not pay for the next building.
  const auto build = [&] {
    Tap("Menu(Clone)/Farm/Upgrade");
    Tap("Menu(Clone)/Farm/Upgrade");
  };
  Resource("resources.money")->Set(135);
  EXPECT_TRUE(button->interactable);
  build();
  // 135 less the 50 for the barn. Had the second tap counted, the 85 for the next building would
  // have gone too and left 0.
  EXPECT_EQ(Resource("resources.money")->Value(), 85);
  EXPECT_EQ(client->driver.Text("Farm/Upgrade/Caption"), "85");
  EXPECT_FLOAT_EQ(client->driver.Alpha("Farm/Upgrade"), 1);  // exactly enough
  build();
  EXPECT_EQ(farm->Level(), 2);
  EXPECT_EQ(buildings(), "HBM");
  EXPECT_EQ(client->driver.Text("Farm/Upgrade/Title"), "Dig<br>a pond");
  EXPECT_EQ(client->driver.Text("Farm/Upgrade/Caption"), "144");
  // The second building took the last 85, so this one, at 144, cannot be paid for and the level
  // has to stay at 2.
  build();
  EXPECT_EQ(farm->Level(), 2);
  // The house stands from the start and the other twelve come one for each level, so 12 is the end
  // of the list.
  farm->SetLevel(12);
  Resource("resources.money")->Set(1000);
  EXPECT_EQ(client->driver.Text("Money/Amount"), "1,000");  // to be compared with a price
  // That was the last building, so there is no price to save for.
  EXPECT_FALSE(client->driver.IsActive("Farm/Upgrade"));
  EXPECT_TRUE(client->driver.IsActive("Farm/Complete"));
  Resource("resources.money")->Set(0);
  client->Run(3);
  client->Picture("wendrake-farm");

  Resource("resources.points.best")->Set(77);
  Levels()->SetLevel(2);
  Launch();
  EXPECT_EQ(buildings(), "HBMSHTOBSTRGG");
  EXPECT_EQ(client->driver.Text("Best/Value"), "77");
  EXPECT_EQ(client->driver.Text("Money/Amount"), "0");
  EXPECT_EQ(Levels()->Current(), 2);
}

// As a damaged file may have them.
TEST_F(Wendrake, StartsWithAbsurdNumbers) {
  // Both numbers are far beyond any count of units or buildings. The column has to be limited to
  // 100, and the farm has to show its buildings without reaching past the end of the list.
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.herd")->Set(INT64_MAX);
  ExtensionsBase::GetData<DataFarmResque>(ReferenceType::Farm, "farms.home")->SetLevel(INT64_MAX);
  Launch();
  EXPECT_EQ(Column().size(), 100);
  EXPECT_TRUE(client->driver.IsActive("Farm/Yard/Silo"));
}

TEST_F(Wendrake, TheSettingsLeadBackToTheRun) {
  EmptyRoads();
  Play();
  Hold(true);
  client->Run(0.1);
  Hold(false);
  client->Run(2);
  // The column has taken at least one step but still stands before the road, so a later change of
  // this index would show that it moved behind the windows.
  const int32_t place = Column().back()->CurrentIndex;
  EXPECT_GT(place, 0);
  // No frame runs between the two clicks. If both opened the settings, the single close below
  // would not lead back to the game.
  client->driver.Click("States(Clone)/Gear");
  Tap("States(Clone)/Gear");  // a double click
  Tap("Settings(Clone)/Window/Close");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  Tap("States(Clone)/Gear");
  EXPECT_EQ(CurrentPage(), Page::Settings);
  client->Picture("wendrake-settings");
  Tap("Ways/Name");
  EXPECT_EQ(client->driver.Text("Name(Clone)/Window/Preview"), "Welcome to Clover");
  auto* save = client->driver.Get<engine::Button>("Name(Clone)/Window/Save");
  auto* field = client->driver.Get<engine::TextInput>("Name(Clone)/Window/Field");
  // Saving is offered only for a name that is neither empty nor the present one. The name with
  // spaces counts as different until editing ends, then it is trimmed, equals the old one and the
  // button is off again.
  EXPECT_FALSE(save->interactable);
  field->SetText("");
  EXPECT_FALSE(save->interactable);
  field->SetText(" Clover ");
  EXPECT_TRUE(save->interactable);
  field->ended(field->Text());
  EXPECT_EQ(field->Text(), "Clover");
  EXPECT_FALSE(save->interactable);
  field->SetText("Daisy");
  client->Picture("wendrake-name");
  // Saving reports this text, so it has to be announced before the key is pressed.
  engine::ExpectedError renamed("Changed name to Daisy");
  client->driver.Press(engine::Key::Enter);  // clicks the button
  client->Run(0.4);
  EXPECT_EQ(ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.farmName")->Value(),
            "Daisy");
  EXPECT_EQ(CurrentPage(), Page::Settings);
  EXPECT_EQ(client->driver.Text("Farm/Sign/Name"), "Welcome to Daisy");
  Tap("Ways/Language");
  EXPECT_EQ(CurrentPage(), Page::Language);
  Tap("Language(Clone)/Window/Close");
  EXPECT_EQ(CurrentPage(), Page::Settings);
  Tap("Settings(Clone)/Window/Close");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  // A press in a window moves nobody, and the column goes on from where it was.
  EXPECT_EQ(Column().back()->CurrentIndex, place);
  RunUntil(
      *client, "the level is won",
      [&] {
        // The roads are empty, so the column can walk without waiting; the pointer is released as
        // soon as the page changes.
        Hold(CurrentPage() == Page::GameMode);
        return CurrentPage() == Page::Result;
      },
      60);
  client->Run(1);
  EXPECT_EQ(Levels()->Current(), 1);
}

TEST_F(Wendrake, TheRoadStandsStillBehindTheSettings) {
  Play();
  // Adds up the distances of all vehicles from the crossing, so a single moving one changes the
  // sum. The column's own units are left out.
  const auto vehicles = [&] {
    float sum = 0;
    for (UnitResque* unit : client->scenes.All<UnitResque>())
      sum += unit->IsMe ? 0 : std::abs(unit->transform->Position().x);
    return sum;
  };
  Tap("States(Clone)/Gear");
  // The window has to be fully shown before the sum is taken, so that the comparison does not
  // include its opening.
  EXPECT_EQ(client->driver.Alpha("Settings(Clone)/Window"), 1);
  const float before = vehicles();
  Tap("Ways/Name");
  EXPECT_EQ(client->driver.Alpha("Name(Clone)/Window"), 1);
  client->Run(2);
  Tap("Name(Clone)/Window/Close");
  EXPECT_NEAR(vehicles(), before, 0.1f);
  Tap("Settings(Clone)/Window/Close");
  EXPECT_FALSE(client->driver.IsActive("Settings(Clone)"));
  client->Run(1);
  EXPECT_GT(std::abs(vehicles() - before), 0.1f);
}

TEST_F(Wendrake, TheRoadGetsQuietBehindAMenuThatNobodyTouches) {
  const auto vehicles = [&] {
    // Counts only what is more than 3 from the crossing line, which leaves out whoever stands near
    // x = 0.
    return std::ranges::count_if(client->scenes.All<UnitResque>(), [](UnitResque* unit) {
      return !unit->IsMe && std::abs(unit->transform->Position().x) > 3;
    });
  };
  // The second round shows that moving the mouse brings the traffic back after it has died down,
  // and that it dies down again.
  for (int i = 0; i < 2; i++) {
    MoveMouse();
    client->Run(8);
    EXPECT_GT(vehicles(), 10);
    client->Run(25);
    EXPECT_LT(vehicles(), 3);
  }
  Play();
  // During a run the traffic has to go on although nothing is touched for 20 seconds.
  client->Run(20);
  EXPECT_GT(vehicles(), 10);
}

// A finger on the screen all the time, in frames of any length.
TEST_F(Wendrake, SlowFramesCarryNobodyPastHisPlaceOrACoin) {
  constexpr int32_t buildings = 10;  // each of them has laid one more coin on every road
  ExtensionsBase::GetData<DataFarmResque>(ReferenceType::Farm, "farms.home")->SetLevel(buildings);
  for (const double frame : {1 / 30.0, 1 / 120.0, 0.1, 0.3}) {
    Launch();
    const double score = Resource("resources.points")->Value(), coins = Resource("resources.money")->Value();
    EmptyRoads();
    Play();
    const auto herd = static_cast<int32_t>(Column().size());
    // Road k, counted from 0, is crossed by herd + k units. A herd of 5 gives 30 + 15 = 45
    // crossings, which are 45 points and, with ten buildings, 45 * 11 = 495 coins. Each won level
    // makes the herd longer for the next launch, so the number is worked out anew.
    const int32_t crossings = 6 * herd + 1 + 2 + 3 + 4 + 5;  // somebody joins behind each road
    // The loop sets the length of its own frames, so it is bounded by the game's clock and not by
    // a number of frames.
    const double end = client->clock.NowExact() + 120;
    for (int32_t i = 1; CurrentPage() == Page::GameMode && client->clock.NowExact() < end; i++) {
      Hold(true);
      // Every twentieth of the 0.1 second frames lasts 0.3, so that uneven frames are covered as
      // well as evenly slow ones.
      client->Frame(frame == 0.1 && i % 20 == 0 ? 0.3 : frame);
    }
    EXPECT_EQ(CurrentPage(), Page::Result) << frame;
    EXPECT_EQ(Resource("resources.points")->Value() - score, crossings) << frame;
    EXPECT_EQ(Resource("resources.money")->Value() - coins, crossings * (1 + buildings)) << frame;
    Hold(false);
  }
}

TEST_F(Wendrake, ALegTakesEquallyLongAtAnyRate) {
  std::vector<float> times;
  for (const double frame : {1 / 30.0, 1 / 120.0}) {
    auto* point = engine::SceneObject::Create("Point")->Add<TargetPointResque>();
    point->transform->SetPosition({50, 0, 12});
    auto* unit = client->Make(R"({"template": "Prefabs/Units/units.logic"})")->Get<UnitResque>();
    unit->transform->SetPosition({50, 0, 0});
    unit->SetTarget(point);
    unit->SetCanMove(true);
    const float begin = client->clock.Now();
    while (!unit->OnTarget) client->Frame(frame);
    times.push_back(client->clock.Now() - begin);
  }
  // An arrival is only noticed at the end of a frame, so the two times may differ by up to one
  // frame of the slower rate.
  EXPECT_NEAR(times[0], times[1], 1 / 30.0f + 0.001f);
}

TEST_F(Wendrake, ACrashClosesItsLaneUntilTheNextStart) {
  auto* lane =
      client
          ->Make(
              R"({"template": "Road/Lane", "SpawnResque": {"count": 1, "startDelay": [0, 0, 0], "spawnDelay": [1, 1, 1]}})")
          ->Get<SpawnResque>();
  // Away from the level's own roads, so that only the box placed below can stop these vehicles.
  lane->transform->SetPosition({0, 0, -60});
  lane->Spawn();
  client->Run(0.5);
  ASSERT_EQ(lane->Spawned().size(), 1);
  Ref<RoadUnit> first = lane->Spawned().front();
  EXPECT_GT(first->speed->current, 3.9f);
  // The reference turns empty once the vehicle is destroyed, which is how its end is seen.
  RunUntil(
      *client, "it reaches the end", [&] { return !first; }, 15);
  // The page is still the menu, behind which the traffic dies down, so the lane needs this before
  // the next vehicle sets out.
  MoveMouse();
  client->Run(0.1);
  ASSERT_EQ(lane->Spawned().size(), 1);  // the next one has set out
  client->Make(R"({"tag": "Collider", "BoxCollider": {"trigger": true}})")
      ->transform->SetPosition({0, 0.6f, -50});
  Ref<RoadUnit> second = lane->Spawned().front();
  RunUntil(
      *client, "it crashes", [&] { return !second->CanMove(); }, 5);
  client->Run(1);
  lane->Spawn();
  // As long as the first one was given to drive the whole lane. The crashed vehicle must still be
  // the only one, although Spawn was called again.
  client->Run(15);
  EXPECT_EQ(lane->Spawned().size(), 1);
  EXPECT_EQ(lane->Spawned().front(), second);
  lane->ResetSpawn();
  client->Run(0.1);
  EXPECT_EQ(lane->Spawned().size(), 1);
  // The reset has removed the crashed vehicle, and the one counted above is a new one.
  EXPECT_FALSE(second);
}

TEST_F(Wendrake, AMissingLevelStopsOnlyItself) {
  ReferenceLevel* level = Levels()->CurrentLevel()->Reference();
  level->prefab = "Road/Nowhere";
  // Set before the attempt that fails, to see that the number is still there for the one that
  // works.
  Game()->counts = 6;
  engine::ExpectedError error("levels.0 has no template \"Road/Nowhere\"");
  Game()->PrepareToStartGame();
  client->Run(0.2);
  level->prefab = "Road/Level";
  Game()->PrepareToStartGame();
  client->Run(0.2);
  EXPECT_EQ(Column().size(), 6);
}

TEST_F(Wendrake, AnAdvertComesWithEveryThirdRestartFromTheSeventhLevelOn) {
  auto* ads = ServiceRecorder::Add<AdsRecorder>();
  // Tells whether the restart brought an advert. It is finished at once, so that the next restart
  // does not find it still showing.
  const auto restart = [&](bool quiet) {
    BehaviourBase::UI()->Reaction(Message::ToHangar, quiet ? Params{true} : Params{});
    const bool came = !ads->Take().empty();
    if (ads->IsShowing()) ads->Finish(true);
    client->Run(6);
    return came;
  };
  // Levels count from 0, so 5 is the sixth and 6 the seventh. Each round without adverts has three
  // restarts, a whole cycle, so the count in the last loop begins at the same point whether or not
  // those were counted.
  Levels()->SetLevel(5);
  for (int32_t i = 0; i < 3; i++) EXPECT_FALSE(restart(false));
  Levels()->SetLevel(6);
  for (int32_t i = 0; i < 3; i++) EXPECT_FALSE(restart(true));
  for (int32_t i = 1; i <= 6; i++) EXPECT_EQ(restart(false), i % 3 == 0) << i;
}

TEST_F(Wendrake, TheOfferToGoOnCountsDown) {
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Fail, 0.7f, true});
  client->Run(0.5);
  // The offer lasts ten seconds and the text shows whole ones: after 0.5 seconds 9.5 are left,
  // shown as 9, and after 0.5 + 0.6 + 8.4 = 9.5 it shows 0. At 10.5 the button is gone.
  EXPECT_EQ(client->driver.Text("Revive/Time"), "9");
  client->Run(0.6);
  client->Picture("wendrake-revive");
  client->Run(8.4);
  EXPECT_EQ(client->driver.Text("Revive/Time"), "0");
  EXPECT_TRUE(client->driver.IsActive("Fail(Clone)/Window/Revive"));
  client->Run(1);
  EXPECT_FALSE(client->driver.IsActive("Fail(Clone)/Window/Revive"));
  Resource("resources.points.best")->Set(31);
  EXPECT_EQ(client->driver.Text("Fail(Clone)/Window/Best"), "Best: 31");
}

TEST_F(Wendrake, ATailThatArrivesAfterACrashChangesNothing) {
  Play();
  UnitResque* tail = Column().back();
  // Stop(false) is a hit and Stop(true) an arrival. After the hit, arriving on stage 1 would bring
  // a newcomer and on stage 6 win the level; neither may happen any more.
  Column().front()->Stop(false);
  for (const int32_t stage : {1, 6}) {
    tail->CurrentStage = stage;
    tail->CurrentIndex = 0;
    tail->Stop(true);
  }
  client->Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::Fail);
  EXPECT_EQ(client->driver.Alpha("Fail(Clone)/Window"), 0);  // the crash is seen first
  EXPECT_EQ(Levels()->Current(), 0);
  client->Run(1.4);
  EXPECT_EQ(client->driver.Alpha("Fail(Clone)/Window"), 1);
  Tap("Fail(Clone)/Window/Restart");
  WaitForColumn();
  EXPECT_EQ(Column().size(), 5);
}

TEST_F(Wendrake, WhoLeavesARunBeginsItAnewAndKeepsItsBestScore) {
  // From the levels before.
  Resource("resources.points")->Set(30);
  // Holds the score from before this run. Leaving sets the points back to it, so it has to agree
  // with the points set above.
  ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.score")->Set(30);
  Play();
  Game()->IncrementPoints();
  EXPECT_EQ(Resource("resources.points")->Value(), 31);
  // Puts the tail across the first road by hand, so that somebody joins and the column of six
  // shows later whether the run was kept or begun anew.
  Column().back()->CurrentStage = 1;
  Column().back()->CurrentIndex = 0;
  Column().back()->Stop(true);
  EXPECT_EQ(Column().size(), 6);
  // A touch by mistake costs nothing.
  for (const Page page : {Page::ApplyExit, Page::GameMode}) {
    client->driver.Press(engine::Key::Escape);
    client->Run(0.4);
    EXPECT_EQ(CurrentPage(), page);
  }
  Tap("Run/Home");
  Tap("Leave(Clone)/Window/Close");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  EXPECT_EQ(Column().size(), 6);
  Tap("Run/Home");
  client->Picture("wendrake-leave");
  Tap("Leave(Clone)/Window/Leave");
  WaitForColumn();
  EXPECT_EQ(Column().size(), 5);
  // The point from this run is taken back to 30, while the best score keeps the 31 that was
  // reached.
  EXPECT_EQ(Resource("resources.points")->Value(), 30);
  EXPECT_EQ(Resource("resources.points.best")->Value(), 31);

  // Also who closes the program.
  Play();
  for (int32_t i = 0; i < 2; i++) Game()->IncrementPoints();
  Launch();
  EXPECT_EQ(Resource("resources.points")->Value(), 30);
  EXPECT_EQ(Resource("resources.points.best")->Value(), 32);
}

TEST_F(Wendrake, AKillOnTheRoadLeavesCoinsAndTheBestScore) {
  // Puts the regular saving out of the test's reach, so that what survives the kill was saved by
  // the crossing itself. The save already planned still comes at the old interval, and the ten
  // seconds below let it pass first.
  client->scenes.First<ProfileBase>()->autoSaveInterval = 1000;
  client->Run(10);  // the one that it waits for already
  EmptyRoads();
  Play();
  Hold(true);
  const auto* best = Resource("resources.points.best");
  RunUntil(
      *client, "all are over the first road", [&] { return best->Value() >= 5; }, 20);
  Hold(false);
  client->Run(0.5);
  // Copied before the kill, because the resource behind the pointer belongs to the client that is
  // about to go.
  const double coins = Resource("resources.money")->Value(), points = best->Value();
  client->Kill();
  Launch();
  EXPECT_EQ(Resource("resources.money")->Value(), coins);
  EXPECT_EQ(Resource("resources.points.best")->Value(), points);
}

TEST_F(Wendrake, TheCameraGlidesAfterTheHeadAndZooms) {
  auto* rig = client->scenes.First<CameraSystemResque>();
  EXPECT_EQ(BehaviourBase::MainCamera<IMainCamera>(), rig);
  EXPECT_NEAR(rig->transform->Position().z, Column().front()->transform->Position().z + rig->offset, 0.2f);
  // Fast enough to reach its goal within a single frame, so that the position can be compared
  // exactly with the target plus the offset.
  rig->speed = 1000;
  rig->offset = 3;
  client->driver.Frame();
  const engine::Vector3 ahead{0, 0, 3};
  EXPECT_EQ(rig->transform->Position(), rig->target->Position() + ahead);
  rig->zoomTime = 1;
  rig->StartZoom();
  // StartZoom puts the camera at -10 at once. Halfway through the zoom time of 1 it has to be near
  // -5, and the 2 seconds at the end are more than the way back takes.
  EXPECT_EQ(rig->camera->transform->LocalPosition().z, -10);
  rig->SetZoom(false);
  client->Run(0.5);
  EXPECT_NEAR(rig->camera->transform->LocalPosition().z, -5, 0.3f);
  rig->SetZoom(true);
  client->Run(2);
  EXPECT_NEAR(rig->camera->transform->LocalPosition().z, -10, 0.3f);
}

TEST_F(Wendrake, NothingPilesUpOverManyLevels) {
  Stock stock;
  const auto play = [&](int32_t levels) {
    for (int32_t i = 0; i < levels; i++) {
      Play();
      // The tail is hit, or it arrives.
      Column().back()->CurrentStage = 6;
      Column().back()->CurrentIndex = 0;
      Column().back()->Stop(i % 2 == 0);
      client->Run(1.9);
      Tap(i % 2 ? "Fail(Clone)/Window/Restart" : "Result(Clone)/Window/Next");
      WaitForColumn();
    }
    // The same road with the same traffic.
    for (const int64_t level : {1, 0}) {
      // A vehicle that set out while the road is laid would draw a random number.
      for (SpawnResque* lane : client->scenes.All<SpawnResque>()) lane->ResetSpawn();
      Levels()->SetLevel(level);
      client->random.Seed(5);
      Game()->PrepareToStartGame();
      MoveMouse();
      client->Run(8);
    }
    stock.ExpectSame();
  };
  // Two levels take in one win and one loss. The longer round after it has to end with the same
  // stock, however many levels it plays.
  play(2);
  play(engine::RunLength(6, 50));
}

// What the game's own content has no use for.
TEST_F(Wendrake, OfferToSubscribe) {
  Launch("wendrake-more");
  engine::SceneObject* offer = client->driver.Find("Subscribe(Clone)/Offer");
  EXPECT_FALSE(offer->IsActive());
  offer->SetActive(true);
  Tap("Offer/Subscribe");
  EXPECT_TRUE(offer->IsActive());
  // The tap on the button alone leaves the offer open; this event closes it, and only after a
  // delay: it still shows after 1.9 seconds and is gone after 2.1.
  ExtensionsBase::Event(StaticType::UI, Message::Subscribe, {2});
  client->Run(1.9);
  EXPECT_TRUE(offer->IsActive());
  client->Run(0.2);
  EXPECT_FALSE(offer->IsActive());
  BehaviourBase::UI()->Reaction(Message::RequestPage, {Page::Tournament});
  EXPECT_TRUE(client->driver.IsActive("Top(Clone)"));
}

}  // namespace
}  // namespace Morvik::WENDRAKE
