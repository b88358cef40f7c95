#include "projects/skelvane/screens/markers/FollowedWay.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <limits>
#include <utility>
#include <vector>

#include "engine/navigation/Navigation.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

constexpr float atItsEnd = 1;     // metres from the end of a way
constexpr float begunAhead = 10;  // metres
constexpr float arrowLength = 8;  // metres ahead, as far as an arrow points
constexpr float oneStep = 1;      // metres

// `rest` begins where the way ends.
void Append(engine::NavigationPath& way, const engine::NavigationPath& rest) {
  way.corners.insert(way.corners.end(), rest.corners.begin() + 1, rest.corners.end());
}

}  // namespace

const engine::NavigationPath* FollowedWay::Next(const engine::Vector3& here, const engine::Vector3& goal) {
  constexpr float interval = 0.5f, elsewhere = 4;  // seconds and metres
  const float now = engine::Client::Current().clock.Now();
  PassBy(here);
  if (now >= nextChoice_ || way_.Length() < atItsEnd || goal_.DistanceTo(goal) > elsewhere) {
    nextChoice_ = now + interval;
    goal_ = goal;
    if (hurdles) hurdles_ = hurdles();
    if (!Lengthen(here)) Choose(here);
    if (!way_.corners.empty()) begun_ = way_.PlaceAfter(begunAhead);
  }
  if (way_.corners.empty()) return nullptr;
  LeadStraightOn(here);
  return &ahead_;
}

engine::Vector3 FollowedWay::GoalFor(const engine::Vector3& prey) const {
  constexpr float fewSteps = 0.3f;  // of the way to her beyond the arrow
  return goal_.DistanceTo(prey) < fewSteps * (way_.Length() - arrowLength) ? goal_ : prey;
}

std::optional<engine::Vector3> FollowedWay::Begun() const {
  const bool isNearEnd =
      way_.corners.empty() || !begun_ || begun_->DistanceTo(way_.corners.back()) < atItsEnd;
  return isNearEnd ? std::nullopt : begun_;
}

bool FollowedWay::Find(const engine::Vector3& from, const engine::Vector3& to,
                       engine::NavigationPath& path) const {
  return engine::Navigation::FindPath(from, to, hurdles_, path);
}

// Leaves of the way what he still has before him. Where it leads back on the other side of a wall, he isn't
// there yet.
void FollowedWay::PassBy(const engine::Vector3& here) {
  std::vector<engine::Vector3>& corners = way_.corners;
  size_t next = 0;
  engine::Vector3 nearest;
  float least = std::numeric_limits<float>::max();
  for (size_t i = 1; i < corners.size(); i++) {
    const engine::Vector3 passed = way_.NearestBefore(i, here);
    if (passed.DistanceTo(here) >= least || (i > 1 && engine::Navigation::CastRay(here, passed))) continue;
    least = passed.DistanceTo(here);
    nearest = passed;
    next = i;
  }
  if (next == 0) return;
  corners.erase(corners.begin(), corners.begin() + static_cast<std::ptrdiff_t>(next) - 1);
  corners.front() = nearest;
}

// Leads the same way on to the goal, unless that is no longer a good one. Of two ways around a tree that are
// about as long, each step would make the other one the shortest.
bool FollowedWay::Lengthen(const engine::Vector3& here) {
  constexpr float slightly = 0.2f, most = 4;  // longer than the shortest way: a share of it, and metres
  const uint32_t before = std::exchange(mesh_, engine::Navigation::Version());
  if (way_.Length() < atItsEnd || engine::Navigation::CastRay(here, way_.corners.front()) ||
      (before != mesh_ && !IsOpen()))
    return false;
  if (!Find(here, goal_, other_) || other_.status != engine::PathStatus::Complete ||
      !Find(way_.corners.back(), goal_, rest_))
    return false;
  const float shortest = EffortOf(other_);
  const float toWay = engine::EffortBetween(here, way_.corners.front(), hurdles_);
  const float length = toWay + EffortOf(way_) + EffortOf(rest_);
  if (length > shortest + std::min(slightly * shortest, most)) return false;
  Append(way_, rest_);
  return true;
}

// A gate may have closed before him. Each door that somebody opens changes the paths too, but not his way.
bool FollowedWay::IsOpen() {
  constexpr float aside = 1;  // metres, around the leaf of an open door
  for (size_t i = 1; i < way_.corners.size(); i++) {
    const engine::Vector3 &from = way_.corners[i - 1], &to = way_.corners[i];
    if (!engine::Navigation::FindPath(from, to, rest_) || rest_.status != engine::PathStatus::Complete ||
        rest_.Length() > from.DistanceTo(to) + aside)
      return false;
  }
  return true;
}

void FollowedWay::Choose(const engine::Vector3& here) {
  if (!Find(here, goal_, way_)) return;
  if (IsTurningBack(here)) std::swap(way_, other_);
  KeepFromCorners();
}

// Whether the way would turn him back although he gets nearer by the place to which he was led. `other_` is
// the way by it then.
bool FollowedWay::IsTurningBack(const engine::Vector3& here) {
  constexpr float clearlyShorter = 0.5f;  // than the way by that place
  // A gate may have closed before it.
  if (!begun_ || !Find(here, *begun_, other_) || other_.status != engine::PathStatus::Complete ||
      other_.Length() < atItsEnd || !Find(*begun_, goal_, rest_))
    return false;
  // He has run the other way since, and knows why.
  if (other_.Length() > begunAhead + 1) return false;
  // Only the ways tell whether he would turn back: around a corner, that place may lie right behind him.
  const engine::Vector3 start = way_.corners.front();
  const bool turnsBack = (way_.PlaceAfter(oneStep) - start).Dot(other_.PlaceAfter(oneStep) - start) < 0;
  const float length = EffortOf(way_), rest = EffortOf(rest_);
  if (!turnsBack || rest > length || length < clearlyShorter * (EffortOf(other_) + rest)) return false;
  Append(other_, rest_);
  return true;
}

// Through the middle of a door, and around a corner with a little room.
void FollowedWay::KeepFromCorners() {
  constexpr float room = 0.3f;        // metres
  constexpr float straightOn = 0.1f;  // the length of the difference of two directions
  std::vector<engine::Vector3>& corners = way_.corners;
  for (size_t i = 1; i + 1 < corners.size(); i++) {
    const engine::Vector3 &corner = corners[i], &before = corners[i - 1], &next = corners[i + 1];
    const engine::Vector3 turn = (corner - before).Normalized() - (next - corner).Normalized();
    if (turn.Length() < straightOn) continue;
    const engine::Vector3 outside = corner + turn.Normalized() * (2 * room);
    const auto wall = engine::Navigation::CastRay(corner, outside);
    const engine::Vector3 middle = (corner + wall.value_or(outside)) * 0.5f;
    if (!engine::Navigation::CastRay(before, middle) && !engine::Navigation::CastRay(middle, next))
      corners[i] = middle;
  }
}

// As he can walk it: straight on as far as nothing stands in between.
void FollowedWay::LeadStraightOn(const engine::Vector3& here) {
  constexpr float step = 0.5f;  // metres
  float metres = arrowLength;
  while (metres > 0 && engine::Navigation::CastRay(here, way_.PlaceAfter(metres))) metres -= step;
  ahead_.corners = {here, way_.PlaceAfter(metres)};
  for (size_t i = 1; i < way_.corners.size(); i++) {
    metres -= way_.corners[i].DistanceTo(way_.corners[i - 1]);
    if (metres < 0) ahead_.corners.push_back(way_.corners[i]);
  }
}

}  // namespace Morvik
