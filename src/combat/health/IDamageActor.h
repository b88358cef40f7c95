#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class IDamageProcessor;
class ISettingsContainer;

// The side of a unit that strikes at close range.
class IDamageActor : public virtual engine::Interface {
 public:
  // The unit's number in the network.
  virtual int32_t ViewID() = 0;
  virtual void SetViewID(int32_t id) = 0;
  // It is simulated on this device. Setting that forgets its target.
  virtual bool IsLocal() = 0;
  virtual void SetIsLocal(bool local) = 0;
  virtual bool IsMine() = 0;
  virtual void SetIsMine(bool mine) = 0;
  virtual int32_t Team() = 0;
  virtual void SetTeam(int32_t team) = 0;
  virtual bool IsPaused() = 0;
  virtual void SetIsPaused(bool paused) = 0;
  // It swings, or somebody within its reach still stands.
  virtual bool InProcess() = 0;
  virtual engine::Transform* Transform() = 0;
  virtual std::string PlayerId() = 0;
  virtual void SetPlayerId(const std::string& id) = 0;

  // All with the target. A swing begins, with true.
  virtual engine::Event<IDamageProcessor*, bool>& OnAttackBegin() = 0;
  // The swing may end.
  virtual void StopAttack() = 0;
  // The impact.
  virtual void DoDamage() = 0;
  virtual engine::Event<IDamageProcessor*>& OnAttackEnd() = 0;
  // In each frame of its approach.
  virtual engine::Event<IDamageProcessor*>& OnAttackProcess() = 0;
  // Just before the damage, with whether that ignores armour.
  virtual engine::Event<IDamageProcessor*, bool>& OnAttackPreDamage() = 0;
  // The target was out of reach at the impact.
  virtual engine::Event<IDamageProcessor*>& OnMiss() = 0;
  virtual ISettingsContainer* SettingsContainer() = 0;
  // Begins a swing.
  virtual void AttackReceive(IDamageProcessor* target) = 0;
  // Hurts the target; for none, that of its last swing.
  virtual void DamageReceive(IDamageProcessor* target, float damage, bool ignoreArmor) = 0;
};

}  // namespace Morvik
