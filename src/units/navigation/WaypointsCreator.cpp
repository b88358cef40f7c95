/*
 * Places waypoints on an arc around a centre. Generate fills in the missing transforms, drops
 * destroyed points and, if the number left differs from the one asked for, has MakePoints replace
 * them all. Then it numbers, names and places each one, so running it again with the same number
 * moves the existing points.
 */
#include "units/navigation/WaypointsCreator.h"

#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "units/navigation/Waypoint.h"

namespace Morvik {

void WaypointsCreator::Generate() {
  if (!center) center = transform;
  if (!parent) parent = transform;
  if (!enableGenerator) return;
  std::erase(waypoints, nullptr);
  if (std::ssize(waypoints) != points) MakePoints();

  // From 0 to -90 degrees, 4 points give a step of -90 / 3 = -30, so both ends get one. A single
  // point stays at min and avoids a division by zero.
  const float step = points > 1 ? (angles->max - angles->min) / static_cast<float>(points - 1) : 0;
  for (int32_t i = 0; i < points; i++) {
    const float angle = (angles->min + step * static_cast<float>(i)) * engine::Maths::degreesToRadians;
    Waypoint* point = waypoints[i];
    point->index = startIndex + i;
    point->object->name = "Waypoint (" + std::to_string(point->index) + ")";
    point->transform->SetSiblingIndex(point->index);
    // Since the sine is negated, -90 degrees lies at +z. The waypoint keeps its own copy of the
    // place, so both it and the transform are set.
    point->SetPosition(center->Position() + engine::Vector3{std::cos(angle), 0, -std::sin(angle)} * radius);
    point->transform->SetPosition(point->Position());
  }
}

void WaypointsCreator::MakePoints() {
  for (Waypoint* point : std::exchange(waypoints, {})) engine::Scenes::DestroyNow(point->object);
  for (int32_t i = 0; i < points; i++) {
    waypoints.push_back(engine::SceneObject::Create("Waypoint", parent)->Add<Waypoint>());
  }
}

void WaypointsCreator::Describe(engine::Type& type) {
  type.Field("points", &WaypointsCreator::points);
  type.Field("radius", &WaypointsCreator::radius);
  type.Field("angles", &WaypointsCreator::angles);
  type.Field("startIndex", &WaypointsCreator::startIndex);
  type.Field("waypoints", &WaypointsCreator::waypoints);
  type.Field("center", &WaypointsCreator::center);
  type.Field("enableGenerator", &WaypointsCreator::enableGenerator);
  type.Field("parent", &WaypointsCreator::parent);
  type.Method("Generate", &WaypointsCreator::Generate);
}
ENGINE_TYPE(WaypointsCreator)

}  // namespace Morvik
