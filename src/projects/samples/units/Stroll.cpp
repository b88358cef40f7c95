/*
 * Holds a camera eye behind its joint and turns input into actions. The eye's place at the start
 * gives the full distance. After that, each frame first limits the joint's pitch and then moves
 * the eye along the joint's back axis, as near as obstacles force it. Button messages change the
 * skin or the mouse lock, while Jump and ToggleSprint send such messages themselves.
 */
#include "projects/samples/units/Stroll.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/services/ExtensionsBase.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Transform.h"
#include "world/cameras/IMainCamera.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik::Samples {
namespace {

constexpr float lowestPitch = -25, highestPitch = 70;
constexpr float eyeRadius = 0.35f;  // holds the near plane
constexpr float retreatSpeed = 8;

void ToggleMouseLock() {
  engine::CursorMode& mode = engine::Client::Current().Of<engine::Input>().cursorMode;
  mode = mode == engine::CursorMode::Locked ? engine::CursorMode::Free : engine::CursorMode::Locked;
}

}  // namespace

void Stroll::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  if (auto* camera = As<IMainCamera>(ExtensionsBase::Instance(StaticType::MainCamera)))
    camera->SetTarget(cameraPoint);
  // The eye has to start behind its joint: a local z of -4 gives a full distance of 4.
  fullDistance_ = -eye->LocalPosition().z;
  ToggleMouseLock();
}

void Stroll::EachFrame() {
  engine::Transform* joint = eye->Parent();
  const engine::Vector3 ahead = joint->LocalRotation() * engine::Vector3::Forward();
  // Looking up gives a negative pitch. Straight down, ahead is (0, -1, 0) and the pitch 90, which
  // the clamp makes 70. Setting x alone also drops any yaw and roll of the joint.
  const float pitch = std::atan2(-ahead.y, ahead.z) * 180 / std::numbers::pi_v<float>;
  joint->SetLocalEulerAngles({std::clamp(pitch, lowestPitch, highestPitch), 0, 0});

  // Nearer at once, and back gently.
  float distance = std::min(fullDistance_,
                            retreatSpeed * engine::Client::Current().clock.Delta() - eye->LocalPosition().z);
  // With the eye 2 behind and a frame of 0.02 seconds, the cast goes no further than 2.16. A hit
  // at 1.5 puts the eye there in this very frame.
  const auto hits = engine::Physics::CastSphere({joint->Position(), -joint->Forward()}, eyeRadius, distance,
                                                obstacles, false);
  if (!hits.empty()) distance = hits.front().distance;
  eye->SetLocalPosition({0, 0, -distance});
}

void Stroll::Reaction(Message message, const Params& parameters) {
  if (message != Message::Button || parameters.Get<ButtonMode>() != ButtonMode::Down) return;
  if (parameters.Get<ButtonKey>() == ButtonKey::Use) NextSkin();
  if (parameters.Get<ButtonKey>() == ButtonKey::Cancel) ToggleMouseLock();
}

void Stroll::Jump() {
  ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Jump, ButtonMode::Down});
}

// Stands for a held key: the call that turns sprints_ on sends Down, and the next one sends Up.
void Stroll::ToggleSprint() {
  sprints_ = !sprints_;
  ExtensionsBase::Event(StaticType::Input, Message::Button,
                        {ButtonKey::Sprint, sprints_ ? ButtonMode::Down : ButtonMode::Up});
}

void Stroll::NextSkin() { ExtensionsBase::Reaction(StaticType::UI, Message::NextSkin, {1}); }

void Stroll::Describe(engine::Type& type) {
  type.Field("cameraPoint", &Stroll::cameraPoint);
  type.Field("eye", &Stroll::eye);
  type.Field("obstacles", &Stroll::obstacles);
  type.Method("Jump", &Stroll::Jump);
  type.Method("ToggleSprint", &Stroll::ToggleSprint);
  type.Method("NextSkin", &Stroll::NextSkin);
}
ENGINE_TYPE(Stroll)

}  // namespace Morvik::Samples
