/*
 * Keeps a list of floating things from the messages it receives and, while enabled, runs two
 * endless loops over it: one lifts them at each physics step, the other slows them about five
 * times a second.
 */
#include "projects/traffic/launch/water/WaterObjectsManager.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "projects/traffic/launch/water/IWaterObject.h"

namespace Morvik {

void WaterObjectsManager::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void WaterObjectsManager::Reaction(Message message, const Params& parameters) {
  if (message != Message::WaterObj) return;
  auto* object = parameters.Get<IWaterObject>();
  // Erased in both cases, so that a thing that reports twice stands in the list once and is not
  // lifted twice a step.
  std::erase(objects_, object);
  if (object && parameters.Get<bool>()) objects_.emplace_back(object);
}

void WaterObjectsManager::WhenEnabled() {
  Start(Lift(), &lift_);
  Start(Brake(), &brake_);
}

void WaterObjectsManager::WhenDisabled() {
  lift_.Stop();
  brake_.Stop();
}

// In each step, since a thing must float alike at any number of frames.
Routine WaterObjectsManager::Lift() {
  for (;;) {
    co_await engine::PhysicsStep();
    // A copy, since the call may change the list.
    for (IWaterObject* object : std::vector(objects_)) {
      if (object) object->InWaterStay();
    }
  }
}

Routine WaterObjectsManager::Brake() {
  for (;;) {
    co_await engine::Seconds(0.2f);
    for (IWaterObject* object : std::vector(objects_)) {
      if (object) object->SlowDown();
    }
  }
}
ENGINE_TYPE(WaterObjectsManager)

}  // namespace Morvik
