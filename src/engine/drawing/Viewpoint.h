#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/graphics/Frustum.h"

namespace engine {

class Atmosphere;
class Camera;

// From where the world is looked at, in the light of the scenery: a view, and what can be told from it.
class Viewpoint {
 public:
  static Viewpoint Of(const Camera& camera, Vector2 screenSize, Detail detail);
  // For what stands in the UI: a pixel is a metre wide, and there is no fog.
  static Viewpoint OfScreen(Vector2 size);
  // For a portrait of so many pixels a side: in a light of its own that turns with the viewer.
  static Viewpoint OfStudio(const Matrix& frame, const Projection& projection, float side);

  DrawList::View view;
  Matrix frame;  // of the viewer, without a scale
  bool hasSky = false;

  // Metres in front of the viewer.
  float Distance(const Vector3& point) const { return (point - frame.position).Dot(frame.forward); }
  // The direction in which the point is seen, of any length.
  Vector3 Toward(const Vector3& point) const;
  // How large a metre looks there; 0 behind the viewer.
  float PixelsPerMetre(const Vector3& point) const;
  // Whether some of a sphere may be seen, and whether its shadow may.
  bool Sees(const Vector3& center, float radius) const { return frustum_.Touches(center, radius); }
  bool SeesShadowOf(const Vector3& center, float radius) const;
  // Whether the fog hides all of a sphere.
  bool IsLostInFog(const Vector3& center, float radius) const;
  // A part of the screen that holds all that is seen of the box between two corners.
  Rect AreaOf(const Vector3& min, const Vector3& max) const;

 private:
  Viewpoint(const Matrix& frame, const Projection& projection, const Rect& screen);

  // Answers up to which distance the first sun casts shadows.
  float TakeLight();
  void TakeFog(const Atmosphere& atmosphere);
  void TakeSky(const Atmosphere& atmosphere);
  void FitShadowMap(float from, float to);

  Projection projection_;
  Frustum frustum_;
  float shadowMapSide_ = 0;
};

}  // namespace engine
