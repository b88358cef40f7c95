/*
 * Takes a solid's shape over as the triangles of its convex hull, with their bounds and a hash.
 */
#include "engine/navigation/Solid.h"

#include <LinearMath/btConvexHullComputer.h>

#include <string_view>

namespace engine::detail {

void Solid::Measure() {
  bounds = shape.Bounds();
  const std::vector<Vector3> points = shape.Points();
  btConvexHullComputer hull;
  hull.compute(&points[0].x, sizeof(Vector3), static_cast<int>(points.size()), 0, 0);
  // Its own vertices are rounded.
  const auto corner = [&](int vertex) {
    return points[static_cast<size_t>(hull.original_vertex_index[vertex])];
  };
  for (int face = 0; face < hull.faces.size(); face++) {
    const btConvexHullComputer::Edge* first = &hull.edges[hull.faces[face]];
    const int apex = first->getSourceVertex();
    // A fan round the face's first corner: corners 0, 1, 2, 3 give 0 1 2 and 0 2 3. It ends at the
    // edge that leads back to the apex.
    for (auto* edge = first->getNextEdgeOfFace(); edge->getTargetVertex() != apex;
         edge = edge->getNextEdgeOfFace()) {
      triangles.insert(triangles.end(),
                       {corner(apex), corner(edge->getSourceVertex()), corner(edge->getTargetVertex())});
    }
  }
  // Taken from the bytes of the corners, so a solid that has moved gets another hash.
  hash = std::hash<std::string_view>()(
      {reinterpret_cast<const char*>(triangles.data()), triangles.size() * sizeof(Vector3)});
}

}  // namespace engine::detail
