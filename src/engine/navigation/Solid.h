#pragma once

#include <cstdint>
#include <vector>

#include "engine/physics/Shape.h"

namespace engine::detail {

// A collider as the navigation mesh has taken it over.
struct Solid {
  uint32_t number;  // the collider's
  Shape shape;      // its mesh may be gone by now
  int32_t area;
  Bounds bounds = {};
  std::vector<Vector3> triangles = {};  // three corners each, such that (b - a) x (c - a) leads outwards
  size_t hash = 0;                      // of the triangles

  // Fills in the last three.
  void Measure();
};

}  // namespace engine::detail
