/*
 * Plays the pellock game through a whole test client: tests click paths in the scene, hold or
 * release the pointer, let simulated time pass, and then read pages, cars, coins and texts. The
 * usual course is to wait for the cars in their slots, start a run, drive by holding the pointer
 * and end on the result or the fail page. The data folder belongs to the fixture and not to the
 * client, so a second launch finds what the first one stored. Other tests skip the clicks and work
 * directly on the road generator, the workshops, the towns or single behaviours.
 */
#include <cmath>
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <utility>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/profile/ProfileBase.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Atmosphere.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Text.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/widgets/Slider.h"
#include "projects/minor/pellock/data/DataScenePellock.h"
#include "projects/minor/pellock/data/DataUnitPellock.h"
#include "projects/minor/pellock/data/DataWorkshop.h"
#include "projects/minor/pellock/town/GameControllerPellock.h"
#include "projects/minor/pellock/town/LevelGenerator.h"
#include "projects/minor/pellock/town/LevelPellock.h"
#include "projects/minor/pellock/town/MoveBehaviour.h"
#include "projects/minor/pellock/town/SectionController.h"
#include "projects/minor/pellock/town/WorkshopController.h"
#include "projects/minor/wendrake/road/CameraSystemResque.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunLength.h"
#include "tests/support/RunUntil.h"
#include "tests/support/Stock.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "world/cameras/IMainCamera.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::PELLOCK {
namespace {

using engine::Vector3;
using testing::ElementsAre;

class Pellock : public testing::Test {
 protected:
  void SetUp() override { Launch(); }
  // The old client goes before the new one starts, because both use the same folder. Whatever was
  // fetched from the old one, such as data items or cars, has to be fetched again afterwards.
  void Launch(const std::string& content = "", bool release = false) {
    client.reset();
    client.emplace(
        TestSetup{.project = "pellock", .content = content, .dataFolder = folder.Path(), .release = release});
    WaitForCars();
  }
  // The base page alone is not enough, since the list of cars may still be empty when it opens.
  // The extra 0.4 seconds let things settle before the first click.
  void WaitForCars() {
    RunUntil(*client, "the cars stand in their slots",
             [&] { return CurrentPage() == Page::Base && !Cars().empty(); });
    client->Run(0.4);
  }
  void Tap(std::string_view path) {
    client->driver.Click(path);
    client->Run(0.4);
  }
  void Build() {
    Tap("Workshop/Upgrade");
    client->Run(0.3);  // a quicker tap would count as the second half of a double tap
  }
  // Changes the input only when the state differs, so loops may call it in each frame without
  // pressing a key that is already down.
  void Hold(bool hold) {
    auto& input = client->Of<engine::Input>();
    if (input.IsHeld(engine::Key::Primary) == hold) return;
    hold ? input.Press(engine::Key::Primary) : input.Release(engine::Key::Primary);
  }
  // GoogleTest allows ASSERT only in functions that return void, which is why this helper returns
  // no page.
  void Play() {
    Tap("Menu(Clone)/Start");
    ASSERT_EQ(CurrentPage(), Page::GameMode);
  }
  void Leave() {
    Tap("Run/Home");
    Tap("Leave(Clone)/Window/Leave");
    WaitForCars();
  }
  // Removes what carries the tag at this moment, animals and tractors included. Obstacles that a
  // later road brings are not affected, so a test that starts another run has to call it again.
  void CancelTrains() {
    for (engine::SceneObject* train : client->scenes.FindTagged("Collider")) engine::Scenes::Destroy(train);
    client->driver.Frame();
  }
  // Needs at least one object tagged Signal, since front() of an empty list is undefined. On roads
  // that may have no lights, look for the tag first, as IsFree does.
  bool IsGreen() {
    return client->scenes.FindTagged("Signal").front()->transform->LocalScale().x < 1;  // the red lamp
  }
  // The pointer follows the light at each check: held at green, released at red. The check may
  // leave it held when the page changes, hence the release afterwards.
  void Win() {
    RunUntil(
        *client, "the last car arrives",
        [&] {
          Hold(IsGreen());
          return CurrentPage() != Page::GameMode;
        },
        200);
    Hold(false);
    ASSERT_EQ(CurrentPage(), Page::Result);
    client->Run(1.2);  // the place at the end of the road is seen first
  }

  GameControllerPellock* Game() { return client->scenes.First<GameControllerPellock>(); }
  LevelGenerator* Road() { return Game()->Generator(); }
  // A reference to the game's own list, not a copy: a test that resizes it changes the running
  // game.
  std::vector<Ref<UnitPellock>>& Cars() { return Game()->currentUnits; }
  static Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }
  static double Coins() {
    return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft")->Value();
  }
  static DataLevels* Levels() { return ExtensionsBase::GetDatas<DataLevels>(ReferenceType::Scenes); }
  static DataUnitsPellock* Garage() {
    return ExtensionsBase::GetDatas<DataUnitsPellock>(ReferenceType::Units);
  }

  // Declared before the client: members are destroyed in reverse order, so the folder still exists
  // while the client shuts down.
  engine::TemporaryFolder folder;
  std::optional<TestClient> client;
};

