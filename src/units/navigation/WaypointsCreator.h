#pragma once

#include <vector>

#include "core/values/Clamper.h"
#include "engine/scene/Component.h"

namespace Morvik {

class Waypoint;

// Lays the points of a bend on an arc when it is created, so that nobody has to write them one by one.
class WaypointsCreator : public engine::Component {
 public:
  int32_t points = 8;
  float radius = 3.5f;
  Ref<Clamper> angles = New<Clamper>(0.0f, 0.0f, -90.0f);  // of the first and the last one, in degrees from x
  int32_t startIndex = 0;                                  // of the first one in its way
  std::vector<Ref<Waypoint>> waypoints;
  Ref<engine::Transform> center;  // left out, its own
  bool enableGenerator = true;
  Ref<engine::Transform> parent;  // left out, its own

  // Again, after its fields have changed.
  void Generate();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override { Generate(); }

 private:
  void MakePoints();
};

}  // namespace Morvik
