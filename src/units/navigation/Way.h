#pragma once

#include <vector>

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector3.h"
#include "units/navigation/PatrolMode.h"

namespace Morvik {

class Waypoint;
enum class WaypointType : int32_t;

// A chain of points that bots patrol and vehicles drive along.
class Way : public BehaviourBase {
 public:
  PatrolMode mode = PatrolMode::PingPong;

  PatrolMode Mode() const { return mode; }
  // Those below it, in their order; where there are none, its children become its points. They are kept until
  // one is destroyed.
  const std::vector<Ref<Waypoint>>& Waypoints();
  // Makes these its points, numbered from 0.
  void SetWaypoints(const std::vector<engine::Transform*>& places);
  void Smooth() {}
  // None, and 0, for a way without points.
  Waypoint* GetNear(const engine::Vector3& position);
  int32_t GetNearIndex(const engine::Vector3& position);
  // The first one, or none.
  Waypoint* GetByType(WaypointType type);
  // "Round(4)"
  std::string ToString() override;

  static void Describe(engine::Type& type);

 private:
  void Collect();

  std::vector<Ref<Waypoint>> waypoints_;
};

}  // namespace Morvik
