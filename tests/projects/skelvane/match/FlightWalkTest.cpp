#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <cstdio>
#include <deque>
#include <random>
#include <string>

#include "combat/health/IDamageProcessor.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/ColorGetter.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/projects/skelvane/match/ArrowOnGround.h"
#include "tests/projects/skelvane/match/LateWalker.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"

namespace Morvik {
namespace {

using engine::Vector3;

constexpr float step = 0.1f;         // seconds
constexpr float huntersSpeed = 4;    // metres a second
constexpr int32_t hunterNumber = 4;  // of the match's players

// What strangers have stumbled over, in so many chases.
struct Stumbles {
  int32_t chases = 0;
  int32_t past = 0;       // led to where the hunter is first, though another way was free
  int32_t cornered = 0;   // caught where no way was free any more
  int32_t caught = 0;     // those included
  int32_t turnsBack = 0;  // of the arrow, within 1.3 s
  float seconds = 0;      // in which it was red
};

// Whether the hunter cuts him off on the first metres of the way there. One who only comes after him doesn't.
bool IsCutOff(const Vector3& here, const Vector3& threat, const Vector3& place) {
  constexpr float soon = 8, shortCut = 1;  // metres
  const WayAhead::Stretch all = WayAhead::Between(here, place, 0);
  const float behind = WayAhead::LengthBetween(threat, here);
  for (float metres = 1; metres <= std::min(soon, all.length); metres++) {
    const float his = WayAhead::LengthBetween(threat, WayAhead::PlaceBetween(here, place, metres));
    if (his / huntersSpeed < metres / WayAhead::pace && his < behind + metres - shortCut) return true;
  }
  return false;
}

bool HasFreeWay(const Vector3& here, const Vector3& threat, float far) {
  const float longest = 1.5f * far;
  constexpr int32_t directions = 16;
  for (int32_t i = 0; i < directions; i++) {
    const engine::Quaternion turn = engine::Quaternion::Euler(0, 360.0f / directions * i, 0);
    const auto place = engine::Navigation::NearestPoint(here + turn * Vector3{0, 0, far}, 1);
    if (place && WayAhead::LengthBetween(here, *place) < longest && !IsCutOff(here, threat, *place))
      return true;
  }
  return false;
}

class FlightWalk : public testing::TestWithParam<const char*> {
  const engine::ExpectedError twice{"is already playing", engine::ExpectedError::anyNumber};
};

// The hunter comes in sight of somebody who does nothing but follow the arrow half a second late, and runs
// after him.
class Chase {
 public:
  Chase(HuntMatch& match, LateWalker& walker, uint32_t seed)
      : match_(match),
        walker_(walker),
        random_(seed),
        way_(*match.Client(0).scenes.First<ObjectivePointer>()) {}

  void Run(const Vector3& spawn, Stumbles& all) {
    constexpr float longest = 15, arm = 1.5f, beginning = 12, reaction = 0.5f;
    Vector3 threat;
    Vector3 here = PlaceNear(spawn);
    do {
      here = PlaceNear(spawn);
      threat = WayAhead::PlaceBetween(here, PlaceNear(spawn), beginning);
    } while (WayAhead::LengthBetween(here, threat) < beginning - 1);
    match_.Move(0, here);
    match_.Move(hunterNumber, threat);
    // A blow in the last chase would slow him down.
    match_.Unit(0)->DamageProcessor()->ForceHP(1);
    match_.Unit(0)->DamageProcessor()->SendHP();
    way_.object->SetActive(false);
    way_.object->SetActive(true);
    walker_.Forget();
    std::deque<Vector3> places;
    std::deque<Look> arrows;
    float pastUntil = 0;
    all.chases++;
    match_.Run(reaction);
    for (float time = 0; time < longest; time += step) {
      match_.Run(step);
      match_.Move(hunterNumber, threat);
      here = match_.Unit(0)->Transform()->Position();
      places.push_back(here);
      if (places.size() > static_cast<size_t>(reaction / step)) places.pop_front();
      threat = WayAhead::PlaceBetween(threat, places.front(), huntersSpeed * step);
      if (here.DistanceTo(threat) < arm && !engine::Navigation::CastRay(here, threat)) {
        all.caught++;
        all.cornered += !HasFreeWay(here, threat, 14);
        return;
      }
      if (!way_.Goal() || way_.painted.front()->color != way_.dangerColor->Color()) {
        arrows.clear();
        continue;
      }
      all.seconds += step;
      const Look look{ArrowOnGround(way_, here), *way_.Goal(), WayAhead::LengthBetween(here, *way_.Goal())};
      all.turnsBack += HasTurnedBack(arrows, look);
      if (time > pastUntil && IsCutOff(here, threat, *way_.Goal()) && HasFreeWay(here, threat, 9)) {
        all.past++;
        pastUntil = time + 3;
      }
    }
  }

