/*
 * Finds the walkable way from the local unit to a place and answers questions about it: how long
 * it is, where it bends, what bars it and which of several things is nearest. These questions
 * share one remembered search, which FindWay renews when the unit, the place or the navigation
 * mesh has changed. A question about another place therefore replaces the path that an earlier one
 * has handed out. A way that is followed over time is kept apart in `followed_`, which also takes
 * doors and barricades into account as hurdles. The choice among things depends on `favourite`,
 * `effort` and `allows`, which callers set beforehand.
 */
#include "projects/skelvane/screens/markers/WayAhead.h"

#include <algorithm>
#include <cmath>
#include <cstddef>
#include <limits>

#include "combat/interaction/LocalUnit.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestObject.h"
#include "core/services/OptionalServices.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "projects/skelvane/map/doors/BarricadeManager.h"
#include "projects/skelvane/map/doors/DoorInitializer.h"
#include "projects/skelvane/map/doors/SimpleCrashSystem.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

constexpr float firstStep = 1;  // metres; a longer one would point across the next corner

// Asks the direct parent alone, so a collider deeper below a barricade doesn't count here.
bool IsBarricade(engine::Collider* collider) {
  engine::Transform* holder = collider->transform->Parent();
  return holder && holder->object->Get<BarricadeManager>();
}

bool IsAny(engine::Collider*) { return true; }

// Whether such a collider stands on the first metres of a way.
bool IsCrossed(const std::vector<engine::Vector3>& corners, const std::string& layer,
               const std::function<bool(engine::Collider*)>& counts, float metres) {
  constexpr engine::Vector3 ankle{0, 0.2f, 0};
  for (size_t i = 1; i < corners.size() && metres > 0; i++) {
    const engine::Vector3 start = corners[i - 1], corner = corners[i];
    const float length = start.DistanceTo(corner);
    // With 5 metres to look at and legs of 3 and 4, the first is cast whole and leaves 2, so the
    // second is cut at its middle. A leg without length is never cut, so nothing is divided by
    // zero.
    const engine::Vector3 end = length > metres ? start + (corner - start) * (metres / length) : corner;
    metres -= length;
    const auto hit = engine::Physics::CastLine(start + ankle, end + ankle, engine::Layers::Mask({layer}));
    if (hit && counts(hit->collider)) return true;
  }
  return false;
}

// The door or the barricade to which it belongs, or none.
const engine::Transform* BarrierOf(const engine::Transform* part) {
  // The barricade is asked first, so a part that lies below both belongs to the barricade and not
  // to the door.
  if (auto* barricade = part->object->GetAbove<BarricadeManager>()) return barricade->transform;
  auto* door = part->object->GetAbove<DoorInitializer>();
  return door ? door->transform : nullptr;
}

// What a hunter has to break. Doors open for survivors, who rather run round what they have built themselves.
std::vector<engine::Hurdle> BarriersFor(int32_t team) {
  constexpr engine::Vector3 post{0, 0, 1};  // beside the middle
  const bool isHunter = team == HuntTeams::hunter;
  const float effort = isHunter ? 12 : 60;  // metres that he runs meanwhile, or round it
  std::vector<engine::Hurdle> barriers;
  for (SimpleCrashSystem* each : engine::Client::Current().scenes.All<SimpleCrashSystem>()) {
    // What is already broken hinders nobody. A hunter gets all the rest as hurdles, others just
    // what belongs to a barricade.
    if (!each->IsStanding() || (!isHunter && !each->object->GetAbove<BarricadeManager>())) continue;
    const engine::Transform* place = each->transform;
    barriers.push_back({place->PointToWorld(-post), place->PointToWorld(post), effort});
  }
  return barriers;
}

bool IsBarredBy(const engine::Transform* part, const std::vector<engine::Vector3>& corners, float metres) {
  const engine::Transform* barrier = BarrierOf(part);
  const auto belongs = [&](engine::Collider* collider) { return collider->transform->IsBelow(barrier); };
  // The barrier is tested before either cast, so `belongs` never runs without one. Its colliders
  // may be on either layer, so both are tried.
  return barrier && (IsCrossed(corners, "DoorPhysics", belongs, metres) ||
                     IsCrossed(corners, "Ignore Raycast", belongs, metres));
}

}  // namespace

