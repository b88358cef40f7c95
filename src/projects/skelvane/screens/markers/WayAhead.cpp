#include "projects/skelvane/screens/markers/WayAhead.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <limits>
#include <utility>

#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestObject.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "projects/skelvane/map/doors/BarricadeManager.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

constexpr float firstStep = 1;    // metres; a longer one would point across the next corner
constexpr float atItsEnd = 1;     // metres from the end of a way
constexpr float begunAhead = 10;  // metres
constexpr float inView = 8;       // metres ahead, as far as an arrow points

float LengthOf(const engine::NavigationPath& path) {
  float length = 0;
  for (size_t i = 1; i < path.corners.size(); i++) length += path.corners[i].DistanceTo(path.corners[i - 1]);
  return length;
}

engine::Vector3 NearestBetween(const engine::Vector3& start, const engine::Vector3& end,
                               const engine::Vector3& place) {
  const engine::Vector3 way = end - start;
  const float share = way.Dot(place - start) / std::max(way.Dot(way), 0.01f);
  return start + way * std::clamp(share, 0.0f, 1.0f);
}

bool IsBarricade(engine::Collider* collider) {
  engine::Transform* holder = collider->transform->Parent();
  return holder && holder->object->Get<BarricadeManager>();
}

bool IsAny(engine::Collider*) { return true; }

// Leaves of the path what somebody who follows it still has before him.
void PassBy(const engine::Vector3& here, engine::NavigationPath& path) {
  std::vector<engine::Vector3>& corners = path.corners;
  size_t next = 0;  // corner
  engine::Vector3 nearest;
  float least = std::numeric_limits<float>::max();
  for (size_t i = 1; i < corners.size(); i++) {
    const engine::Vector3 passed = NearestBetween(corners[i - 1], corners[i], here);
    if (passed.DistanceTo(here) >= least) continue;
    least = passed.DistanceTo(here);
    nearest = passed;
    next = i;
  }
  if (next == 0) return;
  corners.erase(corners.begin(), corners.begin() + static_cast<std::ptrdiff_t>(next) - 1);
  corners.front() = nearest;
}

}  // namespace

// Several questions about one place in turn take only one search.
bool WayAhead::FindWay(const engine::Vector3& place) {
  IUnitController* unit = LocalUnit::Current();
  if (!unit) return false;
  const engine::Vector3 here = unit->Transform()->Position();
  const uint32_t mesh = engine::Navigation::Version();
  if (found_ && found_->from == here && found_->to == place && found_->mesh == mesh)
    return !path_.corners.empty();
  found_ = {here, place, mesh};
  return engine::Navigation::FindPath(here, place, path_);
}

std::optional<engine::Vector2> WayAhead::To(const engine::Vector3& place) {
  if (!FindWay(place)) return std::nullopt;
  return OnScreen(path_.corners.front(), PlaceOnPath(firstStep));
}

std::optional<engine::Vector2> WayAhead::OnTo(const engine::Vector3& place) {
  constexpr float passing = 4;            // metres past a bend
  constexpr float soon = 1, step = 0.5f;  // seconds and metres
  constexpr float level = 0.3f;           // metres up or down
  const auto here = KeepToWay(place);
  if (!here) return std::nullopt;
  // Beside a ramp he would fall down, and have to go all the way round. And whoever is stopped by a wall
  // beside the bend is led around it.
  const bool isOnRamp = std::abs(PlaceOn(chosen_, passing).y - here->y) > level;
  const float least = isOnRamp ? firstStep : std::clamp(headway_ * soon, firstStep, passing);
  float metres = inView;
  while (metres > least && engine::Navigation::CastRay(*here, PlaceOn(chosen_, metres))) metres -= step;
  return OnScreen(*here, PlaceOn(chosen_, std::max(metres, least)));
}

std::optional<engine::Vector2> WayAhead::After(const engine::Vector3& prey) {
  constexpr float fewSteps = 0.3f;  // of the way to her beyond what is in view
  const bool isSamePlace = chosenFor_.DistanceTo(prey) < fewSteps * (LengthOf(chosen_) - inView);
  return OnTo(isSamePlace ? chosenFor_ : prey);
}

