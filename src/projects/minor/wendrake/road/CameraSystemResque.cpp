/*
 * Follows a target each frame and, apart from that, slides the camera along its local z axis. The
 * two don't disturb each other, because following moves the rig and zooming moves only the camera
 * below it.
 */
#include "projects/minor/wendrake/road/CameraSystemResque.h"

#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"

namespace Morvik::WENDRAKE {

void CameraSystemResque::EachFrame() {
  if (!target) return;
  const engine::Vector3 goal = target->Position() + target->Forward() * offset;
  const float seconds = engine::Client::Current().clock.Delta();
  // Covers a share of the remaining way: at speed 10 a frame of 0.02 s takes 20% of it, so the rig
  // slows as it nears the goal.
  transform->SetPosition(engine::Maths::Lerp(transform->Position(), goal, seconds * speed));
}

void CameraSystemResque::StartZoom() { camera->transform->SetLocalPosition({0, 0, zoomZ}); }

void CameraSystemResque::SetZoom(bool reverse) {
  // Two zooms at once would both write the camera's position.
  zoom_.Stop();
  Start(Zoom(reverse), &zoom_);
}

Routine CameraSystemResque::Zoom(bool reverse) {
  float left = zoomTime;
  while (left > 0) {
    left -= engine::Client::Current().clock.Delta();
    const float share = left / zoomTime;
    // With zoomZ -10 and a quarter of the time left, z is -2.5, or -7.5 in reverse.
    camera->transform->SetLocalPosition({0, 0, zoomZ * (reverse ? 1 - share : share)});
    co_await NextFrame();
  }
}

void CameraSystemResque::Describe(engine::Type& type) {
  type.Field("speed", &CameraSystemResque::speed);
  type.Field("offset", &CameraSystemResque::offset);
  type.Field("camera", &CameraSystemResque::camera);
  type.Field("zoomZ", &CameraSystemResque::zoomZ);
  type.Field("zoomTime", &CameraSystemResque::zoomTime);
}
ENGINE_TYPE(CameraSystemResque)

}  // namespace Morvik::WENDRAKE
