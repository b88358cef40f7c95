/*
 * Waits for the first collider on the chosen layer, then destroys the listed objects, bodies and
 * colliders after a delay. The list is copied into a routine that runs on the shared coroutine
 * service where there is one, so it does not depend on this component.
 */
#include "combat/pickups/PhysicsLayerDestroyer.h"

#include <utility>

#include "core/routines/ICoroutines.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Layers.h"
#include "engine/objects/Object.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

namespace Morvik {

namespace {

// It outlives the destroyer, which may be among the parts or be switched off meanwhile.
Routine DestroyLater(std::vector<Link<engine::Object>> parts, float seconds) {
  // With a time of 0 the parts go without any wait.
  if (seconds > 0) co_await Seconds(seconds);
  for (engine::Object* part : parts) {
    // A part may have gone during the wait, and its link is then empty.
    if (part) engine::Scenes::Destroy(part);
  }
}

}  // namespace

void PhysicsLayerDestroyer::WhenTriggerEntered(engine::Collider* other) {
  if (destroyed_ || layer.empty() || other->object->Layer() != engine::Layers::Find(layer)) return;
  // Set before the delay starts, so a second entry during the wait does not start another routine.
  destroyed_ = true;
  std::vector<Link<engine::Object>> parts;
  for (engine::SceneObject* part : gameObjects) parts.emplace_back(part);
  for (engine::Body* part : rigidbodies) parts.emplace_back(part);
  for (engine::Collider* part : colliders) parts.emplace_back(part);
  Routine routine = DestroyLater(std::move(parts), time);
  if (auto* routines = OptionalServices::Coroutines()) {
    routines->StartStaticCoroutine(this, routine);
  } else {
    // Without the service the routine runs on this component itself.
    Start(routine);
  }
}

void PhysicsLayerDestroyer::Describe(engine::Type& type) {
  type.Field("layer", &PhysicsLayerDestroyer::layer);
  type.Field("time", &PhysicsLayerDestroyer::time);
  type.Field("gameObjects", &PhysicsLayerDestroyer::gameObjects);
  type.Field("rigidbodies", &PhysicsLayerDestroyer::rigidbodies);
  type.Field("colliders", &PhysicsLayerDestroyer::colliders);
}
ENGINE_TYPE(PhysicsLayerDestroyer)

}  // namespace Morvik
