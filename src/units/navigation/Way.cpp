/*
 * Gathers the points of a way when they are first needed and searches among them. The searches go
 * through Waypoints, which calls Collect while the list is empty or once a point in it is
 * destroyed. Collect takes the waypoints below the object or, without any, hands the children to
 * SetWaypoints.
 */
#include "units/navigation/Way.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/navigation/Waypoint.h"

namespace Morvik {

const std::vector<Ref<Waypoint>>& Way::Waypoints() {
  if (waypoints_.empty() || std::find(waypoints_.begin(), waypoints_.end(), nullptr) != waypoints_.end())
    Collect();
  return waypoints_;
}

void Way::Collect() {
  const std::vector<Waypoint*> found = object->GetAllBelow<Waypoint>();
  if (found.empty()) return SetWaypoints(transform->Children());
  waypoints_.assign(found.begin(), found.end());
  for (int32_t i = 0; i < std::ssize(found); i++) {
    // Only a point still at -1 is numbered by its place; one set to 7 keeps that, so numbers need
    // not follow the list.
    if (found[i]->index == -1) found[i]->index = i;
  }
}

void Way::SetWaypoints(const std::vector<engine::Transform*>& places) {
  waypoints_.clear();
  for (engine::Transform* place : places) {
    auto* point = ExtensionMethods::GetOrAdd<Waypoint>(place->object);
    point->index = static_cast<int32_t>(waypoints_.size());
    // One that is switched off may not have been created yet.
    if (!place->object->IsActive()) point->SetPosition(place->Position());
    waypoints_.push_back(point);
  }
}

Waypoint* Way::GetNear(const engine::Vector3& position) {
  const auto distance = [&](Waypoint* point) { return (point->Position() - position).LengthSquared(); };
  // Waypoints() has to run first, as it may refill the list searched here. Squared distances give
  // the same order as distances.
  return Waypoints().empty() ? nullptr : std::ranges::min_element(waypoints_, {}, distance)->Get();
}

int32_t Way::GetNearIndex(const engine::Vector3& position) {
  Waypoint* point = GetNear(position);
  return point ? point->index : 0;
}

Waypoint* Way::GetByType(WaypointType type) {
  for (Waypoint* point : Waypoints()) {
    if (point->type == type) return point;
  }
  return nullptr;
}

std::string Way::ToString() { return object->name + "(" + std::to_string(Waypoints().size()) + ")"; }

void Way::Describe(engine::Type& type) { type.Field("mode", &Way::mode); }
ENGINE_TYPE(Way)

}  // namespace Morvik
