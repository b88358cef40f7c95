/*
 * Runs the view of a hub in two ways: EachFrame turns and zooms it from the mouse and its own
 * speed, while Move is a routine that brings it to a given yaw over several frames. Page messages
 * switch the object on or off and stop or restore the turning. With mainCamera set, it also
 * announces itself as the main camera at its creation and joins the switcher at its start.
 */
#include "world/cameras/CameraInBase.h"

#include <cmath>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Input.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void CameraInBase::WhenCreated() {
  if (mainCamera) SaveInstance();
}

void CameraInBase::WhenStarted() {
  for (Morvik::StaticType sender : senders) ExtensionsBase::AddSubscriber(sender, this);
  if (mainCamera) RegisterInSwitcher();
  // Takes the place of the default, so that the Base page brings back the configured speed.
  rotationSpeedSave_ = rotationSpeed;
}

void CameraInBase::WhenDestroyed() {
  if (!mainCamera) return;
  UnRegisterInSwitcher();
  // Another camera may have become the main one since, and must then stay.
  if (OptionalServices::MainCamera() == this) DeleteInstance();
}

engine::Camera* CameraInBase::Camera() {
  // Kept once found; while there is none, each call searches again.
  if (!camera_) camera_ = object->GetBelow<engine::Camera>(true);
  return camera_;
}

void CameraInBase::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetPage) return;
  const Page page = parameters.Get<Page>();
  object->SetActive(std::ranges::find(enablePages, page) != enablePages.end());
  if (page == Page::Base) {
    rotationSpeed = rotationSpeedSave_;
  } else if ((page == Page::Equipment || page == Page::Shop) && rotationSpeed != 0) {
    // Only a speed other than 0 is saved. With 3, Equipment saves 3 and stops the turning, a
    // following Shop leaves the 3 alone, and Base restores it.
    rotationSpeedSave_ = std::exchange(rotationSpeed, 0);
  }
}

void CameraInBase::EachFrame() {
  if (!chase) {
    const auto& input = engine::Client::Current().Of<engine::Input>();
    const float seconds = engine::Client::Current().clock.Delta();
    // In degrees a second, added to the turning of its own: an axis of 0.5 and a speed of 3 make
    // 53.
    const float drag = input.IsHeld(engine::Key::Primary) ? 100 * input.Axis("Mouse_X") : 0;
    transform->Turn({0, (drag + rotationSpeed) * seconds, 0});
    zoom->Plus(input.Axis("Mouse_Scroll") * seconds * zoomSpeed);
  }
  // Outside the test for chase, so the field of view follows the zoom value even then.
  if (engine::Camera* camera = Camera()) camera->fieldOfView = zoom->current;
}

Routine CameraInBase::Move(float target) {
  // From 350 to 10 the difference is 340, so the goal becomes 370 and the way 20 degrees forward.
  if (std::abs(targetRotation_ - target) > 180) target += std::copysign(360.0f, targetRotation_ - target);
  while (!engine::Maths::Approximately(targetRotation_, target)) {
    const float rest = target - targetRotation_;
    // Slows down near the goal: at a speed of 3, a rest of 20 turns at 3 degrees a second and one
    // of 1.5 at 2.25. The lower bound of 1 lets it arrive, even when a page has set rotationSpeed
    // to 0.
    const float speed = std::max(1.0f, std::min(rest * rest, rotationSpeed));
    // A whole step at the end would swing round the goal for ever.
    SetYaw(
        engine::Maths::MoveToward(targetRotation_, target, speed * engine::Client::Current().clock.Delta()));
    co_await engine::FrameEnd();
  }
  // Sets the exact goal, brought back to the range from 0 up to 360: 370 becomes 10, and -30
  // becomes 330.
  SetYaw(target - 360 * std::floor(target / 360));
}

void CameraInBase::SetYaw(float degrees) {
  targetRotation_ = degrees;
  transform->SetEulerAngles({0, degrees, 0});
}

void CameraInBase::Describe(engine::Type& type) {
  type.Field("enablePages", &CameraInBase::enablePages);
  type.Field("senders", &CameraInBase::senders);
  type.Field("rotationSpeed", &CameraInBase::rotationSpeed);
  type.Field("zoomSpeed", &CameraInBase::zoomSpeed);
  type.Field("zoom", &CameraInBase::zoom);
  type.Field("mainCamera", &CameraInBase::mainCamera);
  type.Field("chase", &CameraInBase::chase);
}
ENGINE_TYPE(CameraInBase)

}  // namespace Morvik
