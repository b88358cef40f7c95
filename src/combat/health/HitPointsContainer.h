/*
 * Declares the service with which hit points systems register by view id to exchange hits and
 * respawns with other clients. Damage and Respawn only send, so the caller applies the change on
 * its own side. DamageReceive and RespawnReceive apply what came in through Reaction.
 */
#pragma once

#include <cstdint>
#include <unordered_map>

#include "combat/health/IHitPointsContainer.h"
#include "core/services/StaticBehaviour.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

class HitPointsSystem;
enum class NetEvent : uint8_t;

// Carries the hits on a shooter's units, and their returns, between the clients of a room.
class HitPointsContainer : public StaticBehaviour, public virtual IHitPointsContainer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::HitPointsContainer; }

  void Register(HitPointsSystem* hpSystem) override;
  void UnRegister(HitPointsSystem* hpSystem) override;
  void Damage(int32_t viewId, float damage, int32_t performerId, int32_t colliderType) override;
  void Respawn(int32_t viewId, const engine::Vector3& position, const engine::Quaternion& rotation) override;
  // What another client has sent.
  void DamageReceive(int32_t viewId, float damage, int32_t performerId, int32_t colliderType);
  void RespawnReceive(int32_t viewId, const engine::Vector3& position, const engine::Quaternion& rotation);
  void Reaction(Message message, const Params& parameters) override;

 protected:
  void WhenStarted() override;

 private:
  // Null, after an error in the log, when no living system has that id.
  HitPointsSystem* Find(int32_t viewId);
  static void Raise(NetEvent netEvent, const Params& parameters);

  // Keyed by view id; a link may have gone empty, so check it before use.
  std::unordered_map<int32_t, Link<HitPointsSystem>> dictionary_;
};

}  // namespace Morvik
