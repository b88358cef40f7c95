/*
 * Joins the inverse of the viewer's placement with the projection into one matrix for world
 * points, then reads the six planes off its rows.
 */
#include "engine/graphics/Frustum.h"

namespace engine {

Frustum::Frustum(const Matrix& frame, const Projection& projection) {
  const Matrix toViewer = frame.Inverse();
  Vector4 rows[4];
  for (int i = 0; i < 4; i++) {
    const Vector3 row = {projection[i][0], projection[i][1], projection[i][2]};
    rows[i] = {row.Dot(toViewer.right), row.Dot(toViewer.up), row.Dot(toViewer.forward),
               row.Dot(toViewer.position) + projection[i][3]};
    std::ranges::copy(std::initializer_list{rows[i].x, rows[i].y, rows[i].z, rows[i].w}, fromWorld_[i]);
  }
  const auto& [x, y, z, w] = rows;
  Vector4* next = planes_;
  for (const Vector4& plane : {w + x, w - x, w + y, w - y, z, w - z}) {
    // Dividing by the normal's length turns the dot product in Touches into a distance that can be
    // compared with a radius.
    const float length = Vector3{plane.x, plane.y, plane.z}.Length();
    *next++ = length > 0 ? plane / length : Vector4();
  }
}

}  // namespace engine