// Here the index of a car is also its place in the queue: Cars()[0] stands at the back in slot 0
// and Cars()[5] at the front in slot 5, next to the rails.
TEST_F(Pellock, CarsDriveFromSlotToSlotWhileThePointerIsHeld) {
  client->Picture("pellock-menu");
  ASSERT_EQ(Cars().size(), 6);
  for (int32_t line = 0; line < 6; line++) {
    EXPECT_EQ(Cars()[line]->transform->Position(), Road()->GetPoint(0, line)->Position());
    EXPECT_FALSE(Cars()[line]->InputOn);
  }
  // The street behind the settings stays the same one.
  const Ref<UnitPellock> car = Cars()[0];
  Tap("States(Clone)/Gear");
  Tap("Settings(Clone)/Window/Close");
  EXPECT_EQ(CurrentPage(), Page::Base);
  EXPECT_TRUE(car);
  CancelTrains();
  Play();
  MessageRecorder messages(StaticType::UI);
  // A tenth of a second is enough for a whole step: cars that have set out drive on to their next
  // slot after the release, and then stay there.
  Hold(true);
  client->Run(0.1);
  Hold(false);
  client->Run(5);
  // One slot further, and the first one over the rails.
  for (int32_t line = 0; line < 5; line++) {
    EXPECT_EQ(Cars()[line]->CurrentBlock(), 0);
    EXPECT_EQ(Cars()[line]->CurrentLine(), line + 1);
    EXPECT_EQ(Cars()[line]->transform->Position(), Road()->GetPoint(0, line + 1)->Position());
  }
  EXPECT_EQ(Cars()[5]->CurrentBlock(), 1);
  EXPECT_EQ(Cars()[5]->CurrentLine(), 5);
  // The front car alone has crossed. Progress is not reported for that, as the rest of the queue
  // is still in the first section.
  EXPECT_EQ(messages.Count(Message::GameProgress), 0);

  // A look at the settings moves nobody, not even another language.
  Tap("States(Clone)/Gear");
  EXPECT_EQ(CurrentPage(), Page::Settings);
  Tap("Settings(Clone)/Window/ToLanguage");
  EXPECT_EQ(CurrentPage(), Page::Language);
  Tap("Language(Clone)/Window/Close");
  EXPECT_EQ(CurrentPage(), Page::Settings);
  Tap("Settings(Clone)/Window/Close");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  EXPECT_EQ(Cars()[0]->CurrentLine(), 1);

  // Another one holds the next slot.
  auto* slot = Road()->GetPoint(0, 2)->object->Get<TargetPointResque>();
  EXPECT_EQ(slot->Owner, Cars()[1]);
  Cars()[1]->InputOn = false;
  Hold(true);
  client->Run(1);
  EXPECT_EQ(Cars()[0]->CurrentLine(), 2);
  EXPECT_EQ(Cars()[0]->transform->Position(), Road()->GetPoint(0, 1)->Position());
  Cars()[1]->InputOn = true;
  RunUntil(
      *client, "the last car is in the fourth section",
      [&] { return Cars()[0]->CurrentBlock() == 3 && Cars()[0]->OnTarget; }, 60);
  EXPECT_FLOAT_EQ(messages.Last(Message::GameProgress).Get<float>(), 0.5f);
  EXPECT_FLOAT_EQ(client->driver.Get<engine::Slider>("Progress")->Value(), 0.5f);
  client->Picture("pellock-drive");
  EXPECT_GT(Coins(), 5);
  RunUntil(
      *client, "the level ends", [&] { return CurrentPage() == Page::Result; }, 60);
  // Those who have nowhere to go stand in their slots, one behind the other.
  client->Run(2);
  // The cars at the back have smaller z, so neighbours in the list must differ by more than 4,
  // with the higher index in front.
  for (int32_t line = 0; line < 5; line++)
    EXPECT_GT(Cars()[line + 1]->transform->Position().z - Cars()[line]->transform->Position().z, 4);
}

TEST_F(Pellock, AKillOnTheRoadLeavesTheStarsThatWereCollected) {
  // Moves the timed save out of reach, so that the stars found after the kill can't owe their
  // survival to it.
  client->scenes.First<ProfileBase>()->autoSaveInterval = 1000;
  client->Run(10);  // the one that it waits for already
  CancelTrains();
  Play();
  Hold(true);
  RunUntil(
      *client, "the cars collect stars", [&] { return Coins() >= 10; }, 20);
  Hold(false);
  client->Run(0.5);
  const double stars = Coins();
  client->Kill();
  Launch();
  EXPECT_EQ(Coins(), stars);
}

TEST_F(Pellock, ALevelIsWonBetweenTheTrains) {
  Tap("Menu(Clone)/Cars");
  EXPECT_EQ(Garage()->GetAvailables().size(), 0);
  client->Picture("pellock-cars");
  Tap("List/Window/Close");
  EXPECT_FALSE(client->driver.IsActive("Menu(Clone)/List"));
  // Each win brings one car, so the number of available cars equals the number of levels won: the
  // Taxi after the first, the Beetle after the second. The two rounds also leave the result by
  // different buttons, and only the garage button must open the list of cars.
  for (int32_t level = 1; level <= 2; level++) {
    Play();
    MessageRecorder messages(StaticType::UI);
    Win();
    EXPECT_EQ(messages.Last(Message::GameProgress).Get<float>(), 1);
    EXPECT_EQ(client->driver.Text("Strip/Message"), "All cars are safe: 6 of 6!");
    // After a win the camera has to be near the workshop at the end of the road, at most 10 away
    // along z.
    const float home = client->scenes.First<WorkshopController>()->transform->Position().z;
    EXPECT_NEAR(client->scenes.First<WENDRAKE::CameraSystemResque>()->transform->Position().z, home, 10);
    EXPECT_EQ(Levels()->Current(), level);
    EXPECT_EQ(Garage()->GetAvailables().size(), level);
    EXPECT_EQ(client->driver.Text("Result(Clone)/Window/PrizeText"),
              level == 1 ? "New in your garage: Taxi" : "New in your garage: Beetle");
    if (level == 1) client->Picture("pellock-won");
    if (level == 2) client->Kill();
    Tap(level == 1 ? "Result(Clone)/Window/Ways/Next" : "Result(Clone)/Window/Ways/Garage");
    WaitForCars();
    EXPECT_TRUE(client->driver.IsActive("Menu(Clone)/Cars/Mark"));  // each of them pays for a part
    EXPECT_EQ(client->driver.IsActive("Menu(Clone)/List"), level == 2);
  }
  EXPECT_TRUE(client->driver.IsActive("ItemUnitInfo(Clone)/Mine"));
  client->Picture("pellock-garage");
  client->driver.Press(engine::Key::Escape);
  EXPECT_FALSE(client->driver.IsActive("Menu(Clone)/List"));
  Launch();
  // Current counts from 0 and the label from 1: after two wins the relaunched game is at index 2
  // and shows 3.
  EXPECT_EQ(client->driver.Text("Level/Amount"), "3");
  EXPECT_EQ(Garage()->GetAvailables().size(), 2);
}

TEST_F(Pellock, TheGarageNamesTheRoadThatBringsEachCar) {
  int32_t cars = 0;
  for (DataLevel* road : Levels()->ItemsOf<DataLevel>()) {
    // The cast gives null for a road whose reward is something other than a car, and such roads
    // are skipped.
    auto* car = As<ReferenceUnitPellock>(road->Reference()->Reward()->ReferenceResource());
    if (!car) continue;
    // Order counts from 0 and Level from 1, so the car of the road with order 4 must name level 5.
    // Since a car has just one Level, two roads of different order can't both pass with the same
    // car, and the count below then covers the whole garage.
    EXPECT_EQ(car->Level(), road->Reference()->Order() + 1) << car->Id();
    cars++;
  }
  EXPECT_EQ(cars, std::ssize(Garage()->Items()));
}

