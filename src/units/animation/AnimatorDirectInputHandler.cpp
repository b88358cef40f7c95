/*
 * Turns the input service's buttons and stick into messages for the unit's animation. Each frame
 * sends the movement relative to the camera and the point aimed at, then turns the unit towards
 * that point while the stick is moved. Buttons not handled here go on to the base class.
 */
#include "units/animation/AnimatorDirectInputHandler.h"

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "engine/objects/Type.h"
#include "units/animation/AnimationType.h"
#include "units/animation/Turning.h"
#include "world/cameras/IMainCamera.h"
#include "world/input/ButtonKey.h"

namespace Morvik {

void AnimatorDirectInputHandler::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::Input, this); }

void AnimatorDirectInputHandler::EachFrame() {
  // The camera may come later than the unit. Until it is found, each frame looks again and sends
  // neither movement nor aim.
  if (!mainCamera_) {
    mainCamera_ = OptionalServices::MainCamera();
    return;
  }
  const engine::Vector3 point = mainCamera_->PointFromCamera();
  Event(Message::Movement, {mainCamera_->Transform()->DirectionToWorld(axis_), axis_.Length()});
  Event(Message::Aiming, {point});
  // Without its height the point can't tilt the unit. Right above or below the unit nothing is
  // left of the vector, and a zero vector gives no direction to look in.
  const engine::Vector3 toPoint = Turning::Flat(point - transform->Position());
  if (axis_.Length() > 0.1f && toPoint != engine::Vector3::Zero())
    transform->SetRotation(engine::Quaternion::LookRotation(toPoint));
}

void AnimatorDirectInputHandler::OnButton(ButtonKey key, bool isDown) {
  switch (key) {
    case ButtonKey::Fire1:
      return Request({AnimationType::Shoot, isDown ? 1 : 0});
    case ButtonKey::Sit:
      // Crouches as long as the button is held, while AnimatorHandler switches at each press.
      return Request({AnimationType::Crouch, isDown});
    case ButtonKey::Use:
      return Request({AnimationType::Climb, isDown, isDown ? 1.0f : 0.0f});
    case ButtonKey::Reload:
      if (isDown) Request({AnimationType::Reload, true});
      return;
    default:
      return AnimatorHandlerBase::OnButton(key, isDown);
  }
}

ENGINE_TYPE(AnimatorDirectInputHandler)

}  // namespace Morvik
