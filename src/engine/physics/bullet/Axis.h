#pragma once

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btConvexShape.h>

namespace engine::detail {

// What is round consists of all that is within its margin of a line, or of a point.
struct Axis {
  btVector3 start, way;

  Axis(const btConvexShape& shape, const btTransform& pose);
  btVector3 End() const { return start + way; }
};

// The points of an axis and of a box that are nearest to each other, as seen from the box. Both are the same
// where the axis reaches into it.
struct NearestToBox {
  btVector3 onAxis, onBox;

  // The axis is seen from the box, too.
  NearestToBox(const Axis& axis, const btBoxShape& box);
};

}  // namespace engine::detail
