/*
 * Listens to the trigger of a colliders processor and passes its layer on to receivers: who enters
 * is set to it, who leaves gets the former layers back. Without a processor it stays idle.
 */
#include "combat/scenery/ObjectFloorSender.h"

#include "combat/health/CollidersProcessor.h"
#include "combat/scenery/ObjectFloorReceiver.h"
#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void ObjectFloorSender::WhenStarted() {
  if (!processor) processor = object->GetBelow<CollidersProcessor>();
  if (!processor) return;
  processor->onTriggerEnterCallback.Add(this, &ObjectFloorSender::OnEntered);
  processor->onTriggerExitCallback.Add(this, &ObjectFloorSender::OnLeft);
}

void ObjectFloorSender::OnEntered(engine::Collider* other) {
  // The receiver must sit on the very object of the collider; it isn't looked for above or below.
  auto* receiver = other->object->Get<ObjectFloorReceiver>();
  // A layer name that isn't found gives a negative number, and the receiver then keeps its layers.
  if (const int32_t number = engine::Layers::Find(layer); receiver && number >= 0) receiver->SetLayer(number);
}

void ObjectFloorSender::OnLeft(engine::Collider* other) {
  if (auto* receiver = other->object->Get<ObjectFloorReceiver>()) receiver->ResetLayer();
}

void ObjectFloorSender::Describe(engine::Type& type) {
  type.Field("layer", &ObjectFloorSender::layer);
  type.Field("processor", &ObjectFloorSender::processor);
}
ENGINE_TYPE(ObjectFloorSender)

}  // namespace Morvik
