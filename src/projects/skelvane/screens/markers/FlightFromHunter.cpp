#include "projects/skelvane/screens/markers/FlightFromHunter.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <functional>
#include <limits>
#include <utility>
#include <vector>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/alerts/AlertHeart.h"
#include "projects/skelvane/hints/ExtensionsSkelvane.h"
#include "projects/skelvane/screens/hud/MatchScreens.h"
#include "projects/skelvane/screens/markers/WayAhead.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

constexpr float reached = 5;        // metres from a refuge
constexpr float tooNarrow = 75;     // degrees between the first stretch of a flight and the hunter
constexpr float pastHunter = 45;    // the same for its first step, and for whoever has no other way
constexpr float behindWall = 30;    // and for whom he doesn't see
constexpr float stretch = 8;        // metres
constexpr float safe = 1000;        // metres, more than any head start
constexpr float remembered = 1.5f;  // seconds, for which he still reckons with whom he has noticed
constexpr engine::Vector3 chest{0, 1.2f, 0};

bool IsInSight(const engine::Vector3& place) {
  IMainCamera* camera = OptionalServices::MainCamera();
  return camera && engine::Rect{0, 0, 1, 1}.Contains(ExtensionMethods::From3DToUI(place, camera)) &&
         !MatchScreens::IsBehindWall(place);
}

}  // namespace

void FlightFromHunter::Stop() {
  if (isRunning_) {
    // The arrow is no longer red, and nobody bars his way.
    for (const char* hint : {"hints.unit.hunter", "hints.unit.cornered"}) ExtensionsSkelvane::HideHint(hint);
  }
  isRunning_ = false;
  refuge_.reset();
  heading_ = {};
}

void FlightFromHunter::Begin() {
  isRunning_ = true;
  dangerAt_ = engine::Client::Current().clock.Now();
}

// Or the arrow would send him back as soon as the hunter falls behind. Once he notices nothing of him, he
// would only wonder why he is still to run.
bool FlightFromHunter::GoesOn(const std::function<bool()>& leadsBack) const {
  constexpr float onward = 2, notBack = 6;  // seconds
  const float now = engine::Client::Current().clock.Now();
  if (!isRunning_) return false;
  if (now < std::min(dangerAt_ + onward, noticedAt_ + remembered)) return true;
  return now < std::min(dangerAt_ + notBack, heardAt_ + remembered) && leadsBack();
}

// It is his refuge from then on, or the arrow would turn round each time the hunter's steps bar and free it.
void FlightFromHunter::RunTo(const engine::Vector3& exit) {
  refuge_ = exit;
  heading_ = CourseTo(exit);
}

const std::optional<engine::Vector3>& FlightFromHunter::RunFrom(const engine::Vector3& threat) {
  constexpr float nearby = 12;  // metres
  if (!refuge_ || !IsRefugeFrom(threat)) {
    refuge_ = RefugeFrom(threat);
  } else if (way_.LengthTo(*refuge_) < nearby) {
    // Whoever looks for the next one only when he is there finds himself in a corner.
    const std::optional<engine::Vector3> next = RefugeFrom(threat);
    if (next && LiesAhead(*next) > 0) refuge_ = next;
  }
  if (refuge_) heading_ = CourseTo(*refuge_);
  return refuge_;
}

// A moment ago will do, or the arrow would flicker when the hunter passes behind a pillar.
bool FlightFromHunter::Notices(IUnitController* hunter) {
  constexpr float racing = 18, beating = 26;  // metres, from which on his heart beats every 1 and 1.5 s
  const float now = engine::Client::Current().clock.Now();
  const auto* heart = hunter->Transform()->object->Get<AlertHeart>();
  const float distance = heart ? heart->DistanceHeardFrom(LocalUnit::Current()->Transform()->Position())
                               : std::numeric_limits<float>::max();
  if (distance < beating) heardAt_ = now;
  if (distance < racing || IsInSight(hunter->Transform()->Position() + chest)) noticedAt_ = now;
  return now < noticedAt_ + remembered;
}

bool FlightFromHunter::HasNoticedLately() const {
  constexpr float lately = 6;  // seconds
  return engine::Client::Current().clock.Now() < noticedAt_ + lately;
}

bool FlightFromHunter::CanReach(const engine::Vector3& exit, const engine::Vector3& threat, float least) {
  const engine::Vector3 towardsHim = BeginningOfWayTo(threat);
  const float lead = HeadStart(exit, threat);
  return lead > least && !way_.IsBarred(exit) &&
         (way_.LengthTo(exit) < reached ||
          (LeadsAside(exit, threat, lead) && !MeetsHunter(exit, threat, towardsHim)));
}

void FlightFromHunter::Advise(const std::string& hint) {
  ExtensionsSkelvane::SendHint(hint, LocalUnit::Current()->Transform());
}

// By how many metres the player is nearer to a place than the hunter, who then can't cut him off either.
float FlightFromHunter::HeadStart(const engine::Vector3& place, const engine::Vector3& threat) {
  return WayAhead::LengthBetween(threat, place) - way_.LengthTo(place);
}

