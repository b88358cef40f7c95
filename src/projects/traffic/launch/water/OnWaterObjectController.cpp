/*
 * Makes a loose object float by itself. The trigger handling of Floating calls SetInWater, which
 * switches the drag and the flag that the Float routine checks at each physics step before it
 * pushes.
 */
#include "projects/traffic/launch/water/OnWaterObjectController.h"

#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/Client.h"

namespace Morvik {

OnWaterObjectController::OnWaterObjectController() {
  waterDrag = 0.7f;
  // Added to yOffset, so with the default offset the surface is 2 metres above the collider's top.
  surface_ = 1;
}

void OnWaterObjectController::SetInWater(bool inWater) {
  inWater_ = inWater;
  if (rigidbody) rigidbody->drag = rigidbody->angularDrag = inWater ? waterDrag : 0;
}

void OnWaterObjectController::WhenEnabled() { Start(Float(), &float_); }

Routine OnWaterObjectController::Float() {
  // A random start within the first second keeps objects enabled together from moving in step.
  co_await engine::Seconds(static_cast<float>(engine::Client::Current().random.Int(0, 100)) * 0.01f);
  for (;;) {
    co_await engine::PhysicsStep();  // it must float alike at any number of frames
    if (!inWater_ || !rigidbody) continue;
    const float depth = GetDistance();
    // At a depth of 2 and a force of 0.1 each step adds 0.2 metres a second. Above the surface the
    // depth is negative and pulls down, at its own place, so that an off-centre push point does
    // not turn it.
    rigidbody->PushAt(engine::Vector3::Up() * (upForce * depth),
                      depth > 0 ? PushPoint() : transform->Position(), engine::PushMode::VelocityChange);
  }
}

void OnWaterObjectController::Describe(engine::Type& type) {
  type.Field("upForce", &OnWaterObjectController::upForce);
}
ENGINE_TYPE(OnWaterObjectController)

}  // namespace Morvik
