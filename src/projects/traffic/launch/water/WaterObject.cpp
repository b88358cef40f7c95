/*
 * Floats a single body or a whole ragdoll, and reports to the UI when it enters or leaves the
 * water. The report carries the object as an IWaterObject, through which InWaterStay and SlowDown
 * can be called. Only the Waves routine runs by itself, and now and then presses the first body
 * down.
 */
#include "projects/traffic/launch/water/WaterObject.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/driver/UnitPartPhys.h"

namespace Morvik {

using engine::Vector3;

std::vector<engine::Body*> WaterObject::Bodies() const {
  // A ragdoll takes precedence over the object's own body. The list is built at each call, so
  // parts that have lost their body drop out.
  if (!ragdoll) return rigidbody ? std::vector{rigidbody.Get()} : std::vector<engine::Body*>();
  std::vector<engine::Body*> bodies;
  for (const UnitPartPhys* part : ragdoll->Parts()) {
    if (part && part->rigidbody) bodies.push_back(part->rigidbody);
  }
  return bodies;
}

void WaterObject::Tell(bool inWater) {
  ExtensionsBase::Reaction(StaticType::UI, Message::WaterObj, {inWater, static_cast<IWaterObject*>(this)});
}

void WaterObject::SetInWater(bool inWater) {
  inWater_ = inWater;
  Tell(inWater);
  for (engine::Body* body : Bodies()) {
    body->drag = inWater ? waterDrag : 0;
    body->angularDrag = inWater ? 0.9f : 0;
  }
}

// The speed upwards becomes the depth, so that it rises to the surface and stays there.
void WaterObject::InWaterStay() {
  if (ragdoll) {
    for (const UnitPartPhys* part : ragdoll->Parts()) {
      if (!part || !part->rigidbody || !part->collider) continue;
      // A depth of 2 at a speed of -1 gives a push of 3, which leaves 2 upwards. Each part has its
      // own depth, so the limbs rise separately.
      const float rise = Depth(part->collider->Bounds().min.y) - part->rigidbody->Velocity().y;
      part->rigidbody->Push(Vector3::Up() * rise, engine::PushMode::VelocityChange);
    }
    return;
  }
  if (!rigidbody) return;
  const float rise = GetDistance() - rigidbody->Velocity().y;
  // A push downwards goes to its own place, so that the push point does not tilt it.
  rigidbody->PushAt(Vector3::Up() * rise, rise < 0 ? transform->Position() : PushPoint(),
                    engine::PushMode::VelocityChange);
}

void WaterObject::SlowDown() {
  for (engine::Body* body : Bodies())
    body->Push(body->Velocity().Scaled({-1, 0, -1}) * counteraction, engine::PushMode::VelocityChange);
}

Routine WaterObject::Waves() {
  // Drawn once and added to the first wait and to every later one: with 0.4 and a customForceDelta
  // of 2 it bobs every 2.4 seconds. Objects thus drift out of step.
  const float more = static_cast<float>(engine::Client::Current().random.Int(0, 100)) * 0.01f;
  co_await engine::Seconds(more);
  for (;;) {
    co_await engine::Seconds(customForceDelta + more);
    const std::vector<engine::Body*> bodies = Bodies();
    if (inWater_ && !bodies.empty())
      bodies.front()->PushAt(Vector3::Down() * (upForce * 0.1f), transform->Position(),
                             engine::PushMode::Acceleration);
  }
}

void WaterObject::WhenEnabled() {
  // WhenDisabled reports that it left but keeps inWater_, so an object enabled again in the water
  // must report itself anew.
  if (inWater_) Tell(true);
  Start(Waves(), &waves_);
}

void WaterObject::WhenDisabled() {
  Tell(false);
  waves_.Stop();
}

void WaterObject::Describe(engine::Type& type) {
  type.Field("ragdoll", &WaterObject::ragdoll);
  type.Field("counteraction", &WaterObject::counteraction);
  type.Field("upForce", &WaterObject::upForce);
  type.Field("customForceDelta", &WaterObject::customForceDelta);
}
ENGINE_TYPE(WaterObject)

}  // namespace Morvik