engine::Vector3 FlightFromHunter::BeginningOfWayTo(const engine::Vector3& place) {
  constexpr float start = 2;  // metres
  return way_.PlaceOnWay(place, start) - LocalUnit::Current()->Transform()->Position();
}

// Whether the way there leads towards the hunter, through the only door, say, and he is at some place on it
// before the player. He is faster, and whoever follows an arrow starts late.
bool FlightFromHunter::MeetsHunter(const engine::Vector3& place, const engine::Vector3& threat,
                                   const engine::Vector3& towardsHim) {
  constexpr float step = 2, soon = 12, late = 2;  // metres
  if (engine::Maths::Angle(BeginningOfWayTo(place), towardsHim) >= tooNarrow) return false;
  const float length = std::min(soon, way_.LengthTo(place));
  for (float metres = step; metres <= length; metres += step) {
    const float his = WayAhead::LengthBetween(threat, way_.PlaceOnWay(place, metres));
    if (his / huntersPace < (metres + late) / WayAhead::pace) return true;
  }
  return false;
}

// Behind a wall he may start a little more towards him if he is there first, or nobody would be led out of a
// room by its other door. Well before him, he may start anywhere: he has only to walk round a table.
bool FlightFromHunter::LeadsAside(const engine::Vector3& place, const engine::Vector3& threat, float lead) {
  constexpr float wellBefore = 0.5f;  // of his distance
  const float turn = way_.TurnFrom(threat, place);
  if (turn >= pastHunter) return true;
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  if (!engine::Navigation::CastRay(here, threat)) return false;
  return lead > (turn >= behindWall ? 0 : wellBefore * here.DistanceTo(threat));
}

// Also if only the first step does, around the end of a wall.
bool FlightFromHunter::LeadsTowards(const engine::Vector3& place, const engine::Vector3& threat) {
  return way_.TurnFrom(threat, place) < tooNarrow || HeadStart(place, threat) <= 0;
}

// Still. Whoever has a refuge goes on to it on a way that wouldn't have been chosen, or the arrow would turn
// with each step of the hunter.
bool FlightFromHunter::IsRefugeFrom(const engine::Vector3& threat) {
  constexpr float arrived = 2;  // metres
  const float lead = HeadStart(*refuge_, threat);
  return refuge_->DistanceTo(LocalUnit::Current()->Transform()->Position()) > arrived &&
         LeadsAside(*refuge_, threat, lead) && !way_.IsBarred(*refuge_) &&
         (lead > 0 || !way_.LeadsPast(threat, *refuge_, ClearanceOf(threat)));
}

// By how much he has to be avoided when there is no other way than past him.
float FlightFromHunter::ClearanceOf(const engine::Vector3& threat) {
  return std::min(3.0f, LocalUnit::Current()->Transform()->Position().DistanceTo(threat) * 0.65f);
}

// Whither the first stretch of the way there leads. A single step may only lead round a table.
engine::Vector3 FlightFromHunter::CourseTo(const engine::Vector3& place) {
  return (way_.PlaceOnWay(place, stretch) - LocalUnit::Current()->Transform()->Position()).Normalized();
}

// From 1 for a place that lies on his way to -1 for one to which he would have to turn round.
float FlightFromHunter::LiesAhead(const engine::Vector3& place) { return heading_.Dot(CourseTo(place)); }

// They lie all around him, so that there is one at each end of whatever stands in his way, and don't move
// with him, or the arrow would turn with his steps. None is upstairs, where he would be trapped, unless he is
// there or on the stairs.
void FlightFromHunter::FindPlaces() {
  constexpr float far = 32, gap = 8, aside = 1;  // metres
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  std::vector<float> floors{here.y};
  if (here.y > aside) floors.push_back(0);
  places_.clear();
  for (float x = std::ceil((here.x - far) / gap) * gap; x < here.x + far; x += gap) {
    for (float z = std::ceil((here.z - far) / gap) * gap; z < here.z + far; z += gap) {
      for (const float floor : floors) {
        const auto place = engine::Navigation::NearestPoint({x, floor, z}, aside);
        const engine::NavigationPath* way = place ? way_.To(*place) : nullptr;
        if (way && way->status == engine::PathStatus::Complete) places_.push_back(*place);
      }
    }
  }
}

// The safest place from which he gets on without turning back, if there is one. Whoever has no way to any
// that is safe runs where there is room, and if there is none, past the hunter to the one to which he has the
// longest head start. In a dead end he runs as far from him as he gets, and there is none once he is there.
std::optional<engine::Vector3> FlightFromHunter::RefugeFrom(const engine::Vector3& threat) {
  constexpr float onward = 200;      // metres that this is worth
  constexpr float turningBack = 80;  // degrees
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const float distance = way_.LengthTo(threat);
  const engine::Vector3 towardsHim = BeginningOfWayTo(threat);  // once: `way_` remembers only one search
  FindPlaces();
  std::vector<std::pair<float, engine::Vector3>> places;
  for (const engine::Vector3& place : places_) {
    if (std::min(place.DistanceTo(here), place.DistanceTo(threat)) < reached) continue;
    if (const auto safety = SafetyOf(place, threat, distance, towardsHim))
      places.emplace_back(*safety, place);
  }
  std::ranges::sort(places, std::greater(), &std::pair<float, engine::Vector3>::first);
  std::optional<engine::Vector3> refuge;
  float most = std::numeric_limits<float>::lowest();
  for (const auto& [safety, place] : places) {
    if (safety + onward <= most) break;
    const float worth = safety + (LeadsOn(place, threat, turningBack) ? onward : 0);
    if (worth <= most) continue;
    most = worth;
    refuge = place;
  }
  if (most >= safe) return refuge;
  const std::optional<engine::Vector3> room = RoomAwayFrom(threat, true);
  if (room || refuge) return room ? room : refuge;
  return RoomAwayFrom(threat, false);
}

