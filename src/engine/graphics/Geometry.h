#pragma once

#include <array>
#include <cstdint>
#include <vector>

#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace engine {

class Mesh;

// A mesh as the graphics card takes it: every vertex whole, every triangle sound. It never changes, and
// meshes that share one are drawn together.
struct Geometry {
  struct Vertex {
    Vector3 position;
    Vector3 normal;
    Vector2 uv;
    std::array<uint8_t, 4> tint;    // red, green, blue and alpha
    std::array<int32_t, 2> joints;  // 0 for the object itself, else the mesh's bone before that number
    float share;                    // of the second joint
    int32_t source;                 // which vertex of the mesh it is

    friend bool operator==(const Vertex&, const Vertex&) = default;
  };

  explicit Geometry(const Mesh& mesh);

  std::vector<Vertex> vertices;
  std::vector<uint32_t> triangles;
  int32_t jointCount = 1;
  bool hasUv;
  Vector3 center;  // of a sphere that holds it all
  float radius = 0;
  Vector3 halfSize;  // of the box around that center that holds it all

  friend bool operator==(const Geometry&, const Geometry&) = default;
};

}  // namespace engine
