#pragma once

#include <BulletCollision/BroadphaseCollision/btBroadphaseProxy.h>
#include <BulletCollision/CollisionDispatch/btCollisionObject.h>

#include <vector>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"

namespace engine::detail {

inline btVector3 ToBullet(const Vector3& v) { return {v.x, v.y, v.z}; }
inline btQuaternion ToBullet(const Quaternion& q) { return {q.x, q.y, q.z, q.w}; }
inline Vector3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }
inline Quaternion FromBullet(const btQuaternion& q) { return {q.x(), q.y(), q.z(), q.w()}; }

class BodyProxy;
class ColliderProxy;
class PhysicsWorld;

// What stands for a collider or a body in Bullet's world.
class Proxy {
 public:
  Proxy(const Proxy&) = delete;

  static Proxy* Of(const btCollisionObject* object) { return static_cast<Proxy*>(object->getUserPointer()); }
  static Proxy* Of(const btBroadphaseProxy* handle) {
    return Of(static_cast<const btCollisionObject*>(handle->m_clientObject));
  }
  // None if it is the other kind.
  BodyProxy* AsBody();
  ColliderProxy* AsCollider();

  // Those near it that it may push or that may push it: of a body, or of a collider that stands fast.
  std::vector<btBroadphaseProxy*> neighbours;

 protected:
  Proxy(PhysicsWorld& world, bool isBody) : world_(world), isBody_(isBody) {}

  void WakeNeighbours();

  PhysicsWorld& world_;

 private:
  const bool isBody_;
};

}  // namespace engine::detail
