#pragma once

#include <cstdint>
#include <optional>

#include "engine/maths/Color.h"
#include "engine/maths/Matrix.h"
#include "engine/maths/Projection.h"
#include "engine/maths/Ray.h"
#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace engine {

// Looks at the world along its object's forward direction, with or without a screen.
class Camera : public Component {
 public:
  float fieldOfView = 60;  // the vertical angle, in degrees
  bool orthographic = false;
  float orthographicSize = 5;  // half the height that is seen, in metres
  float nearPlane = 0.3f;
  float farPlane = 1000;
  int32_t cullingMask = -1;      // one bit a layer that is seen
  Rect viewport = {0, 0, 1, 1};  // its part of the screen, from the lower left corner
  // Behind everything; with alpha 0 what lower cameras have drawn stays.
  Color background = {0.19f, 0.3f, 0.47f, 1};
  int32_t order = 0;  // higher cameras draw later
  bool depthTexture = false;
  bool postProcessing = false;  // darkens its picture towards the corners
  Ref<Transform> subject;       // the feet of whom no wall may hide that gives way; or none

  // The one with the tag "MainCamera", else the first; or none.
  static Camera* Main();

  // Width for a height of 1 of its part of the screen.
  float Aspect() const;
  // From where and in which direction it looks: the placement of its object without the scale.
  Matrix Frame() const;
  // By [row][column]; made from the fields above unless it was set.
  engine::Projection Projection() const;
  void SetProjection(const engine::Projection& projection) { projection_ = projection; }
  void ResetProjection() { projection_.reset(); }

  // Places from the lower left corner, 0 to 1 across its part of the screen or in pixels of the whole; z is
  // the distance in front of the camera. For a point behind it z is negative and x and y are turned round.
  // The first and the third tell where the next picture will show the point.
  Vector3 WorldToViewport(const Vector3& point) const;
  Vector3 ViewportToWorld(const Vector3& point) const;
  Vector3 WorldToScreen(const Vector3& point) const;
  Vector3 ScreenToWorld(const Vector3& point) const;
  // From the near plane away from the viewer, through a place on the screen.
  Ray ScreenToRay(Vector2 point) const;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  std::optional<engine::Projection> projection_;
};

}  // namespace engine
