#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/graphics/Frustum.h"

namespace engine {

class Camera;

// From where the world is looked at, in the light of the scenery: a view, and what can be told from it.
class Viewpoint {
 public:
  // Shadows are only for a fine picture.
  static Viewpoint Of(const Camera& camera, Vector2 screenSize, bool isFine);
  // For what stands in the UI: a pixel is a metre wide, and there is no fog.
  static Viewpoint OfScreen(Vector2 size);

  DrawList::View view;
  Matrix frame;  // of the viewer, without a scale

  // Metres in front of the viewer.
  float Distance(const Vector3& point) const { return (point - frame.position).Dot(frame.forward); }
  // The direction in which the point is seen, of any length.
  Vector3 Toward(const Vector3& point) const;
  // How large a metre looks there; 0 behind the viewer.
  float PixelsPerMetre(const Vector3& point) const;
  // Whether some of a sphere may be seen, and whether its shadow may.
  bool Sees(const Vector3& center, float radius) const { return frustum_.Touches(center, radius); }
  bool SeesShadowOf(const Vector3& center, float radius) const;

 private:
  Viewpoint(const Matrix& frame, const Projection& projection, const Rect& screen);

  void TakeLight(float nearPlane, float farPlane, bool withShadows);
  void FitShadowMap(float from, float to);

  Projection projection_;
  Frustum frustum_;
};

}  // namespace engine
