/*
 * Steers a third-person camera around a walking unit and turns clicks on screen buttons into input
 * messages. At the start it takes the distance of the eye from the scene, then each frame it
 * limits the pitch of the joint and moves the eye along the joint's axis to where nothing blocks
 * the view. Use and Cancel arrive through Reaction as messages of the Input service, to which it
 * subscribes when it starts.
 */
#include "tests/support/Stroll.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Transform.h"
#include "world/cameras/IMainCamera.h"
#include "world/input/Axis.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik::Samples {
namespace {

constexpr float lowestPitch = -25, highestPitch = 70;
constexpr float sideways = 0.5f;
constexpr float gap = 0.3f;      // between the eye and what is behind it
constexpr float nearest = 0.9f;  // outside his head
constexpr float retreatSpeed = 8;

void ToggleMouseLock() {
  engine::CursorMode& mode = engine::Client::Current().Of<engine::Input>().cursorMode;
  mode = mode == engine::CursorMode::Locked ? engine::CursorMode::Free : engine::CursorMode::Locked;

  // A free mouse is for the stick and the buttons, and must not turn the camera on its way there.
  auto* camera = OptionalServices::MainCamera<ISubscriber>();
  if (!camera) return;
  if (mode == engine::CursorMode::Locked) return ExtensionsBase::AddSubscriber(StaticType::Input, camera);
  ExtensionsBase::RemoveSubscriber(StaticType::Input, camera);
  // No longer subscribed, the camera hears of no further movement, so the zeros are handed to it
  // directly.
  for (Axis axis : {Axis::Mouse_X, Axis::Mouse_Y}) camera->Reaction(Message::Axis, {axis, 0.0f});
}

}  // namespace

void Stroll::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  if (auto* camera = OptionalServices::MainCamera()) camera->SetTarget(cameraPoint);
  // The eye sits behind its joint, at a negative z. This has to be read before the first frame, as
  // EachFrame overwrites that position.
  fullDistance_ = -eye->LocalPosition().z;
  ToggleMouseLock();
}

void Stroll::EachFrame() {
  engine::Transform* joint = eye->Parent();
  const engine::Vector3 ahead = joint->LocalRotation() * engine::Vector3::Forward();
  // Taken from the forward direction, so that it is negative when looking up and can be clamped,
  // however the angles are stored. Forward (0, 0.5, 0.87) gives about -30, which becomes -25.
  const float pitch = std::atan2(-ahead.y, ahead.z) * 180 / std::numbers::pi_v<float>;
  joint->SetLocalEulerAngles({std::clamp(pitch, lowestPitch, highestPitch), 0, 0});

  // On the freer of two sides: a post, which stands in the way of only one, isn't worth a leap. Nor is
  // a roof that he jumps at.
  float free = nearest;
  for (float side : {-sideways, sideways}) {
    const engine::Ray back = {joint->Position() + joint->Right() * side, -joint->Forward()};
    // Looks farther than the eye may go, because an obstacle a little beyond the full distance can
    // still need part of its gap before it.
    const auto hit = engine::Physics::CastRay(back, 2 * fullDistance_, obstacles, false);
    if (!hit || hit->normal.y < -0.5f) {
      free = fullDistance_;
      break;
    }
    // The gap is measured at right angles to the surface, so along the ray it grows as the surface
    // slants: 0.3 head-on, 0.6 at a cosine of 0.5. The bound of 0.2 keeps it to 1.5 at most.
    const float steepness = std::max(hit->normal.Dot(joint->Forward()), 0.2f);
    // The lower limit is what the side before has found, so the second side can only lengthen the
    // distance.
    free = std::clamp(hit->distance - gap / steepness, free, fullDistance_);
  }
  // Nearer at once, and back gently.
  const float retreated = retreatSpeed * engine::Client::Current().clock.Delta() - eye->LocalPosition().z;
  // The present distance plus what this frame allows is the most: from 3, a frame of 0.02 s
  // reaches 3.16 at the farthest. A smaller free distance applies at once.
  eye->SetLocalPosition({0, 0, -std::min(free, retreated)});
}

void Stroll::Reaction(Message message, const Params& parameters) {
  if (message != Message::Button || parameters.Get<ButtonMode>() != ButtonMode::Down) return;
  if (parameters.Get<ButtonKey>() == ButtonKey::Use) NextSkin();
  if (parameters.Get<ButtonKey>() == ButtonKey::Cancel) ToggleMouseLock();
}

void Stroll::Jump() {
  ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Jump, ButtonMode::Down});
}

// A click has no release to wait for, so the first one sends Down and the next one Up.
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
