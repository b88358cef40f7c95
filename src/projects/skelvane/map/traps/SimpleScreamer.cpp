/*
 * Finds the collider relay on its own object or above at its start, subscribes to it, and from
 * then on plays a sound for colliders tagged "Scream". Without a relay it logs an error and stays
 * silent; without a sound container the contacts pass unnoticed.
 */
#include "projects/skelvane/map/traps/SimpleScreamer.h"

#include "combat/health/CollidersProcessor.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/players/SoundEventsContainerMono.h"

namespace Morvik {

void SimpleScreamer::WhenStarted() {
  collidersProcessor = object->GetAbove<CollidersProcessor>();
  if (!collidersProcessor)
    return engine::Log::Error("The screamer '" + object->name + "' has no trigger", this);
  collidersProcessor->onTriggerEnterCallback.Add(this, &SimpleScreamer::OnTriggerEnterProcessor);
}

void SimpleScreamer::OnTriggerEnterProcessor(engine::Collider* other) {
  if (soundContainer && other->object->tag == "Scream")
    soundContainer->Play("attack", {transform, transform->Position()});
}

void SimpleScreamer::Describe(engine::Type& type) {
  type.Field("soundContainer", &SimpleScreamer::soundContainer);
}
ENGINE_TYPE(SimpleScreamer)

}  // namespace Morvik