// The result points to the remembered path, so it has to be used or copied before the next
// question about another place. Null without a unit or a way.
const engine::NavigationPath* WayAhead::To(const engine::Vector3& place) {
  return FindWay(place) ? &path_ : nullptr;
}

const engine::NavigationPath* WayAhead::OnTo(const engine::Vector3& place) {
  IUnitController* unit = LocalUnit::Current();
  if (!unit) return nullptr;
  // The team is captured by value, so the function doesn't hold on to the unit. It gathers the
  // barriers anew whenever it is called, and so leaves out those broken since.
  followed_.hurdles = [team = unit->Team()] { return BarriersFor(team); };
  return followed_.Next(unit->Transform()->Position(), place);
}

const engine::NavigationPath* WayAhead::After(const engine::Vector3& prey) {
  return OnTo(followed_.GoalFor(prey));
}

bool WayAhead::IsBarrier(const engine::Transform* thing) { return BarrierOf(thing); }

// Searches for nothing itself, but looks at the way that OnTo or After has last found.
bool WayAhead::LeadsSoonThrough(const engine::Transform* part) const {
  constexpr float soon = 5;  // metres
  return IsBarredBy(part, followed_.Way().corners, soon);
}

bool WayAhead::IsFacing(const engine::Transform* part) {
  constexpr float reach = 2.5f;  // metres
  IUnitController* unit = LocalUnit::Current();
  if (!unit) return false;
  const engine::Vector3 here = unit->Transform()->Position();
  // The straight line ahead serves as a way with two corners, so this takes no search and leaves
  // the remembered path alone.
  return IsBarredBy(part, {here, here + unit->Transform()->Forward() * reach}, reach);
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
  // The two points are at most a metre apart, so the result gives a direction, but its length says
  // nothing about how far the place is.
  const engine::Vector3 way = camera->Camera()->WorldToScreen(step) - camera->Camera()->WorldToScreen(from);
  return engine::Vector2{way.x, way.y};
}

// In degrees from the x axis towards the y axis, between -180 and 180: (0, 1) gives 90.
float WayAhead::AngleOf(const engine::Vector2& way) {
  return std::atan2(way.y, way.x) * engine::Maths::radiansToDegrees;
}

// Several questions about one place in turn take only one search.
bool WayAhead::FindWay(const engine::Vector3& place) {
  IUnitController* unit = LocalUnit::Current();
  if (!unit) return false;
  const engine::Vector3 here = unit->Transform()->Position();
  // A new mesh may change the way even if both of its ends stay the same.
  const uint32_t mesh = engine::Navigation::Version();
  // A failed search is remembered too, as a path without corners. Asking about two places by turns
  // takes a search each time.
  if (found_ && found_->from == here && found_->to == place && found_->mesh == mesh)
    return !path_.corners.empty();
  found_ = {here, place, mesh};
  return engine::Navigation::FindPath(here, place, path_);
}

float WayAhead::LengthTo(const engine::Vector3& place) {
  return FindWay(place) ? path_.Length() : std::numeric_limits<float>::max();
}

engine::Vector3 WayAhead::PlaceOnWay(const engine::Vector3& place, float metres) {
  return FindWay(place) ? path_.PlaceAfter(metres) : place;
}

engine::Vector3 WayAhead::FirstStep(const engine::Vector3& place) { return PlaceOnWay(place, firstStep); }

// Small if his first step would take him towards the threat, largest if straight away from it.
// There has to be a local unit. Without a way, the step is taken straight to the place.
float WayAhead::TurnFrom(const engine::Vector3& threat, const engine::Vector3& place) {
  const engine::Vector3 here = LocalUnit::Current()->Transform()->Position();
  return engine::Maths::Angle(FirstStep(place) - here, threat - here);
}

