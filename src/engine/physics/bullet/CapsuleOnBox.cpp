/*
 * Finds where a capsule touches a box and hands that to Bullet as a contact. The capsule's axis is
 * brought into the box's own space, where Find takes the nearest points of the two, or WayOut the
 * nearest face if the axis reaches into the core. processCollision takes both roundings off that
 * distance, turns the result back into the world and adds at most one point per call to the
 * manifold. That manifold is either lent by the caller or fetched in the constructor and given
 * back in the destructor.
 */
#include "engine/physics/bullet/CapsuleOnBox.h"

#include <BulletCollision/CollisionDispatch/btCollisionDispatcher.h>
#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>
#include <BulletCollision/CollisionDispatch/btManifoldResult.h>

#include <algorithm>
#include <limits>

#include "engine/physics/bullet/Axis.h"

namespace engine::detail {

namespace {

// As seen from the box: a point on its core, and how far the axis is away from there in this direction.
struct Touch {
  btVector3 point, normal;
  btScalar distance;
};

// Out of a box that it has sunk into, an axis goes the shortest way.
Touch WayOut(const Axis& axis, const btVector3& half) {
  // Distances are below 0 in here, so the greatest one is the shortest way. With half extents of 1
  // and an axis from (0.5, 0, 0) to (0.9, 0, 0), the +x face gives 0.5 - 1 = -0.5, the -x face
  // -1.9 and the others -1: the axis leaves towards +x, by its start, which is the end deepest
  // under that face.
  Touch shortest = {{}, {}, -std::numeric_limits<btScalar>::max()};
  for (int side = 0; side < 3; side++) {
    for (const btScalar sign : {-1, 1}) {
      const btVector3 end = axis.End();
      const btVector3& deepest = sign * axis.start[side] < sign * end[side] ? axis.start : end;
      const btScalar distance = sign * deepest[side] - half[side];
      if (distance <= shortest.distance) continue;
      shortest = {deepest, {0, 0, 0}, distance};
      shortest.point[side] = sign * half[side];
      shortest.normal[side] = sign;
    }
  }
  return shortest;
}

Touch Find(const Axis& axis, const btBoxShape& box) {
  const NearestToBox nearest(axis, box);
  const btVector3 way = nearest.onAxis - nearest.onBox;
  const btScalar distance = way.length();
  // So short a way has no reliable direction, and none at all when the axis cuts the core.
  if (distance < 1e-4f) return WayOut(axis, box.getHalfExtentsWithoutMargin());
  return {nearest.onBox, way / distance, distance};
}

}  // namespace

btCollisionAlgorithm* CapsuleOnBox::Maker::CreateCollisionAlgorithm(
    btCollisionAlgorithmConstructionInfo& info, const btCollisionObjectWrapper* first,
    const btCollisionObjectWrapper* second) {
  // The memory belongs to the dispatcher, which also takes it back, so the object is built in
  // place and must not be deleted.
  void* place = info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(CapsuleOnBox));
  return new (place) CapsuleOnBox(info, first, second);
}

CapsuleOnBox::CapsuleOnBox(const btCollisionAlgorithmConstructionInfo& info,
                           const btCollisionObjectWrapper* first, const btCollisionObjectWrapper* second)
    : btActivatingCollisionAlgorithm(info, first, second),
      manifold_(info.m_manifold ? info.m_manifold
                                : m_dispatcher->getNewManifold(first->getCollisionObject(),
                                                               second->getCollisionObject())),
      isShared_(info.m_manifold) {}

CapsuleOnBox::~CapsuleOnBox() {
  if (!isShared_) m_dispatcher->releaseManifold(manifold_);
}

void CapsuleOnBox::processCollision(const btCollisionObjectWrapper* first,
                                    const btCollisionObjectWrapper* second, const btDispatcherInfo&,
                                    btManifoldResult* result) {
  const bool isBoxFirst = first->getCollisionShape()->getShapeType() == BOX_SHAPE_PROXYTYPE;
  const btCollisionObjectWrapper* boxed = isBoxFirst ? first : second;
  const btCollisionObjectWrapper* round = isBoxFirst ? second : first;
  const auto& box = static_cast<const btBoxShape&>(*boxed->getCollisionShape());
  const auto& capsule = static_cast<const btConvexShape&>(*round->getCollisionShape());
  const btTransform& pose = boxed->getWorldTransform();

  result->setPersistentManifold(manifold_);
  const Touch touch = Find(Axis(capsule, pose.inverseTimes(round->getWorldTransform())), box);
  const btScalar distance = touch.distance - capsule.getMargin() - box.getMargin();
  if (distance < manifold_->getContactBreakingThreshold() + result->m_closestPointDistanceThreshold) {
    // Bullet wants the point on the second one, and the way from there to the first.
    const btVector3 normal = pose.getBasis() * touch.normal;
    // The point found lies on the core, so the box's margin brings it out to the real surface.
    const btVector3 onBox = pose * touch.point + normal * box.getMargin();
    if (isBoxFirst) {
      // Here the capsule is the second one: the point moves over to its surface and the normal
      // turns round.
      result->addContactPoint(-normal, onBox + normal * distance, distance);
    } else {
      result->addContactPoint(normal, onBox, distance);
    }
  }
  // Drops old points that no longer hold. A lent manifold also has points of other parts, so it is
  // left to its owner.
  if (!isShared_ && manifold_->getNumContacts() > 0) result->refreshContactPoints();
}

void CapsuleOnBox::getAllContactManifolds(btManifoldArray& manifolds) {
  if (!isShared_) manifolds.push_back(manifold_);
}

}  // namespace engine::detail
