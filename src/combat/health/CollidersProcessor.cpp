/*
 * Turns the engine's trigger and collision callbacks into events, after filtering by the other
 * object's tag. Triggers from 2D colliders are dropped, while collisions go to either the 2D or
 * the 3D event. Entering a trigger can also credit an actor through the resource changer.
 */
#include "combat/health/CollidersProcessor.h"

#include <algorithm>

#include "combat/interaction/IActor.h"
#include "economy/resources/ResourceChanger.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Collision.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void CollidersProcessor::WhenStarted() {
  // A changer set beforehand wins; only an empty reference is filled from the object.
  if (!resourceChanger) resourceChanger = object->Get<ResourceChanger>();
}

bool CollidersProcessor::Passes(engine::Collider* other) const {
  // With an empty list the check ends here, and the other object's tag isn't read.
  return tags.empty() || std::ranges::find(tags, other->object->tag) != tags.end();
}

void CollidersProcessor::WhenTriggerEntered(engine::Collider* other) {
  if (!Passes(other) || As<engine::Collider2D>(other)) return;
  // Listeners run before the actor is credited, and they are told even when there is no changer or
  // no actor.
  onTriggerEnterCallback(other);
  if (!resourceChanger) return;
  if (IActor* actor = other->object->GetBelow<IActor>()) resourceChanger->Increment(actor);
}

void CollidersProcessor::WhenTriggerLeft(engine::Collider* other) {
  if (Passes(other) && !As<engine::Collider2D>(other)) onTriggerExitCallback(other);
}

void CollidersProcessor::WhenCollisionBegan(const engine::Collision& collision) {
  if (!Passes(collision.collider)) return;
  (As<engine::Collider2D>(collision.collider) ? onCollisionEnter2DCallback
                                              : onCollisionEnterCallback)(collision);
}

void CollidersProcessor::Describe(engine::Type& type) {
  type.Field("tags", &CollidersProcessor::tags);
  type.Field("resourceChanger", &CollidersProcessor::resourceChanger);
  type.Field("onTriggerEnterCallback", &CollidersProcessor::onTriggerEnterCallback);
  type.Field("onTriggerExitCallback", &CollidersProcessor::onTriggerExitCallback);
  type.Field("onTriggerEnter2DCallback", &CollidersProcessor::onTriggerEnter2DCallback);
  type.Field("onCollisionEnterCallback", &CollidersProcessor::onCollisionEnterCallback);
  type.Field("onCollisionEnter2DCallback", &CollidersProcessor::onCollisionEnter2DCallback);
}
ENGINE_TYPE(CollidersProcessor)

}  // namespace Morvik
