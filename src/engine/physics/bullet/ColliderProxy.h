#pragma once

#include <BulletCollision/CollisionShapes/btConvexShape.h>

#include <memory>

#include "engine/maths/Matrix.h"
#include "engine/physics/Collider3D.h"
#include "engine/physics/bullet/Proxy.h"

namespace engine::detail {

// A collider as Bullet knows it. Rays and triggers meet its own object. What a body is made of stands in the
// body's shape too, and only that one pushes others and is pushed.
class ColliderProxy : public Proxy {
 public:
  ColliderProxy(PhysicsWorld& world, Collider3D* collider);
  ~ColliderProxy();

  // Takes over what has changed in the scene.
  void Update();
  void PrefetchForUpdate() const;
  bool Overlaps(const btConvexShape* other, const btTransform& pose) const;
  Body* Owner() const { return owner_; }
  bool IsScenery() const { return shape && !isTrigger && !carrier; }

  Collider3D* const collider;
  const SceneObject* carrier = nullptr;
  BodyProxy* body = nullptr;  // if it is a solid part of one
  int32_t layer = 0;
  bool isTrigger = false;
  std::unique_ptr<btConvexShape> shape;  // none while it is not in the world
  btCollisionObject object;
  btTransform inBody = btTransform::getIdentity();

 private:
  void Leave();
  bool IsTurnedAsBefore() const;  // and scaled
  void NotePlacement();
  void MoveOn();
  void FollowBody();

  Shape form_;  // of which the shape was made
  Link<Body> owner_;
  // How it was placed: the axes of its object, and its middle and its box as seen from there.
  Matrix axes_;
  btVector3 middle_ = {0, 0, 0};
  btVector3 low_ = {0, 0, 0}, high_ = {0, 0, 0};
};

}  // namespace engine::detail