// Each road has trains of its own, but everywhere a car that sets out at a green light, or as late as a slow
// player lets go, is over the rails before the next train. No light is green while a train is there.
TEST_F(Pellock, TheLightsOfAllRoadsCanBeTrusted) {
  constexpr double step = 0.05, reaction = 0.9;
  const auto levels = Levels()->ItemsOf<DataLevel>();
  // What is remembered about one kind of crossing from frame to frame. The field taken holds the
  // value of the frame before, which is needed to notice an arrival.
  struct Crossing {
    engine::SceneObject* object;
    double greenAt = 0;  // when somebody last set out
    int32_t trains = 0;
    float taken = 0;
  };
  std::map<std::string, Crossing> crossings;
  for (DataLevel* level : levels) {
    auto* road = BehaviourBase::ResourcesLoader()->Load<LevelGenerator>(level->Reference()->Prefab());
    ASSERT_NE(road, nullptr) << level->Reference()->Prefab();
    // Roads share their pieces, so one copy per name is enough: a crossing used by ten roads is
    // simulated once.
    for (engine::SceneObject* piece : road->roads) {
      const bool hasLights = piece->transform->Find("Right/Red");
      if (hasLights && !crossings.contains(piece->name))
        crossings[piece->name].object = engine::Instantiate(piece);
    }
  }
  EXPECT_GE(crossings.size(), 5);
  // 40 seconds in steps of 0.05 make about 800 frames. All crossings run side by side in the same
  // frames.
  for (double now = 0; now < 40; now += step) {
    client->Frame(step);
    for (auto& [name, crossing] : crossings) {
      const engine::Transform* place = crossing.object->transform;
      const bool isGreen = place->Find("Right/Red")->LocalScale().x < 1;
      if (isGreen) crossing.greenAt = now;
      float taken = 0;  // how far from the lights the last train is
      for (const engine::Transform* child : place->Children()) {
        auto* train = child->object->Get<engine::BoxCollider>();
        // A train covers the street while its middle is nearer than half its length plus 0.75. One
        // of length 20 does so from x = -10.75 to 10.75. Of several trains the one with the
        // greatest z counts, since a car has to get past that one too.
        if (train && std::abs(child->Position().x) < train->Size().x / 2 + 0.75f)
          taken = std::max(taken, child->LocalPosition().z);
      }
      EXPECT_FALSE(taken > 0 && isGreen) << name << " at " << now;
      // The exchange stores the new value and returns the old one, so the branch is entered only
      // when a train has just reached a track farther from the lights than those taken before.
      // Trains that stay or leave give no rise and are not counted.
      if (taken > std::exchange(crossing.taken, taken)) {
        crossing.trains++;
        // The way past the farthest taken track, driven at 10 per second, plus the delay of the
        // player. With taken = 4 that is 6.65 / 10 + 0.9, so the last green must be more than
        // 1.565 seconds ago.
        EXPECT_GT(now - crossing.greenAt, (taken + 2.65) / 10 + reaction) << name;
      }
    }
  }
  // Without this a crossing where no train came would pass all the checks above unnoticed.
  for (const auto& [name, crossing] : crossings) EXPECT_GE(crossing.trains, 2) << name;
}

// On a road with trains and animals or tractors, the one light speaks for all of them.
TEST_F(Pellock, NoLightIsRedForNothing) {
  constexpr double step = 0.05;
  constexpr float near = 6, taken = 2;  // metres from the middle of the street
  int32_t roads = 0;
  for (DataLevel* level : Levels()->ItemsOf<DataLevel>()) {
    const std::string name = level->Reference()->Prefab();
    auto* road = BehaviourBase::ResourcesLoader()->Load<LevelGenerator>(name);
    const auto hasLights = [](engine::SceneObject* piece) { return piece->transform->Find("Right/Red"); };
    const auto lit = std::ranges::find_if(road->roads, hasLights);
    // Only mixed roads are of interest: those without lights have nothing to check, and where all
    // pieces have lights, no obstacle depends on the light of another piece.
    if (lit == road->roads.end() || std::ranges::all_of(road->roads, hasLights)) continue;
    roads++;
    const engine::Transform* lamp = nullptr;
    std::map<engine::SceneObject*, bool> crossings;  // and whether somebody has crossed at this red light
    for (engine::SceneObject* piece : road->roads) {
      engine::SceneObject* crossing = engine::Instantiate(piece);
      // All copies share one place. Its x is 0, so the world x of an obstacle is its distance from
      // the middle of the street.
      crossing->transform->SetPosition({0, 0, -200});  // where no car stands
      if (hasLights(crossing)) lamp = crossing->transform->Find("Right/Red");
      crossings[crossing] = false;
    }
    int32_t reds = 0;
    bool wasRed = false;
    for (double now = 0; now < 60; now += step) {
      client->Frame(step);
      const bool isRed = lamp->LocalScale().x > 1;
      for (auto& [crossing, isUsed] : crossings) {
        // In the first green frame wasRed still holds the frame before, so at that moment each
        // crossing must have been used during the red just ended. Then the marks are cleared for
        // the next red. In later green frames wasRed is false and nothing is demanded.
        if (!isRed) {
          EXPECT_TRUE(isUsed || !wasRed) << name << ", " << crossing->name << " at " << now;
          isUsed = false;
        }
        for (const engine::Transform* child : crossing->transform->Children()) {
          if (child->object->tag != UnitPellock::obstacleTag) continue;
          // Multiplying by the direction gives one sign for both ways: positive means still to
          // come, negative means already past. At x = -5 with Right().x = -1 the result is 5, so 5
          // metres are left.
          const float ahead = child->Position().x * child->Right().x;
          isUsed |= isRed && std::abs(ahead) < taken;
          // At green an obstacle must either have passed the middle or be more than 6 metres
          // before it.
          EXPECT_TRUE(isRed || ahead < 0 || ahead > near)
              << name << ", " << child->object->name << " at " << now;
        }
      }
      // Counts finished reds, since a red is complete only at its change to green. Four of them in
      // 60 seconds show that the checks above had something to look at.
      if (wasRed && !isRed) reds++;
      wasRed = isRed;
    }
    EXPECT_GE(reds, 4) << name;
    // The next road gets copies of its own, and these must not run along with them.
    for (const auto& [crossing, isUsed] : crossings) engine::Scenes::Destroy(crossing);
  }
  EXPECT_GE(roads, 2);
}

// The trains pause while nobody touches the game.
TEST_F(Pellock, TheLightStaysGreenForWhoHasReadTheHintForLong) {
  Play();
  client->Run(20);
  Hold(true);
  client->Run(2);
  EXPECT_TRUE(IsGreen());
}

