#include "engine/physics/CharacterController.h"

#include <algorithm>
#include <cmath>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/physics/bullet/CapsuleProbe.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// One move. All places are those of the capsule's middle.
class CharacterController::Walk {
 public:
  Walk(detail::PhysicsWorld& world, const CharacterController& walker, const Shape& shape, float distance)
      : probe_(world, &walker, shape, distance + walker.stepOffset + shape.size.x),
        stepOffset_(walker.stepOffset),
        leastUp_(std::cos(Maths::Clamp(walker.slopeLimit, 0.0f, 89.0f) * Maths::degreesToRadians) - 1e-3f),
        leastUpOnEdge_(std::max(0.05f, 0.98f - walker.stepOffset / std::max(shape.size.x, 1e-3f))) {}

  Vector3 Go(Vector3 place, const Vector3& motion) const {
    place = probe_.PushOut(place);
    if (motion.y > 0) place = Slide(place, {0, motion.y, 0});
    place = GoSideways(place, {motion.x, 0, motion.z});
    return motion.y < 0 ? Slide(place, {0, motion.y, 0}) : place;
  }

  bool IsOnGround(const Vector3& place) const { return Ground(place).has_value(); }

 private:
  using Hit = detail::CapsuleProbe::Hit;
  static constexpr float groundDistance = 0.02f;

  // The height of the highest point on which it stands there, or none.
  std::optional<float> Ground(const Vector3& place) const {
    std::optional<float> highest;
    for (const Hit& hit : probe_.SweepAll(place, {0, -groundDistance, 0})) {
      if (IsGround(hit)) highest = std::max(highest.value_or(hit.point.y), hit.point.y);
    }
    return highest;
  }

  // On the edge of a step the capsule is held at a slant, though the step is level. Nobody stands on an edge
  // that is higher above his feet than a step: who jumps against a wall would hang there.
  bool IsGround(const Hit& hit) const {
    return hit.normal.y >= leastUp_ || (hit.normal.y > leastUpOnEdge_ && probe_.TopNormal(hit).y >= leastUp_);
  }

  Vector3 Slide(Vector3 place, Vector3 motion) const {
    const Vector3 wanted = motion;
    const bool isSideways = wanted.y == 0;
    Vector3 lastNormal;
    for (int round = 0; round < 4 && motion.Dot(wanted) > 1e-12f; round++) {
      const std::optional<Hit> hit = probe_.Sweep(place, motion);
      if (!hit) return place + motion;
      place += motion * hit->part;
      if (wanted.y < 0 && IsGround(*hit)) break;
      Vector3 normal = hit->normal;
      // It doesn't walk up what is too steep.
      if (isSideways && normal.y < leastUp_) normal = Vector3{normal.x, 0, normal.z}.Normalized();
      const Vector3 rest = motion * (1 - hit->part);
      motion = rest - normal * rest.Dot(normal);
      if (motion.Dot(lastNormal) < 0) {  // between two surfaces: along the line where they meet
        const Vector3 crease = normal.Cross(lastNormal).Normalized();
        motion = crease * rest.Dot(crease);
      }
      lastNormal = normal;
    }
    return place;
  }

  // Straight on or, where that gets further, up, across and down again.
  Vector3 GoSideways(const Vector3& start, const Vector3& motion) const {
    const Vector3 plain = Slide(start, motion);
    const auto progress = [&](const Vector3& end) { return (end - start).Dot(motion); };
    if (progress(plain) >= 0.99f * motion.LengthSquared()) return plain;
    const std::optional<float> ground = Ground(start);
    if (!ground) return plain;

    const std::optional<Hit> ceiling = probe_.Sweep(start, {0, stepOffset_, 0});
    const Vector3 lift{0, stepOffset_ * (ceiling ? ceiling->part : 1), 0};
    const Vector3 across = Slide(start + lift, motion);
    const Vector3 drop = -lift - Vector3{0, groundDistance, 0};
    const std::optional<Hit> step = probe_.Sweep(across, drop);
    if (!step || !IsGround(*step) || step->point.y > *ground + stepOffset_) return plain;
    return progress(across) > progress(plain) ? across + drop * step->part : plain;
  }

  detail::CapsuleProbe probe_;
  float stepOffset_;
  float leastUp_;        // of the normal of ground
  float leastUpOnEdge_;  // of that of an edge
};

void CharacterController::Move(const Vector3& motion) {
  const float distance = motion.Length();
  if (!IsOn() || !std::isfinite(distance)) return;
  const Shape shape = WorldShape();
  const Walk walk(Client::Current().Of<Physics>().World(), *this, shape, distance);
  const Vector3 end = walk.Go(shape.center, motion);
  // Between two surfaces that are too steep to stand on he can't fall either, and must be able to jump.
  // High up, the first short steps of a fall are lost in rounding.
  constexpr float noticeable = 1e-4f;
  const bool isHeld = motion.y < -noticeable && end.y >= shape.center.y;
  isGrounded_ = isHeld || (motion.y <= 0 && walk.IsOnGround(end));
  if (isGrounded_) fallSpeed_ = 0;
  if (end != shape.center) transform->Move(end - shape.center);
}

bool CharacterController::SimpleMove(const Vector3& velocity, float seconds) {
  if (!IsOn()) return false;
  fallSpeed_ += Physics::gravity * seconds;
  Move(Vector3{velocity.x, -fallSpeed_, velocity.z} * seconds);
  return isGrounded_;
}

SceneObject* CharacterController::Carrier() const {
  SceneObject* carrier = Collider3D::Carrier();
  return carrier ? carrier : object;
}

void CharacterController::Describe(engine::Type& type) {
  type.Field("slopeLimit", &CharacterController::slopeLimit);
  type.Field("stepOffset", &CharacterController::stepOffset);
}
ENGINE_TYPE(CharacterController)

}  // namespace engine
