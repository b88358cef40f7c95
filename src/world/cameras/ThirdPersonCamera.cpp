/*
 * Sets the rig on its target in each frame and turns two joints by the last look received.
 * Reaction fills target_ and axis_ from messages, and EachFrame applies them. Without a target the
 * rig stays where it is, but the joints still turn.
 */
#include "world/cameras/ThirdPersonCamera.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "world/input/Axis.h"

namespace Morvik {

void ThirdPersonCamera::WhenStarted() {
  PlainMainCamera::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  ExtensionsBase::AddSubscriber(StaticType::UnitsContainer, this);
}

void ThirdPersonCamera::Activate(bool on) { object->SetActive(on); }

engine::Camera* ThirdPersonCamera::Camera() { return camera; }

void ThirdPersonCamera::Reaction(Message message, const Params& parameters) {
  if (message == Message::HeroChase) {
    auto* hero = parameters.Get<engine::Transform>();
    engine::Transform* point = hero ? ExtensionMethods::FindRecursively(hero, "CameraPoint") : nullptr;
    // A "CameraPoint" under the hero is preferred to the hero himself; a null hero clears the
    // target.
    target_ = point ? point : hero;
  } else if (message == Message::Axis) {
    // The sign is reversed for pitch: a look of 2 turns xJoint by -2 degrees a frame, until the
    // next message for this axis.
    if (parameters.Get<Axis>() == Axis::Mouse_Y) axis_.x = -parameters.Get<float>();
    if (parameters.Get<Axis>() == Axis::Mouse_X) axis_.y = parameters.Get<float>();
  }
}

void ThirdPersonCamera::EachFrame() {
  if (target_) rig->SetPosition(target_->Position());
  xJoint->Turn({axis_.x, 0, 0});
  yJoint->Turn({0, axis_.y, 0});
}

void ThirdPersonCamera::Check(engine::Faults& faults) {
  if (!rig || !xJoint || !yJoint || !cameraTransform) {
    faults.push_back("A third-person camera needs its transform, xJoint, yJoint and cameraTransform");
  }
}

void ThirdPersonCamera::Describe(engine::Type& type) {
  // Content knows rig by this string, so it must stay even if the member is renamed.
  type.Field("transform", &ThirdPersonCamera::rig);
  type.Field("xJoint", &ThirdPersonCamera::xJoint);
  type.Field("yJoint", &ThirdPersonCamera::yJoint);
  type.Field("camera", &ThirdPersonCamera::camera);
  type.Field("cameraTransform", &ThirdPersonCamera::cameraTransform);
  type.Field("mask", &ThirdPersonCamera::mask);
  type.Rule<&ThirdPersonCamera::Check>();
}
ENGINE_TYPE(ThirdPersonCamera)

}  // namespace Morvik
