/*
 * Turns mouse messages into local angles of the rig. Reaction only stores the latest value of each
 * axis, and EachFrame applies both, so a value goes on turning the view until another message
 * replaces it.
 */
#include "world/cameras/FPCamera.h"

#include "core/messages/Message.h"
#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "world/input/Axis.h"

namespace Morvik {

void FPCamera::WhenStarted() {
  CameraBehaviour::WhenStarted();
  // Without a rig nothing can turn, so the cursor is left as it was.
  if (rig) engine::Client::Current().Of<engine::Input>().cursorMode = engine::CursorMode::Locked;
}

void FPCamera::Reaction(Message message, const Params& parameters) {
  if (message != Message::Axis) return;
  if (parameters.Get<Axis>() == Axis::Mouse_X) axis_.x = parameters.Get<float>();
  if (parameters.Get<Axis>() == Axis::Mouse_Y) axis_.y = parameters.Get<float>();
}

void FPCamera::EachFrame() {
  if (!rig) return;
  // In degrees: an axis of 0.5 to the side at a sensitivity of 10 makes 5 a second.
  const engine::Vector2 turn = sensitive.Scaled(axis_) * engine::Client::Current().clock.Delta();
  // Stops short of straight up and down, so the view can't tip over.
  localEuler.x = engine::Maths::Clamp(localEuler.x - turn.y, -85.0f, 85.0f);
  localEuler.y += turn.x;
  rig->SetLocalEulerAngles(localEuler);
}

void FPCamera::Describe(engine::Type& type) {
  type.Field("sensitive", &FPCamera::sensitive);
  type.Field("localEuler", &FPCamera::localEuler);
}
ENGINE_TYPE(FPCamera)

}  // namespace Morvik