// Cows and tractors know no lights.
class PellockFieldWay : public Pellock {
 protected:
  // Goes to a level directly, without winning those before it. The seed is set after the road has
  // been prepared, so it governs what happens during the drive and makes it repeatable. The start
  // is sent as a message in place of a click on the button.
  void Enter(int64_t level) {
    Levels()->SetLevel(level);
    Game()->PrepareToStartGame();
    client->Run(0.2);
    client->random.Seed(7);
    BehaviourBase::UI()->Reaction(Message::ToBattle, {});
    ASSERT_EQ(CurrentPage(), Page::GameMode);
  }
  static bool IsFieldWay(const engine::Transform* crossing) { return !crossing->Find("Right/Red"); }
  // A crossing without lights is recognised by its obstacles: their parent is the crossing, and it
  // has no red lamp.
  bool HasFieldWay() {
    return std::ranges::any_of(client->scenes.FindTagged("Collider"), [](engine::SceneObject* other) {
      return IsFieldWay(other->transform->Parent());
    });
  }
  // Whether the road has such a crossing, and no road before it had the same mixture.
  bool IsNewFieldWay() {
    // The names of all pieces in their order form the key, so the same pieces in another order
    // count as new. The call has an effect: it stores the key, and a second call for the same road
    // gives false. Roads without a field way are not stored, because the first condition already
    // fails.
    std::string mixture;
    for (const engine::SceneObject* crossing : Road()->roads) mixture += crossing->name;
    return HasFieldWay() && mixtures.insert(mixture).second;
  }
  // For a driver who looks as far as a narrow screen shows. Who is new waits until those that have passed are
  // out of sight, too.
  bool IsFree(float behind = 2.6f) {
    // Where there are lights they come first: at red the way is not free, whatever the field ways
    // look like. The test for an empty list has to precede IsGreen.
    if (!client->scenes.FindTagged("Signal").empty() && !IsGreen()) return false;
    constexpr float view = 9;
    return std::ranges::none_of(client->scenes.FindTagged("Collider"), [&](engine::SceneObject* other) {
      // All of them look to their left, also those that were turned round.
      const float ahead = other->transform->Position().x * other->transform->Right().x;
      // An obstacle blocks from 9 before the middle until it is behind past it. One that is 3 past
      // no longer matters with 2.6, but still does with 10, so the careful driver waits longer.
      return IsFieldWay(other->transform->Parent()) && ahead > -behind && ahead < view;
    });
  }
  std::set<std::string> mixtures;
  double time = 0;  // the seconds of the last drive
  // With the reaction of a player.
  Page Drive(const std::function<bool()>& isFree) {
    constexpr double step = 0.05, reaction = 0.35;
    double freeFor = 0, takenFor = 0;
    for (time = 0; time < 150 && CurrentPage() == Page::GameMode; time += step) {
      const bool free = isFree();
      // One of the two counters is back at 0 in each frame. The pointer follows only when an
      // answer has lasted more than 0.35 seconds, about eight frames, so a gap shorter than that
      // is not used.
      freeFor = free ? freeFor + step : 0;
      takenFor = free ? 0 : takenFor + step;
      if (freeFor > reaction) Hold(true);
      if (takenFor > reaction) Hold(false);
      client->Frame(step);
    }
    Hold(false);
    return CurrentPage();
  }
};

TEST_F(PellockFieldWay, LeadsHomeWhoeverLooks) {
  int32_t roads = 0;
  for (int64_t level = 0; level < std::ssize(Levels()->Items()); level++) {
    // The first value is the quick driver, the second the one who is new.
    for (const float behind : {2.6f, 10.0f}) {
      Enter(level);
      // Asked only in the first pass, since the second would find the mixture already stored. The
      // break then skips both drives of this level.
      if (behind < 3 && !IsNewFieldWay()) break;
      // Counts drives and not roads: each mixture is driven twice, so the 8 demanded below mean
      // four mixtures.
      roads++;
      const std::string road = Levels()->ItemsOf<DataLevel>()[level]->Reference()->Prefab();
      EXPECT_EQ(Drive([&] { return IsFree(behind); }), Page::Result) << road;
      EXPECT_LT(time, 80) << road << " is mostly waiting";
    }
  }
  EXPECT_GE(roads, 8);
}

// Where trains pass too, the first cars may be at another crossing, out of sight.
TEST_F(PellockFieldWay, IsFreeAtAGreenLight) {
  int32_t roads = 0;
  for (int64_t level = 0; level < std::ssize(Levels()->Items()); level++) {
    Enter(level);
    // Roads without lights are dropped before IsNewFieldWay is asked, so they are not stored
    // either.
    if (client->scenes.FindTagged("Signal").empty() || !IsNewFieldWay()) continue;
    roads++;
    client->Run(20);  // who only looks on
    // This driver looks at the light and at nothing else, so it must also cover the field ways of
    // the road.
    EXPECT_EQ(Drive([&] { return IsGreen(); }), Page::Result)
        << Levels()->ItemsOf<DataLevel>()[level]->Reference()->Prefab();
  }
  EXPECT_GE(roads, 2);
}

TEST_F(PellockFieldWay, IsNotLeftToWhoeverWaits) {
  Enter(9);
  // Unlike the trains, which pause for an idle player, these have to keep coming: after 30 seconds
  // without a touch the way must be blocked again within 27 more.
  client->Run(30);
  RunUntil(
      *client, "the tractors come again", [&] { return !IsFree(); }, 27);
}

TEST_F(PellockFieldWay, IsNoPlaceToDriveBlindly) {
  Enter(3);
  client->Run(0.1);
  EXPECT_FALSE(client->driver.IsActive("Run/Signal"));
  // Holding without a look must end in a crash, otherwise the field way would be no obstacle.
  EXPECT_EQ(Drive([] { return true; }), Page::Fail);
  client->Run(1.2);
  EXPECT_EQ(client->driver.Text("Fail(Clone)/Window/Text"),
            "Cows use all crossings at once.\nGo when the way is free");
}

TEST_F(Pellock, StarsBuildTheWorkshop) {
  auto* stars = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft");
  Tap("Menu(Clone)/Cars");
  Tap("Workshop/Upgrade");  // he can't pay
  EXPECT_EQ(client->driver.Text("Workshop/Grade"), "0/10");
  Tap("List/Window/Close");
  // The ten parts cost 600 together, and the 30 on top must be left over at the end.
  stars->Set(10 * 60 + 30);
  Play();
  Tap("Run/Home");
  Tap("Leave(Clone)/Window/Close");  // a touch by mistake costs nothing
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  // Escape switches back and forth between the game and the question whether to leave. The odd
  // number of presses ends on the question, which is answered next.
  for (const Page page : {Page::ApplyExit, Page::GameMode, Page::ApplyExit}) {
    client->driver.Press(engine::Key::Escape);
    client->Run(0.4);
    EXPECT_EQ(CurrentPage(), page);
  }
  Tap("Leave(Clone)/Window/Leave");
  WaitForCars();
  EXPECT_TRUE(client->driver.IsActive("Menu(Clone)/Cars/Mark"));
  const auto* flags = client->scenes.First<WorkshopController>()->gradeParts.front().Get();
  EXPECT_FALSE(flags->IsActive());
  Tap("Menu(Clone)/Cars");
  Tap("Workshop/Upgrade");
  // Comes 0.4 seconds after the first tap and must not buy anything: the grade is 1/10 and not
  // 2/10. Build waits 0.7 seconds in all, so its taps do count.
  Tap("Workshop/Upgrade");  // a double tap
  EXPECT_EQ(client->driver.Text("Workshop/Grade"), "1/10");
  EXPECT_FALSE(client->driver.IsActive("Workshop/Complete"));
  EXPECT_TRUE(flags->IsActive());
  for (int32_t i = 0; i < 9; i++) Build();
  EXPECT_EQ(client->driver.Text("Workshop/Grade"), "10/10");
  EXPECT_EQ(stars->Value(), 30);
  EXPECT_FALSE(client->driver.IsActive("Workshop/Upgrade"));
  EXPECT_TRUE(client->driver.IsActive("Workshop/Complete"));
  EXPECT_FALSE(client->driver.IsActive("Menu(Clone)/Cars/Mark"));
  EXPECT_EQ(client->driver.Text("Workshop/Complete"), "Done! See it at\nthe road's end.\nNext: Farm");
  EXPECT_TRUE(client->scenes.First<WorkshopController>()->gradeParts.back()->IsActive());
  Tap("List/Window/Close");
  // It stands there until he has come by.
  Play();
  Tap("Run/Home");
  Tap("Leave(Clone)/Window/Leave");
  WaitForCars();
}

