/*
 * Measures how steadily the arrow leads a hunter to his prey. The test installs a bot that walks
 * by the arrow, sets it down for each walk and calls Arrives(), which advances the match until the
 * arrow is gone and adds time, detours and swings to a shared Led. With odd seeds the prey is
 * placed anew and stands still, so the hunter must arrive in time; with even seeds it moves by
 * itself and only the quality of the way counts. The limits apply to the averages per minute.
 */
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
#include "tests/projects/skelvane/match/AnyPlace.h"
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

// Until the arrow disappears because he sees somebody. False if that takes him too long.
bool Arrives(HuntMatch& match, Led& led) {
  constexpr float step = 0.1f, longest = 40;        // seconds
  constexpr float standing = 0.05f, elsewhere = 2;  // metres
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  std::optional<Vector3> goal = way->Goal();
  Vector3 place = match.Unit(0)->Transform()->Position(), arrow = ArrowOnGround(*way, place);
  for (float time = 0; time < longest; time += step) {
    match.Run(step);
    const Vector3 here = match.Unit(0)->Transform()->Position(), before = std::exchange(place, here);
    // Both distances below are taken to the goal of the previous step, the one he was following,
    // so that a goal that moves doesn't pass for progress or loss.
    const std::optional<Vector3> followed = std::exchange(goal, way->Goal());
    if (!followed || !goal || !way->pointer->object->IsActive()) return true;
    const Vector3 shown = std::exchange(arrow, ArrowOnGround(*way, here));
    const float walked = here.DistanceTo(before);
    // Nobody walks two metres in a tenth of a second, so he was moved. The step is left out, but
    // place, goal and arrow are already up to date for the next one.
    if (walked > elsewhere) continue;
    const float nearer =
        WayAhead::LengthBetween(before, *followed) - WayAhead::LengthBetween(here, *followed);
    led.seconds += step;
    // Weighs the step by the part of his walk that brought him no nearer. Walking 0.4 m and coming
    // 0.3 m nearer loses a quarter, 0.025 s. Walking straight away loses double the step, since he
    // has to come back as well. Standing loses the whole step.
    led.lost += walked > standing ? step * std::clamp(1 - nearer / walked, 0.0f, 2.0f) : step;
    led.turned += engine::Maths::Angle(shown, arrow);
  }
  return false;
}

// He can't follow an arrow that swings to and fro, nor one that sends him past each door.
TEST_P(HuntersWalk, IsSteadyBehindTheArrowThatHeFollowsHalfASecondLate) {
  const int32_t matches = engine::RunLength(1, 20), walks = engine::RunLength(3, 25);
  const bool isShort = matches == 1;
  if (isShort && GetParam() != std::string(PlaceMatch::mountain)) GTEST_SKIP();
  Led led;
  int32_t late = 0;
  for (int32_t seed = 1; seed <= matches; seed++) {
    const bool flee = seed % 2 == 0;
    HuntMatch match({.characters = {"units.garik"},
                     .map = GetParam(),
                     .botsThink = flee,
                     .battles = 5,
                     .files = PlaceMatch::WithoutScenery(),
                     .seed = static_cast<uint64_t>(seed)});
    auto* hunter = MediocrePlayer::Install<MediocreHunter>(match.Unit(0));
    // He is to be led by the arrow alone, so that a detour can be laid to its charge.
    hunter->followsNoises = false;
    hunter->walksByArrow = true;
    hunter->reaction = 0.5f;
    hunter->rest = 0;
    const Vector3 spawn = match.Unit(0)->Transform()->Position();
    for (int32_t walk = 0; walk < walks && !HuntMatch::Game()->EndCoroutineStarted(); walk++) {
      // From there, two ways around the rocks are as long.
      const bool hasTwoWays = isShort && walk == 0;
      match.Move(0, hasTwoWays ? Vector3{6.5f, 0, -9.7f} : AnyPlace(spawn));
      // Fleeing prey chooses its own places and isn't moved.
      for (int32_t prey = 1; prey < HuntMatch::places && !flee; prey++)
        match.Move(prey, hasTwoWays ? Vector3{27.8f, 0, -29} : AnyPlace(spawn));
      hunter->Forget();
      match.Run(0.3);
      // Arrives() comes first in the condition because it has to run for fleeing prey too, where
      // being late is no failure.
      late += !Arrives(match, led) && !flee;
    }
  }
  const float minutes = led.seconds / 60;
  if (!isShort)
    std::printf("%s: in each of %.1f minutes, %.0f degrees and %.1f s lost; %d late\n", GetParam(), minutes,
                led.turned / minutes, led.lost / minutes, late);
  EXPECT_EQ(late, 0);
  // Guards against limits that hold merely because hardly anything was walked: each match must
  // bring 12 s on average.
  EXPECT_GT(minutes, 0.2f * matches);
  EXPECT_LT(led.turned, 2200 * minutes);
  // A quarter of the time may be lost.
  EXPECT_LT(led.lost, 15 * minutes);
}

INSTANTIATE_TEST_SUITE_P(Maps, HuntersWalk,
                         testing::Values("scenes.battle.mansion", PlaceMatch::mountain,
                                         PlaceMatch::hospital));

}  // namespace
}  // namespace Morvik