// In metres, and about `safe` or more if he doesn't have to run towards the hunter: rather far from him,
// straight away from him than across his way, and ahead of the player. It is rather a long way without sharp
// turns, since nobody can follow an arrow that swings round, and rather behind a door, which the hunter has
// to break, but never through a barricade, which takes too long to pull down. It counts the less the more he
// catches up on the way there, as through a door to the corridor in which he comes. None if it is no refuge.
std::optional<float> FlightFromHunter::SafetyOf(const engine::Vector3& place, const engine::Vector3& threat,
                                                float distance, const engine::Vector3& towardsHim) {
  // What each of them is worth, in metres.
  constexpr float straightAway = 100, ahead = 100, straightOn = 100, farOff = 100, behindDoor = 25;
  constexpr float turningRound = 300, catchingUp = 300;
  constexpr float soon = 12, clear = 16, far = 25, sharp = 90;  // metres, and degrees
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  const float length = way_.LengthTo(place), lead = HeadStart(place, threat);
  const engine::Vector3 course = CourseTo(place);
  const float turn = engine::Maths::Angle(course, threat - here);
  if (!LeadsAside(place, threat, lead) || way_.IsBarred(place) || MeetsHunter(place, threat, towardsHim))
    return std::nullopt;
  if (turn < tooNarrow || lead <= 0) {
    if (way_.LeadsPast(threat, place, ClearanceOf(threat))) return std::nullopt;
    return lead;
  }
  float safety = safe + place.DistanceTo(threat) + straightAway * turn / 180 + ahead * heading_.Dot(course);
  safety += straightOn * (way_.PlaceOnWay(place, clear) - here).Length() / std::min(length, clear);
  safety += farOff * std::min(length, far) / far;
  if (way_.BendOn(place, soon) > sharp) safety -= turningRound;
  if (way_.LeadsThroughDoor(place)) safety += behindDoor;
  safety -= catchingUp * std::clamp(1 - lead / distance, 0.0f, 1.0f);
  return safety;
}

// Whether the player gets on from a place, turning by less than so many degrees, before the hunter has closed
// it behind him.
bool FlightFromHunter::LeadsOn(const engine::Vector3& place, const engine::Vector3& threat, float turn) {
  constexpr float lead = 2, nextPlace = 30;  // metres
  const float length = way_.LengthTo(place);
  const WayAhead::Stretch follower = WayAhead::Between(threat, place, length);
  if (follower.length <= length) return false;  // he is there as well
  const engine::Vector3 arrival = place - way_.PlaceOnWay(place, length - 1);
  return std::ranges::any_of(places_, [&](const engine::Vector3& next) {
    const float distance = next.DistanceTo(place);
    if (distance < reached || distance > nextPlace) return false;
    const WayAhead::Stretch onward = WayAhead::Between(place, next, 1);
    return engine::Maths::Angle(onward.place - place, arrival) < turn &&
           onward.length + lead < WayAhead::LengthBetween(follower.place, next);
  });
}

// The place close by that is the farthest from him.
std::optional<engine::Vector3> FlightFromHunter::RoomAwayFrom(const engine::Vector3& threat, bool leadsOn) {
  constexpr float far = 12, near = 7, aside = 2;  // metres
  constexpr float anyTurn = 181;                  // degrees
  constexpr int32_t directions = 12;
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  std::optional<engine::Vector3> room;
  for (const float distance : {far, near}) {
    float most = 0;
    for (int32_t i = 0; i < directions; i++) {
      const engine::Quaternion turn = engine::Quaternion::Euler(0, 360.0f / directions * i, 0);
      const auto ground =
          engine::Navigation::NearestPoint(here + turn * engine::Vector3{0, 0, distance}, aside);
      if (!ground) continue;
      // Only as far as one gets: it may lie behind a fence.
      const engine::Vector3 place = way_.PlaceOnWay(*ground, distance);
      if (place.DistanceTo(here) < reached || LeadsTowards(place, threat)) continue;
      const float safety = place.DistanceTo(threat) + far * (1 + LiesAhead(place));
      if (safety <= most || way_.IsBarred(place)) continue;
      if (leadsOn && !LeadsOn(place, threat, anyTurn)) continue;
      most = safety;
      room = place;
    }
    if (room) break;
  }
  return room;
}

}  // namespace Morvik