TEST(PellockOnAWideScreen, TheGarageFitsFromItsFirstPicture) {
  // The size is set by prepare, before the game builds its first page, because the test is about
  // the first layout and not about a later change.
  TestClient client({.project = "pellock", .prepare = [](engine::Client& fresh) {
                       fresh.Of<engine::Screen>().width = 1280;
                       fresh.Of<engine::Screen>().height = 720;
                     }});
  client.Run(3);
  // Pressed and released directly, since Tap would let 0.4 seconds pass and the first picture of
  // the garage would be missed.
  client.driver.Press("Menu(Clone)/Cars");
  client.driver.Release();
  RunUntil(
      client, "the garage opens", [&] { return client.driver.IsActive("Menu(Clone)/List"); }, 2);
  const engine::Vector2 first = client.driver.Position("List/Window/Title");
  client.Run(0.5);
  // If the layout were corrected only after opening, the title would move within this half second.
  EXPECT_LT(first.DistanceTo(client.driver.Position("List/Window/Title")), 2);
}

// What is complete makes way for the next as soon as another road is laid; only after the last there is
// nothing to buy any more. No part costs much more than the one before.
TEST_F(Pellock, StarsBuildOnePlaceAfterAnother) {
  auto* stars = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft");
  // Enough that no part is refused for want of stars, so the button can vanish only because a
  // place is complete.
  stars->Set(1e6);
  std::vector<double> prices;
  const auto build = [&] {
    Tap("Menu(Clone)/Cars");
    for (int32_t i = 0; i < 10 && client->driver.IsActive("Workshop/Upgrade"); i++) {
      // The price is the difference in coins around a single purchase, so stars collected on the
      // road between two places don't disturb it.
      const double before = Coins();
      Build();
      prices.push_back(before - Coins());
    }
  };
  std::vector<std::string> places;
  constexpr int32_t last = 3;
  for (int32_t i = 0; i <= last; i++) {
    build();
    places.push_back(client->driver.Text("Workshop/Name"));
    client->Picture("pellock-place-" + std::to_string(i));
    // After the last place there is no further road to drive, and the garage stays open for the
    // checks below.
    if (i == last) break;
    Tap("List/Window/Close");
    Play();
    Win();
    Tap("Result(Clone)/Window/Ways/Next");
    WaitForCars();
  }
  EXPECT_THAT(places, ElementsAre("Workshop", "Farm", "Funfair", "Station"));
  // The parts of the four places in the order of building. They lie in one list, so the limits
  // below also hold from the last part of one place to the first of the next: after a price of 60
  // the following one may be 60 to 102.
  ASSERT_EQ(prices.size(), 10 + 6 + 8 + 8);
  for (size_t i = 1; i < prices.size(); i++) {
    EXPECT_GE(prices[i], prices[i - 1]) << i;
    EXPECT_LE(prices[i], prices[i - 1] * 1.7) << i;
  }
  EXPECT_EQ(client->driver.Text("Workshop/Complete"), "All built!");
  const auto* station = client->scenes.First<WorkshopController>();
  EXPECT_EQ(station->workshop.ReferenceId(), "workshops.station");
  EXPECT_TRUE(station->gradeParts.back()->IsActive());
}

// Nobody pays stars for what is beside the picture or behind the window with the result.
TEST_F(Pellock, AllThatTheStarsBuildIsSeenAtTheEndOfTheRoad) {
  auto* camera = client->scenes.First<WENDRAKE::CameraSystemResque>();
  for (const char* path : {"Town/Workshop", "Town/Farm", "Town/Fair", "Town/Station"}) {
    auto* place = engine::Instantiate(BehaviourBase::ResourcesLoader()->Load<WorkshopController>(path));
    // The place brings its own viewpoint, and the camera gets 3 seconds to reach it before
    // anything is measured.
    camera->SetTarget(place->transform->Find("cam"));
    client->Run(3);
    for (const auto& part : place->gradeParts) {
      Vector3 sum;
      float count = 0;
      for (const auto* renderer : part->GetAllBelow<engine::MeshRenderer>(true)) {
        for (const Vector3& vertex : renderer->mesh->vertices) {
          // Viewport coordinates run from 0 to 1 across the picture, whatever its size. Each
          // vertex weighs the same, so the mean leans towards finely divided meshes.
          sum = sum + camera->Camera()->WorldToViewport(renderer->transform->PointToWorld(vertex));
          count++;
        }
      }
      // A part without vertices gives a division by zero, and the resulting infinite or undefined
      // numbers fail the comparison below, so an empty part is noticed too.
      const Vector3 middle = sum * (1 / count);
      // The lower limit for y is much higher than the others, because the window with the result
      // covers the lower part of the picture.
      EXPECT_TRUE(middle.x > 0.05f && middle.x < 0.95f && middle.y > 0.42f && middle.y < 1)
          << path << " " << part->name << " " << middle.x << " " << middle.y;
    }
    engine::Scenes::Destroy(place->object);
  }
}

TEST_F(Pellock, AnEveningBringsNoRoadTwice) {
  std::set<std::string> roads;
  for (DataLevel* level : Levels()->ItemsOf<DataLevel>()) {
    // insert reports false in second when the prefab was already there, and the message then names
    // it.
    EXPECT_TRUE(roads.insert(level->Reference()->Prefab()).second) << level->Reference()->Prefab();
  }
  EXPECT_GE(roads.size(), 60);
}

TEST_F(Pellock, TheHudRepeatsTheLightsOfTheCrossings) {
  Play();
  Hold(true);  // until then no train comes
  client->Run(0.1);
  Hold(false);
  // Waiting for red, green and red again catches both changes, and not just the state at the
  // start.
  for (const bool isRed : {true, false, true}) {
    const auto* lamp = client->scenes.FindTagged("Signal").front();
    RunUntil(
        *client, "the lights change", [&] { return (lamp->transform->LocalScale().x > 1) == isRed; }, 25);
    // The HUD may follow the lamp one frame later.
    client->driver.Frame();
    EXPECT_EQ(client->driver.IsActive("Run/Signal/Red/Lit"), isRed);
    EXPECT_EQ(client->driver.IsActive("Run/Signal/Green/Lit"), !isRed);
  }
}

