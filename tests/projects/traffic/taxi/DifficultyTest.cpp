/*
 * Plays whole stages with two kinds of driver. One holds the screen whatever comes and must crash
 * after few crossings, the other looks at the traffic and must get through. The trains are stopped
 * before the first start, and after each run GoTo brings the same stage back for the next one. How
 * far a run came is read from the lanes that the taxi has left behind.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/scene/Scenes.h"
#include "projects/traffic/taxi/level/SpawnTraffic.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

class TaxiDifficulty : public testing::TestWithParam<int64_t> {
 protected:
  // Their lights tell of them.
  void StopTrains() {
    for (SpawnTraffic* lane : game.client.scenes.All<SpawnTraffic>()) {
      if (lane->team > 1) lane->count = 0;
    }
  }
  void DriveBlindly() {
    game.Hold(true);
    // A thousand frames of 0.06 s are one minute at most; it ends sooner once the taxi takes no
    // more input.
    for (int32_t i = 0; i < 1000 && game.Taxi()->InputOn; i++) game.client.Frame(0.06);
    game.Hold(false);
  }
  size_t CrossingsBehind() {
    const float place = game.Taxi()->transform->Position().z;
    // Lanes of one crossing share their parent, so the set counts them together as one.
    std::set<const engine::Transform*> crossings;
    for (const SpawnTraffic* lane : game.client.scenes.All<SpawnTraffic>()) {
      const engine::Transform* road = lane->transform;
      if (lane->team == 1 && road->Position().z < place) crossings.insert(road->Parent());
    }
    return crossings.size();
  }

  TaxiGame game{GetParam()};
};

TEST_P(TaxiDifficulty, WhoeverHoldsTheScreenCrashesSoonAndWhoeverLooksArrives) {
  constexpr size_t runs = 5;
  size_t passed = 0;
  StopTrains();
  for (size_t run = 0; run < runs; run++) {
    game.client.Run(1.7);  // he meets the traffic at another moment
    game.Start();
    DriveBlindly();
    EXPECT_TRUE(game.Taxi()->IsCrashed) << run;
    passed += CrossingsBehind();
    game.GoTo(GetParam());
  }
  // This is a sum over all runs: 2, 0, 3, 1 and 4 crossings make 10, which is just allowed.
  EXPECT_LE(passed, 2 * runs);

  int32_t crashes = 0;
  // A drive that fails counts as a crash and the stage begins again; the bound of 3 ends the loop
  // if he never arrives.
  for (game.Start(); !game.Drive(150) && crashes < 3; game.Start()) {
    crashes++;
    game.GoTo(GetParam());
  }
  EXPECT_LE(crashes, 1);
}
INSTANTIATE_TEST_SUITE_P(Stages, TaxiDifficulty, testing::Values(2, 7));

// Wherever he has halted, even if that road is only just in the picture.
class TaxiCrossings : public TaxiDifficulty {};

TEST_P(TaxiCrossings, AreSafeForWhoeverSetsOffWhenNobodyIsSeen) {
  StopTrains();
  for (int32_t run = 0; run < engine::RunLength(1, 12); run++) {
    const float before = game.client.random.Float(6, 21);
    game.Start();
    EXPECT_TRUE(game.DriveFromHalts(400, before))
        << "from " << before << " m, at " << game.Taxi()->transform->Position().z;
    game.GoTo(GetParam());
  }
}
INSTANTIATE_TEST_SUITE_P(Stages, TaxiCrossings, testing::Range<int64_t>(0, 8));

}  // namespace
}  // namespace Morvik
