/*
 * Sets a walker down at random places and measures how well the arrow brings him to its goal. For
 * each walk the test moves him, makes him forget the last one and lets Follow() advance the match
 * in steps of a tenth of a second. Follow() adds up the time without progress and, through
 * TurnCounter, the swings of the arrow. The sums over all walks are then held against limits that
 * grow with the time walked.
 */
#include <algorithm>
#include <cstdint>
#include <cstdio>
#include <deque>
#include <optional>
#include <string>

#include "engine/maths/Maths.h"
#include "engine/ui/canvas/Image.h"
#include "media/colors/ColorGetter.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/match/AnyPlace.h"
#include "tests/projects/skelvane/match/ArrowOnGround.h"
#include "tests/projects/skelvane/match/LateWalker.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

using engine::Vector3;

class ArrowWalk : public testing::TestWithParam<const char*> {
  const engine::ExpectedError twice{"is already playing", engine::ExpectedError::anyNumber};
};

struct Walked {
  float seconds = 0;
  float lost = 0;     // of them, in which he came no nearer
  int32_t turns = 0;  // of the arrow, by more than a right angle within two seconds
};

// Counts the turns of an arrow that nobody could follow.
class TurnCounter {
 public:
  // Compares the arrow with each direction of the last twenty calls, so a slow swing counts as
  // well as a sudden one. It has to be called once a step, as the window is measured in calls.
  bool HasTurned(const Vector3& arrow) {
    constexpr size_t twoSeconds = 20;  // steps
    constexpr float rightAngle = 90;
    const bool hasTurned = std::ranges::any_of(
        lately_, [&](const Vector3& each) { return engine::Maths::Angle(each, arrow) > rightAngle; });
    // Without this, one swing would count again at each step until the old directions had left the
    // window.
    if (hasTurned) lately_.clear();
    lately_.push_back(arrow);
    if (lately_.size() > twoSeconds) lately_.pop_front();
    return hasTurned;
  }

 private:
  std::deque<Vector3> lately_;  // where it pointed
};

// Until the arrow disappears or he has to flee.
Walked Follow(HuntMatch& match) {
  constexpr float nearer = 0.3f, patience = 1.5f, step = 0.1f, longest = 60;  // metres and seconds
  const auto* way = match.Client(0).scenes.First<ObjectivePointer>();
  Walked walked;
  std::optional<Vector3> goal;
  float least = 0, since = 0;
  TurnCounter turns;
  while (walked.seconds < longest) {
    match.Run(step);
    if (!way->Goal() || way->painted.front()->color != way->wayColor->Color()) break;
    walked.seconds += step;
    const Vector3 here = match.Unit(0)->Transform()->Position();
    const float length = WayAhead::LengthBetween(here, *way->Goal());
    // A new goal may well lie the other way, so the directions towards the old one are dropped
    // before the arrow is compared.
    if (goal != way->Goal()) turns = {};
    walked.turns += turns.HasTurned(ArrowOnGround(*way, here));
    // Progress means 0.3 m less than at the last mark, not than at the last step, so that slow
    // walking adds up and trembling on the spot doesn't count.
    if (goal != way->Goal() || length < least - nearer) {
      // A pause counts in full or not at all: 2 s between two marks add 2 s, while 1.2 s add
      // nothing.
      if (walked.seconds - since > patience) walked.lost += walked.seconds - since;
      goal = way->Goal();
      least = length;
      since = walked.seconds;
    }
  }
  // The stretch after the last mark has no later mark to close it.
  if (walked.seconds - since > patience) walked.lost += walked.seconds - since;
  return walked;
}

TEST_P(ArrowWalk, BringsOnWhoeverFollowsItHalfASecondLate) {
  const int32_t matches = engine::RunLength(1, 10), walks = engine::RunLength(30, 40);
  if (matches == 1 && GetParam() != std::string(PlaceMatch::hospital)) GTEST_SKIP();
  Walked all;
  for (int32_t seed = 1; seed <= matches; seed++) {
    HuntMatch match({.map = GetParam(),
                     .battles = 5,
                     .files = HuntMatch::WithoutFigures(),
                     .seed = static_cast<uint64_t>(seed)});
    auto* walker = MediocrePlayer::Install<LateWalker>(match.Unit(0));
    const Vector3 spawn = match.Unit(0)->Transform()->Position();
    for (int32_t walk = 0; walk < walks; walk++) {
      match.Move(0, AnyPlace(spawn));
      walker->Forget();
      match.Run(0.3);
      const Walked walked = Follow(match);
      all.seconds += walked.seconds;
      all.lost += walked.lost;
      all.turns += walked.turns;
    }
  }
  if (matches > 1)
    std::printf("%s: %.1f s lost and %.1f turns a minute in %.0f minutes\n", GetParam(),
                all.lost * 60 / all.seconds, all.turns * 60 / all.seconds, all.seconds / 60);
  EXPECT_GT(all.seconds, 60);
  // At most three seconds in a minute may be lost, and the arrow may turn less than twelve times.
  EXPECT_LT(all.lost, 0.05f * all.seconds);
  EXPECT_LT(all.turns, 0.2f * all.seconds);
}

INSTANTIATE_TEST_SUITE_P(Maps, ArrowWalk,
                         testing::Values("scenes.battle.mansion", PlaceMatch::mountain,
                                         PlaceMatch::hospital));

}  // namespace
}  // namespace Morvik
