/*
 * Works out where a convex solid lies: InWorld puts a local shape under a transform, and Points
 * and Bounds read corners and box from the centre, rotation and size. Size means something else
 * for each kind, so much of the work branches on the kind.
 */
#include "engine/physics/Shape.h"

#include <cmath>

#include "engine/graphics/Mesh.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

Vector3 Absolute(const Vector3& v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }

// From the middle of something round to that of its upper half sphere.
Vector3 HalfAxis(const Shape& shape) {
  // Radius 0.5 and height 2 give 0.5; a capsule no higher than two radii gives 0 and is a sphere.
  return {0, shape.kind == Shape::Capsule ? std::max(shape.size.y / 2 - shape.size.x, 0.0f) : 0, 0};
}

}  // namespace

Shape Shape::InWorld(const Transform* transform) const {
  Vector3 scale = transform->Scale();
  Shape placed{kind, transform->PointToWorld(center), size.Scaled(scale), mesh};
  if (kind != Sphere) placed.rotation = transform->Rotation().Normalized();
  if (kind == Box) {
    placed.size = Absolute(placed.size);
  } else if (kind != Hull) {
    scale = Absolute(scale);
    // One scale for the whole radius keeps it round: a capsule of radius 0.5 and height 2 under a
    // scale of (1, 3, 2) gets radius 1 and height 6.
    const float widest = std::max({scale.x, scale.z, kind == Sphere ? scale.y : 0});
    placed.size = Absolute({size.x * widest, size.y * scale.y, 0});
  }
  return placed;
}

bool Shape::HasFormOf(const Shape& other) const {
  // The tolerance is relative: a size of length 1 allows a difference of 0.00001.
  return kind == other.kind && mesh == other.mesh &&
         (size - other.size).LengthSquared() <= size.LengthSquared() * 1e-10f;
}

bool Shape::IsEmpty() const { return kind == Hull && (!mesh || mesh->vertices.empty()); }

std::vector<Vector3> Shape::Points() const {
  std::vector<Vector3> points;
  const auto add = [&](const Vector3& point) { points.push_back(center + rotation * point); };
  if (kind == Box) {
    for (int i = 0; i < 8; i++)
      add(size.Scaled({i & 1 ? .5f : -.5f, i & 2 ? .5f : -.5f, i & 4 ? .5f : -.5f}));
  } else if (kind != Hull) {
    // Three rings of 16 points and the tip make 49, doubled to 98 by their mirror images.
    for (float pitch : {0.0f, 30.0f, 60.0f, 90.0f}) {
      for (float yaw = 0; yaw < (pitch < 90 ? 360 : 1); yaw += 22.5f) {
        const Vector3 upper = HalfAxis(*this) + Quaternion::Euler(-pitch, yaw, 0) * Vector3{0, 0, size.x};
        add(upper);
        add(-upper);
      }
    }
  } else if (mesh) {
    for (const Vector3& vertex : mesh->vertices) add(vertex.Scaled(size));
  }
  return points;
}

Bounds Shape::Bounds() const {
  if (kind == Hull) {
    const std::vector<Vector3> points = Points();
    engine::Bounds bounds{points.empty() ? center : points[0], points.empty() ? center : points[0]};
    for (const Vector3& point : points) bounds.Include(point);
    return bounds;
  }
  const auto reach = [&](const Vector3& way) { return Absolute(rotation * way); };
  // Adding the absolute reach of each turned edge gives the tightest box: edges 2, 1 and 1 after a
  // quarter turn about z give half sizes 0.5, 1 and 0.5.
  const Vector3 half = kind == Box
                           ? (reach({size.x, 0, 0}) + reach({0, size.y, 0}) + reach({0, 0, size.z})) / 2
                           : reach(HalfAxis(*this)) + Vector3::One() * size.x;
  return {center - half, center + half};
}

}  // namespace engine