// The sharpest angle between any two legs, not just neighbours: east, north-east and then north
// counts as 90 degrees, though each turn has only 45. Without a way it is 0, as for a straight
// one.
float WayAhead::BendOn(const engine::Vector3& place, float metres) {
  if (!FindWay(place)) return 0;
  constexpr float shortest = 0.3f;  // metres, or each leg of a table would count
  const std::vector<engine::Vector3>& corners = path_.corners;
  float bend = 0, length = 0;
  for (size_t i = 1; i < corners.size() && length < metres; i++) {
    const engine::Vector3 leg = corners[i] - corners[i - 1];
    // Short legs use up metres too, though they are left out of the bend. The leg on which the
    // metres run out is still judged as a whole.
    length += leg.Length();
    if (leg.Length() < shortest) continue;
    for (size_t before = 1; before < i; before++) {
      const engine::Vector3 earlier = corners[before] - corners[before - 1];
      if (earlier.Length() >= shortest) bend = std::max(bend, engine::Maths::Angle(earlier, leg));
    }
  }
  return bend;
}

engine::Vector3 WayAhead::FirstCorner(const engine::Vector3& place, float passed) {
  IUnitController* unit = LocalUnit::Current();
  // This also fails without a unit, so the loop can rely on having one.
  if (!FindWay(place)) return place;
  // Leaves out the start and the end. With `passed` at 1, corners 0.5 and 4 metres away give the
  // second one; a straight way gives the place itself.
  for (size_t i = 1; i + 1 < path_.corners.size(); i++) {
    if (path_.corners[i].DistanceTo(unit->Transform()->Position()) > passed) return path_.corners[i];
  }
  return place;
}

engine::Vector3 WayAhead::AroundFirstCorner(const engine::Vector3& place, float passed) {
  constexpr float step = 0.2f;  // metres; in narrow places, more would take him to the other side
  const engine::Vector3 corner = FirstCorner(place, passed);
  const auto at = std::ranges::find(path_.corners, corner);
  // The turn needs a corner before it and one after it. The end of the way, or a place that isn't
  // among the corners, comes back unchanged.
  if (at == path_.corners.begin() || std::distance(at, path_.corners.end()) < 2) return corner;
  // Points to the outer side of the bend: walking east and then north gives south-east.
  const engine::Vector3 turn = (corner - *(at - 1)).Normalized() - (*(at + 1) - corner).Normalized();
  const engine::Vector3 outside = corner + turn.Normalized() * step;
  const auto wall = engine::Navigation::CastRay(corner, outside);
  // If the mesh ends sooner, he goes midway between the corner and its edge: 0.1 metres of room
  // give a step of 0.05.
  const engine::Vector3 middle = wall ? (corner + *wall) * 0.5f : outside;
  // If that point can't be reached in a straight line from the start, the corner itself has to do.
  return engine::Navigation::CastRay(path_.corners.front(), middle) ? corner : middle;
}

bool WayAhead::LeadsPast(const engine::Vector3& threat, const engine::Vector3& place, float distance) {
  if (!FindWay(place)) return false;
  for (size_t i = 1; i < path_.corners.size(); i++) {
    // The straight distance is compared first, which spares a search for legs that are far off.
    // With a limit of 12, a threat 3 metres away that has to run 20 round a wall doesn't count.
    const engine::Vector3 nearest = path_.NearestBefore(i, threat);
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
  // False also if there is no way at all, so it doesn't prove that the place can be reached.
  return FindWay(place) && IsCrossed(path_.corners, layer, counts, metres);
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
    // A favourite 12 metres away counts as 9, so at equal effort another one at 10 doesn't replace
    // it. That keeps the choice from changing with every step.
    const float length = LengthTo(thing->PointInterest()) * (effort ? effort(thing) : 1) *
                         (thing == favourite ? preferred : 1);
    // Of equals, the first in the list stays. `allows` is asked only about a thing that would
    // otherwise win.
    if (length >= least || (allows && !allows(thing))) continue;
    least = length;
    nearest = thing;
  }
  return nearest;
}

WayAhead::Stretch WayAhead::Between(const engine::Vector3& from, const engine::Vector3& to, float metres) {
  // A path of its own, so that the remembered one stays valid for questions about the unit's way.
  engine::NavigationPath path;
  if (!engine::Navigation::FindPath(from, to, path)) return {std::numeric_limits<float>::max(), from};
  return {path.Length(), path.PlaceAfter(metres)};
}

}  // namespace Morvik
