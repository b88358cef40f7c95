#pragma once

#include <BulletCollision/CollisionShapes/btCapsuleShape.h>

#include <optional>

#include "engine/physics/bullet/ColliderProxy.h"
#include "engine/scene/Scratch.h"

namespace engine::detail {

// Tries where an upright capsule can go among the solid colliders around it. It keeps a little distance from
// them. Places are those of its middle.
class CapsuleProbe {
 public:
  struct Hit {
    float part;  // of the way, 0 to 1
    Vector3 point;
    Vector3 normal;  // from the point to the capsule
    const ColliderProxy* obstacle;
  };

  // For ways of up to `reach` metres from where the owner's shape is.
  CapsuleProbe(PhysicsWorld& world, const Collider3D* owner, const Shape& shape, float reach);

  // The first that it hits; and each that it would hit if the others weren't there.
  std::optional<Hit> Sweep(const Vector3& from, const Vector3& way) const;
  Scratch<Hit> SweepAll(const Vector3& from, const Vector3& way) const;
  // Out of whatever it sticks in.
  Vector3 PushOut(Vector3 place) const;
  // Of the obstacle's upper side just behind the point of a hit; zero if it rises further there.
  static Vector3 TopNormal(const Hit& hit);

 private:
  struct Gap {
    float width;  // below 0 if they are too near
    Vector3 point;
    Vector3 normal;
  };

  Gap GapTo(const ColliderProxy* obstacle, const Vector3& place) const;

  btCapsuleShape capsule_;
  Scratch<ColliderProxy*> obstacles_;
};

}  // namespace engine::detail