std::optional<engine::Vector3> WayAhead::KeepToWay(const engine::Vector3& place) {
  constexpr float interval = 0.5f, elsewhere = 4;  // seconds and metres
  IUnitController* unit = LocalUnit::Current();
  if (!unit) return std::nullopt;
  const engine::Vector3 here = unit->Transform()->Position();
  const float now = engine::Client::Current().clock.Now();
  NoteHeadway(here, now);
  PassBy(here, chosen_);
  if (now >= nextChoice_ || LengthOf(chosen_) < atItsEnd || chosenFor_.DistanceTo(place) > elsewhere) {
    nextChoice_ = now + interval;
    chosenFor_ = place;
    if (!Lengthen(here, place)) ChooseWay(here, place);
    if (!chosen_.corners.empty()) begun_ = PlaceOn(chosen_, begunAhead);
  }
  return chosen_.corners.empty() ? std::nullopt : std::optional(here);
}

// Of two ways around a tree that are about as long, each step would make the other one the shortest.
bool WayAhead::Lengthen(const engine::Vector3& here, const engine::Vector3& place) {
  constexpr float slightly = 0.2f, most = 4;  // longer than the shortest way: a share of it, and metres
  const uint32_t before = std::exchange(chosenOn_, engine::Navigation::Version());
  // A gate may have closed before him.
  if (before != chosenOn_ || LengthOf(chosen_) < atItsEnd ||
      engine::Navigation::CastRay(here, chosen_.corners.front()))
    return false;
  found_.reset();
  if (!engine::Navigation::FindPath(here, place, path_) || path_.status != engine::PathStatus::Complete ||
      !engine::Navigation::FindPath(chosen_.corners.back(), place, rest_))
    return false;
  const float shortest = LengthOf(path_);
  const float length = here.DistanceTo(chosen_.corners.front()) + LengthOf(chosen_) + LengthOf(rest_);
  if (length > shortest + std::min(slightly * shortest, most)) return false;
  chosen_.corners.insert(chosen_.corners.end(), rest_.corners.begin() + 1, rest_.corners.end());
  return true;
}

// It is lost at once but regained slowly, or he would run into the same wall again.
void WayAhead::NoteHeadway(const engine::Vector3& here, float now) {
  constexpr float toLose = 0.5f, toRegain = 1.5f;  // seconds
  constexpr float fastest = 12;                    // metres a second, or he has been put elsewhere
  const float delta = now - lastTime_;
  if (delta <= 0) return;
  const float speed = here.DistanceTo(lastPlace_) / delta;
  const float change = (speed > fastest ? 0 : speed) - headway_;
  headway_ += change * std::min(1.0f, delta / (change < 0 ? toLose : toRegain));
  lastPlace_ = here;
  lastTime_ = now;
}

void WayAhead::ChooseWay(const engine::Vector3& here, const engine::Vector3& place) {
  found_.reset();
  if (!engine::Navigation::FindPath(here, place, chosen_)) return chosen_.corners.clear();
  if (begun_ && LeadsOnBy(*begun_, here, place)) std::swap(chosen_, path_);
  KeepFromCorners(chosen_);
}