TEST_F(Pellock, ATrainTurnsUpAndVanishesOutsideAWideScreen) {
  const engine::Transform* train = client->scenes.FindTagged("Collider").front()->transform;
  float before = train->Position().x;
  int32_t jumps = 0;
  for (int32_t i = 0; i < 10 * 60; i++) {
    client->driver.Frame();
    const float now = train->Position().x;
    // The train drives towards smaller x, so x grows only when it is put back to its start. Such a
    // jump must begin left of -55 and end right of 55, for example from -60 to 60, where even a
    // wide screen doesn't show it.
    if (now > before + 1) {
      jumps++;
      EXPECT_LT(before, -55);
      EXPECT_GT(now, 55);
    }
    before = now;
  }
  EXPECT_GE(jumps, 1);
}

TEST_F(Pellock, ATrainEndsTheRun) {
  Play();
  MessageRecorder messages(StaticType::UI);
  Hold(true);
  RunUntil(
      *client, "a train comes", [&] { return CurrentPage() == Page::Fail; }, 30);
  Hold(false);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<float>(), 0);
  EXPECT_FALSE(messages.Last(Message::RequestPage).Get<bool>());
  EXPECT_TRUE(std::ranges::none_of(Cars(), [](UnitPellock* car) { return car->InputOn; }));
  client->Run(0.5);
  // After 0.5 seconds the window is still invisible, after 1.1 it is fully there.
  EXPECT_EQ(client->driver.Alpha("Fail(Clone)/Window"), 0);  // the crash is seen first
  client->Run(0.6);
  EXPECT_EQ(client->driver.Alpha("Fail(Clone)/Window"), 1);
  client->Picture("pellock-crash");
  // From now on a run needs five cars.
  Cars().resize(4);
  // With four cars the message to start must change nothing: the page remains Fail.
  BehaviourBase::UI()->Reaction(Message::ToBattle, {});
  EXPECT_EQ(CurrentPage(), Page::Fail);
  // He is back on the road at once, and nobody drives before he says so.
  Tap("Fail(Clone)/Window/Again");
  EXPECT_EQ(CurrentPage(), Page::GameMode);
  ASSERT_EQ(Cars().size(), 6);
  EXPECT_EQ(Cars()[5]->CurrentLine(), 5);
  // The new run has obstacles of its own, and one of them could end it before the front car is
  // over.
  CancelTrains();
  Hold(true);
  client->Run(1.5);
  EXPECT_EQ(Cars()[5]->CurrentBlock(), 1);
}

// Two cars crash and then the rearmost one arrives at the end of the road. The first crash
// decides: one request for a page, the fail page, no step to the next level, and the camera on the
// car that crashed first.
TEST_F(Pellock, ACrashIsTheEndWhateverTheOthersDo) {
  Play();
  MessageRecorder messages(StaticType::UI);
  Cars()[1]->Stop(false);
  Cars()[2]->Stop(false);
  // Stage and index are set by hand to make this the last car at the end of the road, so that
  // Stop(true) would win the level if no crash had come before.
  Cars()[0]->CurrentStage = 6;
  Cars()[0]->CurrentIndex = 0;
  Cars()[0]->Stop(true);
  client->Run(0.5);
  EXPECT_EQ(messages.Count(Message::RequestPage), 1);
  EXPECT_EQ(CurrentPage(), Page::Fail);
  EXPECT_EQ(Levels()->Current(), 0);
  EXPECT_EQ(client->scenes.First<WENDRAKE::CameraSystemResque>()->target, Cars()[1]->transform);
  client->Run(1);
  Tap("Fail(Clone)/Window/Close");  // the way to the garage
  EXPECT_EQ(CurrentPage(), Page::Base);
  WaitForCars();
  Play();
  EXPECT_EQ(Cars().size(), 6);
}

TEST_F(Pellock, SlowFramesCarryNoCarPastItsSlot) {
  CancelTrains();
  Play();
  Hold(true);
  // Every twentieth frame lasts 0.3 seconds, the others 0.1. At most 1199 frames make about 132
  // seconds, in which a constantly held pointer must bring all cars home although they cover a
  // long way in one frame.
  for (int32_t i = 1; i < 1200 && CurrentPage() == Page::GameMode; i++)
    client->Frame(i % 20 == 0 ? 0.3 : 0.1);
  EXPECT_EQ(CurrentPage(), Page::Result);
}

TEST_F(Pellock, KeysForDevelopers) {
  // G lays a longer road with 12 cars and 8 sections and lets the cars drive without the start
  // button.
  client->driver.Press(engine::Key::G);
  client->Run(0.1);
  EXPECT_EQ(Cars().size(), 12);
  EXPECT_TRUE(Cars().back()->InputOn);
  EXPECT_EQ(Road()->SectionCount(), 8);
  auto& input = client->Of<engine::Input>();
  input.Press(engine::Key::P);
  for (int32_t i = 0; i < 8; i++) client->driver.Frame();
  input.Release(engine::Key::P);
  client->driver.Frame();
  EXPECT_NE(client->scenes.Find("cube_0/6"), nullptr);
  // The cubes count slots from 1 and GetPoint counts from 0, so cube 2 of section 1 stands at
  // point 1 of that section.
  EXPECT_EQ(client->scenes.Find("cube_1/2")->transform->Position(), Road()->GetPoint(1, 1)->Position());
  client->driver.Press(engine::Key::G);
  client->Run(0.1);
  EXPECT_EQ(client->scenes.Find("cube_0/6"), nullptr);

  // Players have none of them.
  Launch("", true);
  client->driver.Press(engine::Key::G);
  client->Run(0.1);
  EXPECT_EQ(Cars().size(), 6);
}

// Sections from pieces that are named after their sizes.
class PellockRoad : public Pellock {
 protected:
  void SetUp() override {
    Launch();
    road = engine::SceneObject::Create("Road")->Add<LevelGenerator>();
    road->root = road->transform;
    road->finalPart = {ReferenceType::Workshop, "workshops.garage"};
  }
  // A piece with one slot per unit of length: for size 2 they are end_point1 at z = 1 and
  // end_point2 at z = 2. Doubled braces are those that Format shall leave in the JSON, and the
  // comma precedes all slots but the first.
  engine::SceneObject* Piece(int32_t size) {
    std::string slots;
    for (int32_t i = 1; i <= size; i++)
      slots += engine::Text::Format(R"({0}"end_point{1}": {{"Transform": {{"position": [0, 0, {1}]}}}})",
                                    i > 1 ? "," : "", i);
    engine::SceneObject* piece = client->Make(R"({"SectionController": {"count": )" + std::to_string(size) +
                                              R"(}, "children": {)" + slots + "}}");
    piece->name = std::to_string(size);
    return piece;
  }
  std::vector<std::string> Sizes() {
    std::vector<std::string> sections;
    for (engine::Transform* piece : road->transform->Children()) {
      if (sections.empty() || piece->object->name[0] == 'R') sections.emplace_back();
      if (piece->object->name[0] != 'R') sections.back() += piece->object->name[0];
    }
    return sections;
  }

