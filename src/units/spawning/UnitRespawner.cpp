/*
 * Ties a unit's return to its hit points: if the hit points system on the same object is a
 * subscriber, it is added at the start and told of each respawn. The message, PickSpawnPoint and
 * the described method all end in Respawn, which itself sets no position.
 */
#include "units/spawning/UnitRespawner.h"

#include "combat/health/IHitPointsSystem.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "online/sync/INetPlayer.h"

namespace Morvik {

void UnitRespawner::WhenStarted() {
  if (auto* hitPoints = As<ISubscriber>(object->Get<IHitPointsSystem>())) AddSubscriber(hitPoints);
}

int32_t UnitRespawner::Team() {
  // Looked up at each call, so a later change of team shows.
  auto* player = object->Get<INetPlayer>();
  return player ? player->TeamID() : 0;
}

void UnitRespawner::Reaction(Message message, const Params&) {
  if (message == Message::Respawn) Respawn();
}

void UnitRespawner::Respawn() {
  engine::Log::Warning(engine::Text::Format("{0} Respawn!", object->name), this);
  object->CallOnComponents("Reset");
  object->SetActive(true);
  // Comes last, so that subscribers find the components already reset and the object switched on.
  Event(Message::Respawn, {true});
}

void UnitRespawner::Describe(engine::Type& type) {
  type.Field("respawnTime", &UnitRespawner::respawnTime);
  type.Field("obstructionRadius", &UnitRespawner::obstructionRadius);
  type.Field("initialPosition", &UnitRespawner::initialPosition_);
  type.Field("initialRotation", &UnitRespawner::initialRotation_);
  type.Field("spawnTag", &UnitRespawner::spawnTag_);
  type.Method("Respawn", &UnitRespawner::Respawn);
}
ENGINE_TYPE(UnitRespawner)

}  // namespace Morvik
