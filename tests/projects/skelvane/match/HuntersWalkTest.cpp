#include <algorithm>
#include <cstdio>
#include <optional>
#include <string>
#include <utility>

#include "engine/maths/Maths.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/match/ArrowOnGround.h"
#include "tests/projects/skelvane/match/MediocreHunter.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

using engine::Vector3;

class HuntersWalk : public testing::TestWithParam<const char*> {
  const engine::ExpectedError twice{"is already playing", engine::ExpectedError::anyNumber};
};

struct Led {
  float seconds = 0;
  float lost = 0;    // of them, against the shortest way to where his prey was
  float turned = 0;  // degrees, by the arrow
};

// As long as the arrow leads him.
void WalkOn(HuntMatch& match, float longest, Led& led) {
  constexpr float step = 0.1f, standing = 0.05f, elsewhere = 2;  // seconds and metres
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  std::optional<Vector3> goal;
  Vector3 arrow, place;
  for (float time = 0; time < longest && !HuntMatch::Game()->EndCoroutineStarted(); time += step) {
    match.Run(step);
    const Vector3 here = match.Unit(0)->Transform()->Position(), before = std::exchange(place, here);
    const std::optional<Vector3> followed = std::exchange(goal, way->Goal());
    if (!goal || !way->pointer->object->IsActive()) {
      goal.reset();
      continue;
    }
    const Vector3 shown = std::exchange(arrow, ArrowOnGround(*way, here));
    const float walked = here.DistanceTo(before);
    if (!followed || walked > elsewhere) continue;
    const float nearer =
        WayAhead::LengthBetween(before, *followed) - WayAhead::LengthBetween(here, *followed);
    led.seconds += step;
    led.lost += walked > standing ? step * std::clamp(1 - nearer / walked, 0.0f, 2.0f) : step;
    led.turned += engine::Maths::Angle(shown, arrow);
  }
}

// He can't follow an arrow that swings to and fro, nor one that sends him past each door.
TEST_P(HuntersWalk, IsSteadyBehindTheArrowThatHeFollowsHalfASecondLate) {
  const int32_t matches = engine::RunLength(1, 10);
  const bool isShort = matches == 1;
  if (isShort && GetParam() != std::string(PlaceMatch::mountain)) GTEST_SKIP();
  Led led;
  for (int32_t seed = 1; seed <= matches; seed++) {
    HuntMatch match({.characters = {"units.garik"},
                     .map = GetParam(),
                     .botsThink = true,
                     .battles = 5,
                     .files = HuntMatch::WithoutFigures(),
                     .seed = static_cast<uint64_t>(seed)});
    auto* hunter = MediocrePlayer::Install<MediocreHunter>(match.Unit(0));
    hunter->followsNoises = false;
    hunter->walksByArrow = true;
    hunter->reaction = 0.5f;
    hunter->rest = 0;
    WalkOn(match, isShort ? 100 : 300, led);
  }
  const float minutes = led.seconds / 60;
  if (!isShort)
    std::printf("%s: in each of %.1f minutes, %.0f degrees and %.1f s lost\n", GetParam(), minutes,
                led.turned / minutes, led.lost / minutes);
  EXPECT_GT(minutes, 0.4f * matches);
  EXPECT_LT(led.turned, 2200 * minutes);
  EXPECT_LT(led.lost, 15 * minutes);
}

INSTANTIATE_TEST_SUITE_P(Maps, HuntersWalk,
                         testing::Values("scenes.battle.mansion", PlaceMatch::mountain,
                                         PlaceMatch::hospital));

}  // namespace
}  // namespace Morvik
