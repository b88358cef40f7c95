/*
 * Turns a mesh into vertices and triangles that are ready to draw. The constructor gathers the
 * vertices first and then keeps the triangles whose corners exist. If the mesh has no full set of
 * normals, they are guessed from the faces, which rebuilds the vertex list. The bounds come last,
 * because they are taken from the final vertices.
 */
#include "engine/graphics/Geometry.h"

#include <array>
#include <bit>
#include <map>

#include "engine/graphics/Mesh.h"

namespace engine {

namespace {

// The cosine of 40 degrees: faces that meet at a smaller angle are parts of one round surface.
constexpr float crease = 0.766f;

// One for each corner of the triangles: the mean of the faces that meet in its place without a crease.
std::vector<Vector3> GuessNormals(const std::vector<Vector3>& points, const std::vector<uint32_t>& corners) {
  std::vector<Vector3> faces;
  for (size_t i = 0; i < corners.size(); i += 3) {
    const Vector3& first = points[corners[i]];
    const Vector3 across = (points[corners[i + 1]] - first).Cross(points[corners[i + 2]] - first);
    // A triangle without area gets zero, whose dot product with other faces stays below the
    // crease, so it bends no neighbour's normal.
    faces.push_back(across.Length() > 0 ? across / across.Length() : Vector3::Zero());
  }
  // By place, not by vertex: the seam of a texture is no edge.
  std::map<std::array<uint32_t, 3>, std::vector<size_t>> places;
  for (size_t i = 0; i < corners.size(); i++) {
    const Vector3 point = points[corners[i]] + Vector3::Zero();  // turns -0 into 0
    // The bits are the key, so only points at exactly the same place meet.
    places[std::bit_cast<std::array<uint32_t, 3>>(point)].push_back(i);
  }
  std::vector<Vector3> normals(corners.size());
  for (const auto& [place, meeting] : places) {
    for (size_t corner : meeting) {
      Vector3 sum;
      for (size_t other : meeting) {
        // Corner / 3 is the corner's triangle. At a cube's corner the faces have a dot product of
        // 0 and stay apart; faces 30 degrees apart have 0.87 and blend.
        if (faces[corner / 3].Dot(faces[other / 3]) > crease) sum += faces[other / 3];
      }
      normals[corner] = sum.Normalized();
    }
  }
  return normals;
}

std::array<uint8_t, 4> TintOf(const Color& color) {
  auto byte = [](float channel) {
    // Adding 0.5 rounds to the nearest: 0.5 becomes 128. The test sends negative numbers and NaN
    // to 0 before the cast, which could not hold them.
    return static_cast<uint8_t>(channel > 0 ? std::min(channel, 1.f) * 255 + 0.5f : 0);
  };
  return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

// A vertex on a crease becomes several.
void AddNormals(Geometry& geometry, const Mesh& mesh) {
  // The list is refilled from the triangles' corners alone, so a vertex that no triangle uses
  // drops out.
  const std::vector<Geometry::Vertex> plain = std::exchange(geometry.vertices, {});
  const std::vector<Vector3> normals = GuessNormals(mesh.vertices, geometry.triangles);
  std::vector<Geometry::Vertex>& vertices = geometry.vertices;
  std::vector<std::vector<uint32_t>> made(plain.size());
  for (size_t i = 0; i < geometry.triangles.size(); i++) {
    uint32_t& corner = geometry.triangles[i];
    Geometry::Vertex vertex = plain[corner];
    vertex.normal = normals[i];
    // The new vertices made from one old vertex. Corners with equal normals share one, so a cube
    // along the axes grows from 8 vertices to 24.
    std::vector<uint32_t>& twins = made[corner];
    auto twin = std::ranges::find_if(twins, [&](uint32_t at) { return vertices[at] == vertex; });
    if (twin == twins.end()) {
      twin = twins.insert(twin, static_cast<uint32_t>(vertices.size()));
      vertices.push_back(vertex);
    }
    corner = *twin;
  }
}

void Measure(Geometry& geometry) {
  if (geometry.vertices.empty()) return;
  Vector3 min = geometry.vertices[0].position, max = min;
  for (const Geometry::Vertex& vertex : geometry.vertices) {
    const Vector3& at = vertex.position;
    min = {std::min(min.x, at.x), std::min(min.y, at.y), std::min(min.z, at.z)};
    max = {std::max(max.x, at.x), std::max(max.y, at.y), std::max(max.z, at.z)};
  }
  // The sphere is centred on the box, so it holds everything but need not be the smallest.
  geometry.center = (min + max) / 2;
  geometry.halfSize = (max - min) / 2;
  for (const Geometry::Vertex& vertex : geometry.vertices)
    geometry.radius = std::max(geometry.radius, geometry.center.DistanceTo(vertex.position));
}

}  // namespace

Geometry::Geometry(const Mesh& mesh) : hasUv(mesh.uv.size() == mesh.vertices.size()) {
  const size_t count = mesh.vertices.size();
  const bool hasNormals = mesh.normals.size() == count;
  const bool hasColors = mesh.colors.size() == count;
  jointCount += static_cast<int32_t>(mesh.bones.size());
  for (size_t i = 0; i < count; i++) {
    // BindingOf gives -1 for a bone that the mesh lacks, so adding 1 leads to joint 0, the object
    // itself.
    const Mesh::Binding binding = mesh.BindingOf(i);
    vertices.push_back({mesh.vertices[i],
                        hasNormals ? mesh.normals[i] : Vector3::Zero(),
                        hasUv ? mesh.uv[i] : Vector2(),
                        TintOf(hasColors ? mesh.colors[i] : Color::White()),
                        {binding.bone + 1, binding.other + 1},
                        binding.share,
                        static_cast<int32_t>(i)});
  }
  for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
    const auto first = mesh.triangles.begin() + i;
    // The cast makes a negative number huge, so one comparison rejects both ends.
    if (std::all_of(first, first + 3, [&](int32_t vertex) { return size_t(vertex) < count; })) {
      triangles.insert(triangles.end(), first, first + 3);
    }
  }
  // This must follow the check of the triangles, since their corners are used as indices without
  // another test.
  if (!hasNormals) AddNormals(*this, mesh);
  Measure(*this);
}

}  // namespace engine