 private:
  // Where the arrow pointed, and how far it was from there.
  struct Look {
    Vector3 arrow, goal;
    float length;
  };
  // A bend of the way brings him nearer.
  static bool HasTurnedBack(std::deque<Look>& lately, const Look& now) {
    constexpr size_t soon = 13;                               // steps
    constexpr float back = 120;                               // degrees
    constexpr float progress = 0.4f * WayAhead::pace * step;  // metres a step
    bool hasTurned = false;
    for (size_t i = 0; i < lately.size(); i++) {
      const Look& before = lately[i];
      const bool isNearer = before.goal == now.goal &&
                            before.length - now.length > progress * static_cast<float>(lately.size() - i);
      hasTurned |= !isNearer && engine::Maths::Angle(before.arrow, now.arrow) > back;
    }
    if (hasTurned) lately.clear();
    lately.push_back(now);
    if (lately.size() > soon) lately.pop_front();
    return hasTurned;
  }
  float Random(float from, float to) { return std::uniform_real_distribution(from, to)(random_); }
  // From which a way leads there.
  Vector3 PlaceNear(const Vector3& there) {
    engine::NavigationPath path;
    for (;;) {
      const auto place = engine::Navigation::NearestPoint({Random(-42, 42), 0, Random(-42, 42)}, 1);
      if (place && engine::Navigation::FindPath(there, *place, path) &&
          path.status == engine::PathStatus::Complete)
        return *place;
    }
  }

  HuntMatch& match_;
  LateWalker& walker_;
  std::mt19937 random_;
  ObjectivePointer& way_;
};

TEST_P(FlightWalk, LeadsAwayFromTheHunter) {
  const int32_t matches = engine::RunLength(1, 20), chases = 15;
  if (matches == 1 && GetParam() != std::string(PlaceMatch::hospital)) GTEST_SKIP();
  Stumbles all;
  for (int32_t seed = 1; seed <= matches; seed++) {
    HuntMatch match({.map = GetParam(), .battles = 5, .files = HuntMatch::WithoutFigures()});
    auto* walker = MediocrePlayer::Install<LateWalker>(match.Unit(0));
    const Vector3 spawn = match.Unit(0)->Transform()->Position();
    Chase chase(match, *walker, static_cast<uint32_t>(seed));
    for (int32_t i = 0; i < chases; i++) chase.Run(spawn, all);
  }
  std::printf("%s: in %d chases and %.1f red minutes: %d past, %d cornered, %d caught, %d turns back\n",
              GetParam(), all.chases, all.seconds / 60, all.past, all.cornered, all.caught, all.turnsBack);
  // The few of a short run may have been unlucky.
  const auto count = static_cast<float>(all.chases);
  EXPECT_GT(all.seconds, 5 * count);
  EXPECT_LT(all.past, 0.1f * count + 3);
  EXPECT_LT(all.caught, 0.15f * count + 3);
  EXPECT_LT(all.turnsBack, 0.2f * count + 3);
}

INSTANTIATE_TEST_SUITE_P(Maps, FlightWalk,
                         testing::Values("scenes.battle.mansion", PlaceMatch::mountain,
                                         PlaceMatch::hospital));

}  // namespace
}  // namespace Morvik