  LevelGenerator* road = nullptr;
};

TEST_F(PellockRoad, PiecesFillTheRoomOfEachSection) {
  road->startItems = {Piece(3)};
  road->innerItems = {Piece(1), Piece(2)};
  road->endItems = {Piece(1)};
  for (int32_t i = 0; i < 20; i++) {
    road->sectionCount = 1;
    road->Generate(5);
    // Generate(5) asks for 5 slots from the start and inner pieces together, and the end piece
    // comes on top. The start piece takes 3, so the inner ones fill 2, then follow 1 for the end
    // and 1 for the workshop, 7 in all.
    EXPECT_THAT(road->PointsCount(0), 3 + 2 + 1 + 1);  // with that of the workshop
    const int32_t pieces = road->transform->ChildCount();
    // The two inner slots are one piece of size 2 or two of size 1, so with start, end and
    // workshop there are 4 or 5 pieces.
    EXPECT_TRUE(pieces == 4 || pieces == 5) << pieces;
    client->driver.Frame();
  }
  // A large end piece gives the sections behind it more room, and never ends the first one.
  road->startItems = {Piece(1)};
  road->innerItems = {Piece(1)};
  road->endItems = {Piece(2), Piece(1)};
  road->sectionCount = 3;
  bool hasGrown = false;
  for (int32_t i = 0; i < 20; i++) {
    road->Generate(2);
    EXPECT_EQ(road->PointsCount(0), 3);
    // The usual count is 1 + 1 + 1 = 3, with the large end piece 1 + 1 + 2 = 4. The last section
    // has at least 1 + 1 + 1 slots and the workshop, so 4, and one more inner slot after a large
    // end.
    const bool isLarge = road->PointsCount(1) == 4;
    hasGrown |= isLarge;
    EXPECT_GE(road->PointsCount(2), isLarge ? 5 : 4);
    client->driver.Frame();
  }
  // The end pieces are drawn at random, and 20 rounds are meant to bring the large one at least
  // once.
  EXPECT_TRUE(hasGrown);
  // The second piece begins where the first one ends, at z = 1, and its own slot lies 1 further.
  // Indices outside the road give null or a count of 0 and no error.
  EXPECT_EQ(road->GetPoint(0, 1)->Position().z, 2);
  EXPECT_EQ(road->GetPoint(-1, 0), nullptr);
  EXPECT_EQ(road->GetPoint(0, -1), nullptr);
  EXPECT_EQ(road->GetPoint(0, 99), nullptr);
  EXPECT_EQ(road->PointsCount(7), 0);
  EXPECT_EQ(road->GetCameraPoint(1), nullptr);  // the workshop has the only one
}

TEST_F(PellockRoad, PiecesThatDontFitEndTheSection) {
  road->startItems = {Piece(1)};
  road->innerItems = {Piece(3)};
  road->endItems = {Piece(2)};
  road->sectionCount = 1;
  // The start takes 1 of 3 slots, so 2 are left and a piece of 3 doesn't fit. The end piece of 2
  // is too large as well. Both are reported and left out, and only the start and the workshop
  // remain.
  engine::ExpectedError inner("There is no inner piece of the size 2 or less");
  engine::ExpectedError end("There is no end piece of the size 1 or less");
  road->Generate(3);
  EXPECT_EQ(road->PointsCount(0), 1 + 1);
}

TEST_F(Pellock, WorkshopsAndCarsAreBoughtAndRaised) {
  auto* workshops = ExtensionsBase::GetDatas<DataWorkshops>(ReferenceType::Workshops);
  auto* garage = workshops->GetItem<DataWorkshop>("workshops.garage");
  auto* coins = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft");
  IPayer* payer = BehaviourBase::Payer();
  EXPECT_EQ(workshops->Current(), garage);  // the default one
  // -1 stands for not bought yet; the grades proper begin at 0.
  EXPECT_EQ(garage->Grade(), -1);
  EXPECT_FALSE(garage->Buy(garage->Reference()->Price(), payer));
  // The price is 60, so 20 must remain of the 80.
  coins->Set(80);
  EXPECT_TRUE(garage->Buy(garage->Reference()->Price(), payer));
  EXPECT_EQ(coins->Value(), 20);
  const int64_t last = garage->Reference()->MaxGrade();
  // Two calls more than there are grades: the surplus ones must not lift it over the maximum.
  for (int64_t i = 0; i < last + 2; i++) garage->GradeUp();
  EXPECT_EQ(garage->Grade(), last);
  EXPECT_TRUE(garage->Complete());
  // A fraction is cut off, so 2.7 becomes grade 2. The reward of 1 then makes it 3, which is what
  // the next launch must find.
  garage->SetAmountValue(2.7);
  EXPECT_EQ(garage->Grade(), 2);
  garage->Reward(nullptr, payer, 1);
  workshops->SetCurrent(garage);
  EXPECT_TRUE(Garage()->GetItem<DataUnitPellock>("units.beetle")->GetForFree());
  // A car can be given only once; the second call reports false.
  EXPECT_FALSE(Garage()->GetItem<DataUnitPellock>("units.beetle")->GetForFree());

  Launch();
  // The old pointer belonged to the client that Launch has destroyed.
  garage = ExtensionsBase::GetDatas<DataWorkshops>(ReferenceType::Workshops)
               ->GetItem<DataWorkshop>("workshops.garage");
  EXPECT_EQ(garage->Grade(), 3);
  EXPECT_TRUE(garage->Available());
  EXPECT_TRUE(garage->IsCurrent());
  EXPECT_THAT(Garage()->GetAvailables(), ElementsAre(Garage()->GetItem<DataUnitPellock>("units.beetle")));
  garage->SetAmountValue(-1);
  EXPECT_FALSE(garage->Available());
}

TEST_F(Pellock, NothingPilesUpOverManyLevels) {
  Stock stock;
  const auto play = [&](int32_t levels) {
    for (int32_t i = 0; i < levels; i++) {
      Play();
      UnitPellock* last = Cars().front();
      // Puts a car at the end of the road by hand, so a level takes about a second. Even rounds
      // are won and odd ones lost, which exercises both ways back.
      last->CurrentStage = 6;
      last->CurrentIndex = 0;
      last->Stop(i % 2 == 0);
      client->Run(1.1);
      Tap(i % 2 ? "Fail(Clone)/Window/Again" : "Result(Clone)/Window/Ways/Next");
      // Again leads straight into a new run, which has to be left before the next Play. Next leads
      // to the base page, where the cars only have to arrive.
      i % 2 ? Leave() : WaitForCars();
    }
    // The stock can be compared only between equal states, so seed, level and road are set back
    // before each count.
    client->random.Seed(5);  // the same road
    Levels()->SetCurrent(0);
    Game()->PrepareToStartGame();
    client->Run(8);
    stock.ExpectSame();
  };
  // One win and one loss come first, so that whatever is made once and then kept already exists
  // when the long run is compared.
  play(2);
  play(engine::RunLength(6, 50));
}