// Through the middle of a door, and around a corner with a little room.
void WayAhead::KeepFromCorners(engine::NavigationPath& path) {
  constexpr float room = 0.3f;        // metres
  constexpr float straightOn = 0.1f;  // the length of the difference of two directions
  std::vector<engine::Vector3>& corners = path.corners;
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

// Whether the chosen way would turn him back although he gets nearer by that place. `path_` is the way by it.
bool WayAhead::LeadsOnBy(const engine::Vector3& begun, const engine::Vector3& here,
                         const engine::Vector3& place) {
  constexpr float clearlyShorter = 0.5f;  // than the way by that place
  // A gate may have closed before it.
  if (!engine::Navigation::FindPath(here, begun, path_) || path_.status != engine::PathStatus::Complete ||
      LengthOf(path_) < atItsEnd || !engine::Navigation::FindPath(begun, place, rest_))
    return false;
  // He has run the other way since, and knows why.
  if (LengthOf(path_) > begunAhead + 1) return false;
  // Only the ways tell whether he would turn back: around a corner, that place may lie right behind him.
  const engine::Vector3 start = chosen_.corners.front();
  const bool turnsBack = (PlaceOn(chosen_, firstStep) - start).Dot(PlaceOnPath(firstStep) - start) < 0;
  const float length = LengthOf(chosen_), rest = LengthOf(rest_);
  if (!turnsBack || rest > length || length < clearlyShorter * (LengthOf(path_) + rest)) return false;
  path_.corners.insert(path_.corners.end(), rest_.corners.begin() + 1, rest_.corners.end());
  return true;
}

std::optional<engine::Vector3> WayAhead::Begun() const {
  const bool isNearEnd =
      chosen_.corners.empty() || !begun_ || begun_->DistanceTo(chosen_.corners.back()) < atItsEnd;
  return isNearEnd ? std::nullopt : begun_;
}

engine::Vector3 WayAhead::FirstStep(const engine::Vector3& place) { return PlaceOnWay(place, firstStep); }

float WayAhead::TurnFrom(const engine::Vector3& threat, const engine::Vector3& place) {
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  return engine::Maths::Angle(FirstStep(place) - here, threat - here);
}

engine::Vector3 WayAhead::PlaceOnWay(const engine::Vector3& place, float metres) {
  return FindWay(place) ? PlaceOnPath(metres) : place;
}

float WayAhead::BendOn(const engine::Vector3& place, float metres) {
  if (!FindWay(place)) return 0;
  constexpr float shortest = 0.3f;  // metres, or each leg of a table would count
  const std::vector<engine::Vector3>& corners = path_.corners;
  float bend = 0, length = 0;
  for (size_t i = 1; i < corners.size() && length < metres; i++) {
    const engine::Vector3 leg = corners[i] - corners[i - 1];
    length += leg.Length();
    if (leg.Length() < shortest) continue;
    for (size_t before = 1; before < i; before++) {
      const engine::Vector3 earlier = corners[before] - corners[before - 1];
      if (earlier.Length() >= shortest) bend = std::max(bend, engine::Maths::Angle(earlier, leg));
    }
  }
  return bend;
}

engine::Vector3 WayAhead::PlaceOn(const engine::NavigationPath& path, float metres) {
  float left = metres;
  engine::Vector3 ahead = path.corners.front();
  for (const engine::Vector3& corner : path.corners) {
    const float distance = ahead.DistanceTo(corner);
    ahead = distance > left ? ahead + (corner - ahead) * (left / distance) : corner;
    left -= distance;
    if (left <= 0) break;
  }
  return ahead;
}

std::optional<engine::Vector2> WayAhead::Towards(const engine::Vector3& place) {
  IUnitController* unit = LocalUnit::Current();
  return unit ? OnScreen(unit->Transform()->Position(), place) : std::nullopt;
}

// None without a camera.
std::optional<engine::Vector2> WayAhead::OnScreen(const engine::Vector3& from, const engine::Vector3& to) {
  IMainCamera* camera = OptionalServices::MainCamera();
  if (!camera || !camera->Camera()) return std::nullopt;
  // A place far away may lie behind the camera.
  const engine::Vector3 step = from + (to - from).Normalized();
  const engine::Vector3 way = camera->Camera()->WorldToScreen(step) - camera->Camera()->WorldToScreen(from);
  return engine::Vector2{way.x, way.y};
}

engine::Vector3 WayAhead::FirstCorner(const engine::Vector3& place, float passed) {
  IUnitController* unit = LocalUnit::Current();
  if (!FindWay(place)) return place;
  for (size_t i = 1; i + 1 < path_.corners.size(); i++) {
    if (path_.corners[i].DistanceTo(unit->Transform()->Position()) > passed) return path_.corners[i];
  }
  return place;
}

engine::Vector3 WayAhead::AroundFirstCorner(const engine::Vector3& place, float passed) {
  constexpr float step = 0.2f;  // metres; in narrow places, more would take him to the other side
  const engine::Vector3 corner = FirstCorner(place, passed);
  const auto at = std::ranges::find(path_.corners, corner);
  if (at == path_.corners.begin() || std::distance(at, path_.corners.end()) < 2) return corner;
  const engine::Vector3 turn = (corner - *(at - 1)).Normalized() - (*(at + 1) - corner).Normalized();
  const engine::Vector3 outside = corner + turn.Normalized() * step;
  const auto wall = engine::Navigation::CastRay(corner, outside);
  const engine::Vector3 middle = wall ? (corner + *wall) * 0.5f : outside;
  return engine::Navigation::CastRay(path_.corners.front(), middle) ? corner : middle;
}

IInterestPointAI* WayAhead::NearestOf(IQuest* quest) {
  std::vector<IInterestPointAI*> things;
  for (IQuestObject* object : quest->Objects()) {
    IInterestPointAI* thing = object && object->Available() ? object->InterestPoint() : nullptr;
    if (thing && !thing->GetCompleted()) things.push_back(thing);
  }
  return NearestOf(things);
}

IInterestPointAI* WayAhead::NearestOf(const std::vector<IInterestPointAI*>& things) {
  IInterestPointAI* nearest = nullptr;
  float least = std::numeric_limits<float>::max();
  for (IInterestPointAI* thing : things) {
    constexpr float preferred = 0.75f;
    const float length = LengthTo(thing->PointInterest()) * (effort ? effort(thing) : 1) *
                         (thing == favourite ? preferred : 1);
    if (length >= least || (allows && !allows(thing))) continue;
    least = length;
    nearest = thing;
  }
  return nearest;
}

float WayAhead::LengthTo(const engine::Vector3& place) {
  return FindWay(place) ? LengthOf(path_) : std::numeric_limits<float>::max();
}

WayAhead::Stretch WayAhead::Between(const engine::Vector3& from, const engine::Vector3& to, float metres) {
  engine::NavigationPath path;
  if (!engine::Navigation::FindPath(from, to, path)) return {std::numeric_limits<float>::max(), from};
  return {LengthOf(path), PlaceOn(path, metres)};
}

bool WayAhead::LeadsPast(const engine::Vector3& threat, const engine::Vector3& place, float distance) {
  if (!FindWay(place)) return false;
  for (size_t i = 1; i < path_.corners.size(); i++) {
    const engine::Vector3 nearest = NearestBetween(path_.corners[i - 1], path_.corners[i], threat);
    // A wall may stand between them.
    if (nearest.DistanceTo(threat) < distance && LengthBetween(threat, nearest) < distance) return true;
  }
  return false;
}

bool WayAhead::IsBarred(const engine::Vector3& place) {
  return Crosses(place, "Ignore Raycast", IsBarricade);
}

bool WayAhead::LeadsThroughDoor(const engine::Vector3& place) { return Crosses(place, "DoorPhysics", IsAny); }

bool WayAhead::IsShutWithin(float metres, const engine::Vector3& place) {
  return Crosses(place, "DoorPhysics", IsAny, metres) ||
         Crosses(place, "Ignore Raycast", IsBarricade, metres);
}

bool WayAhead::Crosses(const engine::Vector3& place, const std::string& layer,
                       const std::function<bool(engine::Collider*)>& counts, float metres) {
  constexpr engine::Vector3 ankle{0, 0.2f, 0};
  if (!FindWay(place)) return false;
  for (size_t i = 1; i < path_.corners.size() && metres > 0; i++) {
    const engine::Vector3 start = path_.corners[i - 1], corner = path_.corners[i];
    const float length = start.DistanceTo(corner);
    const engine::Vector3 end = length > metres ? start + (corner - start) * (metres / length) : corner;
    metres -= length;
    const auto hit = engine::Physics::CastLine(start + ankle, end + ankle, engine::Layers::Mask({layer}));
    if (hit && counts(hit->collider)) return true;
  }
  return false;
}

float WayAhead::AngleOf(const engine::Vector2& way) {
  return std::atan2(way.y, way.x) * engine::Maths::radiansToDegrees;
}

}  // namespace Morvik
