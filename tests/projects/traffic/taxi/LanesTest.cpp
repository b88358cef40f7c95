/*
 * Tests the lanes that send out cars and trains, and what the taxi meets on them: batches, halts
 * after a crash, crossings, railways with their signals, shared models and generated roads. Many
 * tests build a lane of their own far away from the level, at x = 500 or 600, and find its cars
 * again by their position. Others take the lanes of a real level, set the taxi down by hand and
 * start a train through its reactor. Spawning goes on over time, so the moments of the checks are
 * chosen to fall between two cars.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "core/services/ExtensionsBase.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/taxi/level/BlockGenerator.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "projects/traffic/taxi/level/SpawnTraffic.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"
#include "tests/support/ExpectNear.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"

namespace Morvik {
namespace {

using engine::Vector3;

class Lanes : public testing::Test {
 protected:
  // Far from the level, and so long that nobody reaches its end.
  SpawnTraffic* Lane(const std::string& fields, float x = 500) {
    // The start delay is zero, so the first car comes at once and the times in the tests can be
    // counted from Spawn. The given fields are pasted into the same object and must be valid JSON
    // without a trailing comma.
    engine::SceneObject* lane = game.client.Make(R"({
      "template": "Roads/Lane", "SpawnTraffic": {"startDelay": [0, 0, 0], )" +
                                                 fields + R"(},
      "children": {"Way": {"children": {"Point": [{}, {"Transform": {"position": [0, 0, 9000]}}]}}}
    })");
    lane->transform->SetPosition({x, 0, 0});
    return lane->Get<SpawnTraffic>();
  }
  std::vector<VehicleTraffic*> CarsAt(float x) {
    std::vector<VehicleTraffic*> cars = game.client.scenes.All<VehicleTraffic>();
    // Twenty metres to either side keep the lanes at 500 and 600 apart, and both away from the
    // level's own traffic.
    std::erase_if(cars, [&](auto* car) { return std::abs(car->transform->Position().x - x) > 20; });
    return cars;
  }

  TaxiGame game;
};

TEST_F(Lanes, ABatchFollowsTheOther) {
  Lane(R"("team": 2, "count": 2, "cycles": 3, "spawnDelay": [1.5, 1.5, 1.5], "cycleDelay": [3, 3, 3])")
      ->Spawn();
  // One entry for each car, with the time at which it was first seen. This works because none of
  // them leaves its long lane meanwhile.
  std::vector<double> times;
  for (double time = 0; time < 20; time += 0.1) {
    while (times.size() < CarsAt(500).size()) times.push_back(time);
    game.client.Run(0.1);
  }
  // The spawn delay also follows the last car of a batch, and the cycle delay comes on top: 1.5 +
  // 1.5 + 3 = 6. So a new batch begins every 6 s, three times in all.
  const std::vector<double> wanted = {0, 1.5, 6, 7.5, 12, 13.5};
  ASSERT_EQ(times.size(), wanted.size());
  for (size_t i = 0; i < times.size(); i++) EXPECT_NEAR(times[i], wanted[i], 0.25) << i;
}

TEST_F(Lanes, ACrashHaltsItsOwnLaneUntilItIsReset) {
  const std::string fields = R"("team": 1, "count": 9, "spawnDelay": [1.5, 1.5, 1.5])";
  SpawnTraffic* halted = Lane(fields);
  SpawnTraffic* other = Lane(fields, 600);
  halted->Spawn();
  other->Spawn();
  // Cars have come at 0, 1.5 and 3 s, and the next one is due at 4.5 s.
  game.client.Run(3.2);
  ASSERT_EQ(CarsAt(500).size(), 3u);
  CarsAt(500).front()->Crash();
  game.client.Run(3);
  EXPECT_EQ(CarsAt(500).size(), 3u);
  EXPECT_TRUE(std::ranges::none_of(CarsAt(500), [](auto* car) { return car->CanMove(); }));
  // After 6.2 s the other lane has also sent its cars of 4.5 and 6 s, which makes five.
  EXPECT_EQ(CarsAt(600).size(), 5u);
  EXPECT_TRUE(std::ranges::all_of(CarsAt(600), [](auto* car) { return car->CanMove(); }));

  // A reset removes the wreck and the waiting cars and begins from the start: after one second
  // there is just the first new car.
  halted->ResetSpawn();
  game.client.Run(1);
  ASSERT_EQ(CarsAt(500).size(), 1u);
  EXPECT_TRUE(CarsAt(500).front()->CanMove());
  EXPECT_FALSE(CarsAt(500).front()->IsCrashed);
}

TEST_F(Lanes, OnlyTheCrossingOfARevivedTaxiWaitsUntilItDrivesOn) {
  game.GoTo(6);
  const auto isTaken = [&](const SpawnTraffic* lane) {
    constexpr float sight = 30;  // metres to both sides
    const Vector3 start = lane->transform->Position();
    return std::ranges::any_of(game.client.scenes.All<VehicleTraffic>(), [&](VehicleTraffic* car) {
      const Vector3 place = lane->transform->PointToLocal(car->transform->Position());
      // Seen from the lane, the car's z is the way it has gone. The road lies at x = 0, so it is
      // reached after as many metres as the lane starts beside it. With a start at x = -60, a car
      // at z = 45 is 15 m away and within sight. The taxi is left out, as it stands on the
      // crossing itself.
      return car != game.Taxi() && std::abs(place.x) < 1 && std::abs(place.z - std::abs(start.x)) < sight;
    });
  };
  std::vector<SpawnTraffic*> lanes = game.client.scenes.All<SpawnTraffic>();
  std::erase_if(lanes, [](const SpawnTraffic* lane) { return lane->team != 1; });
  game.Start();
  const engine::Transform* crossing = lanes.front()->transform->Parent();
  // Beside the middle of the road and 11 m past the crossing's own origin, so that this crossing
  // is the one concerned by the crash.
  game.Taxi()->SetPosition(crossing->Position() + Vector3{1.9f, 0, 11});
  game.Taxi()->Crash();
  game.Game()->StartGame(true);
  game.client.Run(12);
  // Both directions are checked: its own crossing must be empty, and all the others must have
  // their traffic as usual.
  for (const SpawnTraffic* lane : lanes)
    EXPECT_EQ(isTaken(lane), lane->transform->Parent() != crossing) << lane->transform->Position().z;
  // Ten metres on count as having left, and the lane fills up again.
  game.Taxi()->SetPosition(game.Taxi()->transform->Position() + Vector3{0, 0, 10});
  game.client.Run(12);
  EXPECT_TRUE(isTaken(lanes.front()));
}

TEST_F(Lanes, ATaxiThatIsRevivedBeforeTheGateStillHasToDriveThere) {
  for (int64_t level = 0; level < 12; level++) {
    game.GoTo(level);
    game.Start();
    const Vector3 gate = game.Level()->PlayerSpawn()->Way()->Waypoints().back()->Position();
    // So close to the end a revival could put it at or behind the gate, and the run would be over
    // without him. Input that is still on shows that he has to drive the rest.
    game.Taxi()->SetPosition(gate - Vector3{0, 0, 6});
    game.Taxi()->Crash();
    game.Taxi()->Revive();
    game.client.Run(1);
    EXPECT_TRUE(game.Taxi()->InputOn) << level;
  }
}

TEST_F(Lanes, ATaxiThatATrainHasHitIsRevivedBeforeTheRails) {
  game.GoTo(5);
  game.Start();
  int32_t railways = 0;
  for (const SpawnTraffic* train : game.client.scenes.All<SpawnTraffic>()) {
    // Lanes of team 1 carry cars; trains begin at 2.
    if (train->team < 2) continue;
    railways++;
    const Vector3 railway = train->transform->Parent()->Parent()->Position();
    const float rails = train->transform->Position().z;
    game.Taxi()->SetPosition({railway.x + 1.9f, 0, rails});
    // Called by hand, as the taxi is set down on the rails and doesn't drive up to them.
    train->transform->Parent()->object->Get<SpawnReactor>()->React();
    for (double time = 0; time < 6 && !game.Taxi()->IsCrashed; time += 0.1) game.client.Run(0.1);
    ASSERT_TRUE(game.Taxi()->IsCrashed) << rails;
    game.Game()->StartGame(true);
    game.client.Run(1);
    EXPECT_GT(rails - game.Taxi()->transform->Position().z, 5) << rails;
  }
  // Without this count a level that had lost its railways would pass with an empty loop.
  EXPECT_EQ(railways, 2);
}

TEST_F(Lanes, NoSignalFlashesForATrainThatIsGone) {
  SpawnTraffic* lane = Lane(R"("team": 2, "count": 1, "speed": [26, 26, 30])");
  engine::SceneObject* signal = game.client.Make(R"({"template": "Roads/Signal"})");
  signal->transform->SetPosition({500, 0, 0});
  lane->signals = {signal};
  const auto isRed = [&] { return signal->transform->Find("prop_Light")->object->IsActive(); };
  lane->Spawn();
  game.client.Run(1);
  ASSERT_TRUE(isRed());
  lane->ResetSpawn();
  // Checked without a frame in between, so the reset itself has to switch the light off. The
  // second check, a second later, finds a flash that was still pending.
  EXPECT_FALSE(isRed());
  game.client.Run(1);
  EXPECT_FALSE(isRed());
}

TEST_F(Lanes, TheSignalsStayRedUntilTheLastWagonHasLeftTheRoad) {
  engine::SceneObject* railway = game.client.Make(R"({"template": "Roads/railway"})");
  railway->transform->SetPosition({500, 0, 0});
  railway->GetBelow<SpawnReactor>()->React();
  constexpr double step = 0.05;
  // Seconds of red light before the train is on the road, and seconds that it spends there.
  double warning = 0, passing = 0;
  for (double time = 0; time < 6; time += step) {
    game.client.Run(step);
    bool isRed = true;
    for (const char* signal : {"SignalLeft/prop_Light", "SignalRight/prop_Light"})
      isRed = isRed && railway->transform->Find(signal)->object->IsActive();
    const bool isOnRoad = std::ranges::any_of(CarsAt(500), [](VehicleTraffic* train) {
      constexpr float ahead = 6, behind = 16, edge = 3.5f;  // metres
      const float place = train->transform->Position().x - 500;
      // The train moves towards greater x and reaches 6 m ahead and 16 m behind its position. So
      // it covers the road, 3.5 m to each side of the middle, while its place lies between -9.5
      // and 19.5.
      return place + ahead > -edge && place - behind < edge;
    });
    // Red without a train is allowed, a train without red is not.
    EXPECT_TRUE(isRed || !isOnRoad) << time;
    if (isOnRoad) passing += step;
    if (isRed && passing == 0) warning += step;
  }
  // Had no train come, the check above would have passed for nothing.
  EXPECT_GT(passing, 0.7);
  EXPECT_GT(warning, 2.5);
}

class Railway : public Lanes, public testing::WithParamInterface<const char*> {};

TEST_P(Railway, IsSafeForWhoeverSetsOffWhileItsSignalsAreDark) {
  constexpr float before = 17;  // metres
  auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  // The car is chosen before the level is loaded and started. A slow one needs longer to reach the
  // rails, a long one to clear them.
  cars->SetCurrent(cars->GetByModel(GetParam()));
  game.GoTo(3);
  game.Start();
  VehicleTraffic* taxi = game.Taxi();
  const engine::Transform* railway = game.Level()->transform->Find("Blocks/railway1");
  const float rails = railway->Position().z + 12;
  Way* way = game.Level()->PlayerSpawn()->Way();
  taxi->SetPosition({1.9f, 0, rails - before});
  // Moving the taxi doesn't change where it is heading, so it gets the first point beyond the
  // rails; otherwise it could turn back to one that it has skipped. Such a point must exist, as
  // the result is used unchecked.
  taxi->SetWaypoint(way, *std::ranges::find_if(way->Waypoints(),
                                               [&](Waypoint* point) { return point->Position().z > rails; }));
  railway->object->GetBelow<SpawnReactor>()->React();
  // The train is already on its way, but the light is still dark: the worst moment to set off in
  // good faith.
  game.client.Run(0.4);
  const engine::SceneObject* light = railway->Find("SignalRight/prop_Light")->object;
  ASSERT_FALSE(light->IsActive());
  game.Hold(true);
  for (double time = 0; time < 4 && taxi->transform->Position().z < rails + 8; time += 0.1)
    game.client.Run(0.1);
  // The light must have turned red while he was crossing, or the train wouldn't have been close
  // enough to prove anything.
  EXPECT_TRUE(light->IsActive());
  game.Hold(false);
  game.client.Run(2);  // the train comes
  EXPECT_FALSE(taxi->IsCrashed);
  EXPECT_GT(taxi->transform->Position().z, rails + 6);
}
INSTANTIATE_TEST_SUITE_P(SlowestAndLongestCar, Railway, testing::Values("Sedan", "Limo"));

// Both come from one pool.
TEST_F(Lanes, ATrainIsHeldAtItsHeightAndACarIsNot) {
  const auto constraintsAt = [&](const std::string& speed) {
    SpawnTraffic* lane = Lane(R"("team": 2, "count": 1, "speed": )" + speed);
    lane->Spawn();
    game.client.Run(0.2);
    const engine::BodyConstraints constraints = CarsAt(500).front()->rigidbody->Constraints();
    // Gives the car back to the pool, so that the next lane can take the same one and front()
    // can't return the old one.
    lane->ClearSpawned();
    return constraints;
  };
  using enum engine::BodyConstraints;
  // Both lanes have team 2, so it is the speed that decides. The second call also shows that the
  // frozen height is undone when a car is used again.
  EXPECT_EQ(constraintsAt("[30, 30, 30]"), FreezeRotation | FreezeY);
  EXPECT_EQ(constraintsAt("[7, 7, 7]"), FreezeRotation);
}

// They have the same names.
TEST_F(Lanes, TheTaxiTakesItsOwnParkedModelsAgainAndTheTrafficDoesNot) {
  auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  const auto choose = [&](const std::string& model) {
    cars->SetCurrent(cars->GetByModel(model));
    return game.Taxi()->modelParent->Find(model);
  };
  const engine::Transform* van = choose("Van");
  ASSERT_TRUE(van);
  // The van is put aside by this, and must be neither taken by the traffic nor built a second
  // time.
  choose("Sedan");
  Lane(R"("count": 1, "randomModels": ["Cars/Traffic/Van"])")->Spawn();
  game.client.Run(0.5);
  ASSERT_EQ(CarsAt(500).size(), 1u);
  EXPECT_TRUE(CarsAt(500).front()->modelParent->Find("Van/Near")) << "Nobody can brush past it";
  // The same pointer means that it is the very model from before and not a copy.
  EXPECT_EQ(choose("Van"), van);
}

// The push falls off with the distance, and ends where its radius does.
TEST_F(Lanes, AHeavyCarIsPushedLess) {
  game.Start();
  VehicleTraffic* taxi = game.Taxi();
  const auto pushed = [&](float mass, float distance) {
    auto* other = engine::SceneObject::Create("Other");
    other->tag = "Collider";
    other->transform->SetPosition(taxi->transform->Position() + Vector3{distance, 0, 0});
    auto* body = other->Add<engine::Body>();
    body->SetMass(mass);
    auto* box = other->Add<engine::BoxCollider>();
    box->SetTrigger(true);  // or the road slows it down, depending on its turn
    // Each push begins with an intact taxi in a running game, whatever the one before has done to
    // it.
    taxi->IsCrashed = false;
    taxi->StartGame();
    taxi->CheckCollider(box);
    game.client.Frame(0.02);
    const float speed = body->Velocity().x;
    engine::Scenes::Destroy(other);
    return speed;
  };
  constexpr float step = 0.02f;
  // Double the mass halves both the push and its radius. 1000 at 3 m gives 150 * 0.6 * 0.02 = 1.8,
  // 2000 gives 75 * 0.2 * 0.02 = 0.3, and at 5 m it is beyond its radius of 3.75 m.
  EXPECT_NEAR(pushed(1000, 3), 150 * (1 - 3 / 7.5f) * step, 0.2f);
  EXPECT_NEAR(pushed(2000, 3), 75 * (1 - 3 / 3.75f) * step, 0.2f);
  EXPECT_NEAR(pushed(2000, 5), 0, 0.1f);
}

// As an author would chain a level of his own.
TEST_F(Lanes, AGeneratedRoadLeadsToItsEnd) {
  engine::SceneObject* made = game.client.Make(R"({
    "BlockGenerator": {
      "startBlock": "Roads/street", "endBlock": "Roads/avenue", "mainWay": "Way",
      "blocks": ["Roads/bend.right", "Roads/suburb", "Roads/bend.left", "Roads/bend.left", "Roads/bridge"]
    },
    "children": {"Way": {"Way": {"mode": "OneWay"}}}
  })");
  // The cars of the level would otherwise stand in the way of the generated road.
  for (SpawnTraffic* lane : game.client.scenes.All<SpawnTraffic>()) lane->ClearSpawned();
  game.Level()->object->SetActive(false);  // it lies at the same place
  auto* generator = made->Get<BlockGenerator>();
  generator->Construct();
  // The second call has to replace the first road: start, five blocks and end are 7, not 14.
  generator->Construct();
  game.client.Run(0.1);
  ASSERT_EQ(generator->Instantiated().size(), 7u);
  engine::ExpectNear(generator->Instantiated().back()->transform->Position(), {-12, 0, 144});

  Way* way = made->GetBelow<Way>();
  VehicleTraffic* taxi = game.Taxi();
  game.Start();
  taxi->SetWay(way, nullptr);
  game.Hold(true);
  for (int32_t i = 0; i < 1000 && taxi->InputOn; i++) game.client.Frame(0.02);
  EXPECT_FALSE(taxi->IsCrashed);
  // The last block begins at z = 144, so the taxi has really entered it. Its middle lies at x =
  // -12, and the taxi drives a little to the right of that.
  EXPECT_GT(taxi->transform->Position().z, 150);
  EXPECT_NEAR(taxi->transform->Position().x, -10, 3);
}

}  // namespace
}  // namespace Morvik