// What the game itself has no use for.

TEST_F(Pellock, TownsComeAgainAfterTheLastOne) {
  auto* references = New<ReferenceScenesPellock>();
  for (int32_t i = 0; i < 30; i++)
    references->items.push_back(New<ReferenceScenePellock>(New<engine::Dictionary>(
        engine::Dictionary{{"id", "towns." + std::to_string(i)}, {"battles", 3.0 * i}})));
  auto* towns = New<DataScenesPellock>();
  towns->SetReference(references);
  // None of the 30 towns has data yet, so Init reports each of them as added.
  engine::ExpectedError added("Add reference: towns.", 30);
  towns->Init();
  ASSERT_EQ(towns->Items().size(), 30);
  towns->Current = 4;
  EXPECT_EQ(towns->CurrentLevel()->ReferenceId(), "towns.4");
  // Town i needs 3 * i battles, so town 4 needs 12.
  EXPECT_EQ(towns->CurrentLevel()->Reference()->Requirement()->Target(), 12);
  towns->Current = 30;
  // The last index is 29. Beyond it the choice goes back to a late town and not to the first.
  EXPECT_EQ(towns->CurrentLevel()->ReferenceId(), "towns.23");
  EXPECT_EQ(As<ReferenceScenesPellock>(references->Clone())->items[7]->Requirement()->Id(),
            "towns.7.requirement");
}

TEST_F(Pellock, AWorkshopShowsItsGrades) {
  auto* workshop = client
                       ->Make(R"({
    "WorkshopController": {"gradeParts": ["A", "B", "C"]},
    "children": {"A": {"active": false}, "B": {"active": false}, "C": {"active": false}}
  })")
                       ->Get<WorkshopController>();
  const auto shown = [&] {
    return std::ranges::count_if(workshop->gradeParts,
                                 [](engine::SceneObject* part) { return part->IsActive(); });
  };
  workshop->Upgrade();
  workshop->Upgrade();
  EXPECT_EQ(shown(), 2);
  // Five upgrades for three parts: the two surplus ones must do nothing.
  for (int32_t i = 0; i < 3; i++) workshop->Upgrade();
  EXPECT_EQ(shown(), 3);
  workshop->Disable();
  EXPECT_EQ(shown(), 0);
}

TEST_F(Pellock, AnObjectSwingsToItsPoint) {
  auto* mover = client
                    ->Make(R"({
    "children": {
      "Car": {"Transform": {"position": [300, 0, 1]}, "MoveBehaviour": {"targetPoint": "Point"}},
      "Point": {"Transform": {"position": [304, 0, 30]}}
    }
  })")
                    ->GetBelow<MoveBehaviour>();
  const auto expectAt = [&](const Vector3& place) {
    EXPECT_LT(mover->transform->LocalPosition().DistanceTo(place), 0.01f)
        << mover->transform->LocalPosition().z;
  };
  client->driver.Frame();
  mover->moveOut = true;
  client->Run(0.5);
  EXPECT_GT(mover->transform->LocalEulerAngles().z, 180);  // it leans
  client->Run(1);
  expectAt({304, 0, 30});
  // remainder maps the angle to -180 to 180, so that 359.95 counts as -0.05 and not as far from 0.
  EXPECT_NEAR(std::remainder(mover->transform->LocalEulerAngles().z, 360), 0, 0.1f);
  mover->reset = true;
  client->driver.Frame();
  expectAt({300, 0, 1});
  mover->move = true;
  client->Run(2);
  // move goes straight along z and keeps x = 300, while moveOut also went over to x = 304.
  expectAt({300, 0, 30});
  // With both flags set reset wins, and the object stays at its start.
  mover->moveIn = mover->reset = true;
  client->Run(0.2);
  expectAt({300, 0, 1});
  // A third of a metre in each frame; near the point it turns in.
  mover->moveIn = true;
  // From z = 1 to 11 are 30 steps of a third, so one of the 31 frames brings no step.
  for (int32_t i = 0; i < 31; i++) client->driver.Frame();
  expectAt({300, 0, 11});
  client->Run(3.2);
  EXPECT_NEAR(mover->transform->LocalEulerAngles().y, 90, 1);
  const auto sets = {&MoveBehaviour::MoveIn1, &MoveBehaviour::MoveIn2, &MoveBehaviour::MoveIn3};
  // The three variants are called directly with the point, each from the start position, and must
  // end facing the opposite way to moveIn: 270 degrees in place of 90.
  for (const auto set : sets) {
    mover->reset = true;
    client->driver.Frame();
    (mover->*set)(mover->targetPoint);
    client->Run(4);
    EXPECT_NEAR(mover->transform->LocalEulerAngles().y, 270, 1);
  }
}

TEST_F(Pellock, ARoadOfBlocksForCars) {
  Launch("pellock-more");
  auto* level = client->Make(R"({"template": "Blocks/Level"})")->Get<LevelPellock>();
  level->Generate(3);
  level->Init();
  EXPECT_EQ(level->GetNeutralCount(0), 3);
  EXPECT_EQ(level->GetNeutralCount(1), 4);
  EXPECT_EQ(level->GetBlock(1, 0)->Position().z, 3 * 4 + 6 + 2);
  level->SetAnimals("Prefabs/vehicles/vehicles.logic", {client->Make(R"({"template": "Cars/Beetle"})")});
  auto* waiting = As<UnitPellock>(level->GetAnimal());
  EXPECT_EQ(waiting->CurrentBlock(), 1);
  EXPECT_EQ(waiting->OriginalLine(), 6);
  EXPECT_EQ(waiting->Target()->transform, level->GetBlock(1, 3));
  // One car was handed in, so the second request finds none left.
  EXPECT_EQ(level->GetAnimal(), nullptr);
  level->ResetSpawns();
  client->Run(0.5);
  EXPECT_EQ(level->spawns.front()->Spawned().size(), 1);

  // Two in a chain.
  auto* second = client->Make(R"({"template": "Prefabs/vehicles/vehicles.logic"})")->Get<UnitPellock>();
  // The second unit is placed by hand and marked as arrived by hand, because no frame runs from
  // here on.
  second->Init(true, "Second", 2, level);
  second->SetSpeed(New<Clamper>(4.0f, 4.0f, 10.0f));
  waiting->SetNextUnit(second);
  second->OnTarget = true;
  EXPECT_TRUE(waiting->ReachedTarget());
  EXPECT_FALSE(second->ReachedTargetPrev());
  EXPECT_TRUE(waiting->BlockComplete(0));
}

}  // namespace
}  // namespace Morvik::PELLOCK
