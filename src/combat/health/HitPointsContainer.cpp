/*
 * Keeps a table from view id to hit points system and uses it to mirror hits and respawns over the
 * network. Outgoing, Damage and Respawn pack their arguments into a net event; incoming, Reaction
 * unpacks them and hands them to the system with that view id. Incoming hits go to the system's
 * DamageReceive and not to its Damage, which would announce them again.
 */
#include "combat/health/HitPointsContainer.h"

#include "combat/health/HitPointsSystem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "online/connector/NetEvent.h"
#include "world/rules/INetEventsDispatcher.h"

namespace Morvik {

void HitPointsContainer::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::NetEventsDispatcher, this);
}

// A later system with the same view id takes over the entry.
void HitPointsContainer::Register(HitPointsSystem* hpSystem) { dictionary_[hpSystem->ViewID()] = hpSystem; }

// Entries whose system is already gone are cleared out in the same pass.
void HitPointsContainer::UnRegister(HitPointsSystem* hpSystem) {
  // By who it is: its view may be gone by now, and a newer unit may have taken over the number.
  std::erase_if(dictionary_, [&](const auto& entry) { return !entry.second || entry.second == hpSystem; });
}

void HitPointsContainer::Damage(int32_t viewId, float damage, int32_t performerId, int32_t colliderType) {
  Raise(NetEvent::Attack, {viewId, damage, performerId, colliderType});
}

void HitPointsContainer::Respawn(int32_t viewId, const engine::Vector3& position,
                                 const engine::Quaternion& rotation) {
  Raise(NetEvent::Respawn, {viewId, position, rotation});
}

void HitPointsContainer::Raise(NetEvent netEvent, const Params& parameters) {
  // Without a dispatcher nothing is sent; HitPointsSystem applies its hits and respawns locally by
  // itself.
  if (auto* network = OptionalServices::NetEventsDispatcher()) network->RaiseEvent(netEvent, parameters);
}

void HitPointsContainer::Reaction(Message message, const Params& parameters) {
  using engine::Quaternion;
  using engine::Vector3;
  if (message != Message::NetMessageReceive) return;
  const auto report = [&](const char* text) {
    engine::Log::Error(text + ExtensionMethods::ToStringDebug(parameters), this);
  };
  const int32_t viewId = parameters.Get<int32_t>();
  switch (parameters.Get<NetEvent>()) {
    case NetEvent::Attack:
      report("Damage receive!");
      // Get counts within each type: in {7, 12.5, 3, 2} the view id is 7, the damage 12.5, the
      // performer 3 and the collider type 2. A payload with too few values is logged but not
      // applied.
      if (parameters.Count<int32_t>() >= 3 && parameters.Count<float>())
        DamageReceive(viewId, parameters.Get<float>(), parameters.Get<int32_t>(1),
                      parameters.Get<int32_t>(2));
      break;
    // A death is only logged here; the unit's hit points aren't touched.
    case NetEvent::PlayerDead:
      report("PlayerDead receive!");
      break;
    case NetEvent::Respawn:
      report("Respawn receive!");
      if (parameters.Count<int32_t>() && parameters.Count<Vector3>() && parameters.Count<Quaternion>())
        RespawnReceive(viewId, parameters.Get<Vector3>(), parameters.Get<Quaternion>());
      break;
    default:
      break;
  }
}

void HitPointsContainer::DamageReceive(int32_t viewId, float damage, int32_t performerId,
                                       int32_t colliderType) {
  if (HitPointsSystem* hpSystem = Find(viewId)) hpSystem->DamageReceive(performerId, colliderType, damage);
}

void HitPointsContainer::RespawnReceive(int32_t viewId, const engine::Vector3& position,
                                        const engine::Quaternion& rotation) {
  if (HitPointsSystem* hpSystem = Find(viewId)) hpSystem->RespawnReceive(position, rotation);
}

HitPointsSystem* HitPointsContainer::Find(int32_t viewId) {
  const auto entry = dictionary_.find(viewId);
  // An entry whose link has gone empty counts as not found.
  if (entry != dictionary_.end() && entry->second) return entry->second;
  engine::Log::Error(engine::Text::Format("Hp system '{0}' is not found", viewId), this);
  return nullptr;
}

ENGINE_TYPE(HitPointsContainer)

}  // namespace Morvik
