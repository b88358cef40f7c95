/*
 * Converts points between the world, the camera's part of the screen and the pixels of the whole
 * screen. The screen methods only scale and shift what the viewport methods give, and those rest
 * on the projection and the placement of the camera. Enabled cameras also stand in a list in the
 * client's Scenery.
 */
#include "engine/graphics/Camera.h"

#include "engine/device/Screen.h"
#include "engine/graphics/Scenery.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

Camera* Camera::Main() {
  const std::vector<Camera*> cameras = Client::Current().scenes.All<Camera>();
  for (Camera* camera : cameras) {
    if (camera->object->tag == "MainCamera") return camera;
  }
  return cameras.empty() ? nullptr : cameras.front();
}

float Camera::Aspect() const {
  float height = viewport.height * static_cast<float>(Client::Current().Of<Screen>().height);
  // With the whole of a screen of 1920 by 1080 this is about 1.78, with its left half about 0.89.
  // Without any height it is 1, which avoids a division by 0.
  return height > 0 ? viewport.width * static_cast<float>(Client::Current().Of<Screen>().width) / height : 1;
}

engine::Projection Camera::Projection() const {
  // A projection that was set wins over the fields, also when these or the screen change, until it
  // is reset.
  if (projection_) return *projection_;
  return orthographic ? engine::Projection::Orthographic(orthographicSize, Aspect(), nearPlane, farPlane)
                      : engine::Projection::Perspective(fieldOfView, Aspect(), nearPlane, farPlane);
}

Matrix Camera::Frame() const {
  return Matrix::From(transform->Position(), transform->Rotation(), Vector3::One());
}

Vector3 Camera::WorldToViewport(const Vector3& point) const {
  // The pose that will be drawn, which needn't be the one that Frame reads from the transform.
  const auto [position, rotation] = Client::Current().Of<Physics>().DrawnPose(transform);
  const Vector3 local = rotation.Inverse() * (point - position);
  Vector2 place = Projection().Project(local);
  // The projection gives -1 to 1 across the picture; its middle, 0, becomes 0.5.
  return {(place.x + 1) / 2, (place.y + 1) / 2, local.z};
}

Vector3 Camera::ViewportToWorld(const Vector3& point) const {
  return Frame().TransformPoint(Projection().Unproject({point.x * 2 - 1, point.y * 2 - 1}, point.z));
}

Vector3 Camera::WorldToScreen(const Vector3& point) const {
  Vector2 size = Client::Current().Of<Screen>().Size();
  Vector3 place = WorldToViewport(point);
  // For a viewport on the right half of a screen 800 wide, 0.5 becomes (0.5 + 0.5 * 0.5) * 800 =
  // 600.
  return {(viewport.x + place.x * viewport.width) * size.x, (viewport.y + place.y * viewport.height) * size.y,
          place.z};
}

Vector3 Camera::ScreenToWorld(const Vector3& point) const {
  Vector2 size = Client::Current().Of<Screen>().Size();
  // Undoes the steps of WorldToScreen, 600 back to 0.5. Screen and viewport must have a size, as
  // it divides by both.
  return ViewportToWorld({(point.x / size.x - viewport.x) / viewport.width,
                          (point.y / size.y - viewport.y) / viewport.height, point.z});
}

Ray Camera::ScreenToRay(Vector2 point) const {
  // Two points under the same pixel, one metre apart in depth, give the direction. This holds for
  // both kinds of projection: in an orthographic one the start moves with the pixel and the
  // direction stays.
  Vector3 from = ScreenToWorld({point.x, point.y, nearPlane});
  Vector3 to = ScreenToWorld({point.x, point.y, nearPlane + 1});
  return {from, (to - from).Normalized()};
}

void Camera::WhenEnabled() { Client::Current().Of<Scenery>().cameras.push_back(this); }

void Camera::WhenDisabled() { std::erase(Client::Current().Of<Scenery>().cameras, this); }

void Camera::Describe(engine::Type& type) {
  type.Field("fieldOfView", &Camera::fieldOfView);
  type.Field("orthographic", &Camera::orthographic);
  type.Field("orthographicSize", &Camera::orthographicSize);
  type.Field("nearPlane", &Camera::nearPlane);
  type.Field("farPlane", &Camera::farPlane);
  type.Field("cullingMask", &Camera::cullingMask);
  type.Field("viewport", &Camera::viewport);
  type.Field("background", &Camera::background);
  type.Field("order", &Camera::order);
  type.Field("depthTexture", &Camera::depthTexture);
  type.Field("postProcessing", &Camera::postProcessing);
  type.Field("subject", &Camera::subject);
}
ENGINE_TYPE(Camera)

}  // namespace engine
