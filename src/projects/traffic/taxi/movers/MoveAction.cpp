/*
 * Moves a figure step by step: the owner calls Update() each frame, which picks the point to head
 * for and leaves the turning and walking to the shared Move(). One kind goes from waypoint to
 * waypoint in the order that the way's mode sets, the other heads for a single transform.
 */
#include "projects/traffic/taxi/movers/MoveAction.h"

#include "engine/maths/Maths.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"

namespace Morvik {

MoveActionBase::MoveActionBase(const Params& parameters)
    : transform(parameters.Get<engine::Transform>()),
      speed(parameters.Get<float>()),
      rotationSpeed(parameters.Get<float>(1)) {}

// The figure turns by a share of the angle that is left and walks where it faces, so it takes
// corners in an arc. At a rotationSpeed of 5 and 0.02 seconds a frame, that share is a tenth.
bool MoveActionBase::Move(const engine::Vector3& point, float deltaTime, float distance) {
  const engine::Vector3 way = point - transform->Position();
  if (way.Length() < distance) return true;
  const engine::Quaternion look = engine::Quaternion::LookRotation(way);
  transform->SetRotation(engine::Maths::Slerp(transform->Rotation(), look, rotationSpeed * deltaTime));
  transform->Move(transform->Forward() * (speed * deltaTime));
  return false;
}

MoveActionByWay::MoveActionByWay(const Params& parameters)
    : MoveActionBase(parameters), way_(parameters.Get<Way>()) {
  // The walk begins at the point nearest to the figure, so the figure must be in its place before
  // this is made.
  waypoint_ = way_->GetNear(transform->Position());
  currentWayPointIndex_ = way_->GetNearIndex(transform->Position());
}

bool MoveActionByWay::Update(float deltaTime) {
  if (!waypoint_) return false;
  if (Move(waypoint_->transform->Position(), deltaTime, waypoint_->Radius())) Next();
  return true;
}

// With four points, PingPong goes from 3 to 4, which is outside, and so to 2 and backwards; from 0
// it gets to -1, and so to 1 and forwards. OneWay stays at 3, and the remaining modes begin again
// at 0.
void MoveActionByWay::Next() {
  const auto& points = way_->Waypoints();
  const int32_t count = static_cast<int32_t>(points.size());
  if (way_->mode == PatrolMode::Random) {
    currentWayPointIndex_ = engine::Client::Current().random.Int(0, count);
  } else {
    currentWayPointIndex_ += dir_;
  }
  if (currentWayPointIndex_ < 0 || currentWayPointIndex_ >= count) {
    switch (way_->mode) {
      case PatrolMode::PingPong:
        currentWayPointIndex_ = dir_ > 0 ? count - 2 : 1;
        dir_ = -dir_;
        break;
      case PatrolMode::OneWay:
        currentWayPointIndex_ = count - 1;
        break;
      default:
        currentWayPointIndex_ = 0;
    }
  }
  // A way of a single point leads nowhere.
  currentWayPointIndex_ = std::clamp(currentWayPointIndex_, 0, std::max(count - 1, 0));
  waypoint_ = points.empty() ? nullptr : points[static_cast<size_t>(currentWayPointIndex_)].Get();
}

MoveActionToTarget::MoveActionToTarget(const Params& parameters)
    : MoveActionBase(parameters),
      target_(parameters.Get<engine::Transform>(1)),
      stopDistance_(parameters.Get<float>()) {}

// The distance is measured anew at each step, so the figure sets off again if the target moves
// away.
bool MoveActionToTarget::Update(float deltaTime) {
  return target_ && !Move(target_->Position(), deltaTime, stopDistance_);
}

}  // namespace Morvik
