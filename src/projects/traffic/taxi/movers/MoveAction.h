#pragma once

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"
#include "engine/objects/Params.h"
#include "engine/objects/Ref.h"

namespace engine {
class Transform;
}

namespace Morvik {

class Way;
class Waypoint;

// Lets a figure turn and walk. The parameters are read by type: the figure, its speed and its turning rate.
class MoveActionBase : public engine::Object {
 public:
  explicit MoveActionBase(const Params& parameters);

  // Whether it still moves.
  virtual bool Update(float) { return true; }
  // One step towards the point; true if it is nearer than the distance, and stays.
  virtual bool Move(const engine::Vector3& point, float deltaTime, float distance);

 protected:
  Ref<engine::Transform> transform;
  float speed;
  float rotationSpeed;
};

// Along a way, which comes with the parameters.
class MoveActionByWay : public MoveActionBase {
 public:
  explicit MoveActionByWay(const Params& parameters);

  bool Update(float deltaTime) override;

 private:
  void Next();

  Ref<Way> way_;
  int32_t currentWayPointIndex_ = 0;
  Ref<Waypoint> waypoint_;
  int32_t dir_ = 1;
};

// To a target, which is the second object; it stops as far from it as the first number says.
class MoveActionToTarget : public MoveActionBase {
 public:
  explicit MoveActionToTarget(const Params& parameters);

  bool Update(float deltaTime) override;

 private:
  Ref<engine::Transform> target_;
  float stopDistance_ = 0.5f;
};

}  // namespace Morvik
