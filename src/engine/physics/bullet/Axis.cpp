/*
 * Reduces a capsule to the line between the centres of its round ends, and other shapes to their
 * origin, then finds where that line comes nearest to a box.
 */
#include "engine/physics/bullet/Axis.h"

#include <BulletCollision/CollisionShapes/btCapsuleShape.h>

namespace engine::detail {

Axis::Axis(const btConvexShape& shape, const btTransform& pose) : start(pose.getOrigin()), way(0, 0, 0) {
  if (shape.getShapeType() != CAPSULE_SHAPE_PROXYTYPE) return;
  const btVector3 half =
      pose.getBasis().getColumn(1) * static_cast<const btCapsuleShape&>(shape).getHalfHeight();
  start -= half;
  way = 2 * half;
}

NearestToBox::NearestToBox(const Axis& axis, const btBoxShape& box) {
  const btVector3 half = box.getHalfExtentsWithoutMargin();
  const auto look = [&](btScalar part) {
    onAxis = onBox = axis.start + axis.way * part;
    onBox.setMax(-half);
    onBox.setMin(half);
  };
  look(0);
  // Along a line the distance to a box falls, then rises.
  if ((onAxis - onBox).dot(axis.way) >= 0) return;
  btScalar before = 0, behind = 1;
  for (int i = 0; i < 16; i++) {
    const btScalar middle = (before + behind) / 2;
    look(middle);
    ((onAxis - onBox).dot(axis.way) < 0 ? before : behind) = middle;
  }
  // Sixteen halvings leave 1/65536 of the axis between the two. If the distance falls all the way,
  // behind is still 1, the far end.
  look(behind);
}

}  // namespace engine::detail
