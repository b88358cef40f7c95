#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace engine {
class Transform;
}

namespace Morvik {

class Clamper;
class IDamageActor;
class IDamageProcessor;
class ISettingsContainer;

using OnDamageProcessorEvent = engine::Event<IDamageProcessor*>;
// With whether the hit ignores armour.
using OnDamageProcessorArmorEvent = engine::Event<IDamageProcessor*, bool>;

// The hit points of a unit or an object.
class IDamageProcessor : public virtual engine::Interface {
 public:
  // The number in the network of an object, and of a unit.
  virtual std::string NetId() = 0;
  virtual int32_t ViewID() = 0;
  virtual void SetViewID(int32_t id) = 0;
  // Knocked down; it may rise again.
  virtual bool IsDead() = 0;
  virtual bool IsAtFullHealth() = 0;
  // For good.
  virtual bool IsDeadComplete() = 0;
  // It belongs to a unit.
  virtual bool HasActor() = 0;
  virtual bool IsMine() = 0;
  virtual void SetIsMine(bool mine) = 0;
  // Its life drains while it lies.
  virtual bool LifeLeak() = 0;
  virtual void SetLifeLeak(bool leak) = 0;
  virtual bool Imprisoned() = 0;
  virtual void SetImprisoned(bool imprisoned) = 0;
  // It may rise by itself.
  virtual bool CanAutoRespawn() = 0;
  virtual void SetCanAutoRespawn(bool can) = 0;
  virtual float CurrentHP() = 0;
  virtual bool Wooden() = 0;
  // It is knocked down, as was decided elsewhere.
  virtual void DeathReceive(IDamageActor* performer) = 0;
  // How many hits its armour still takes.
  virtual int32_t ImmuneToHit() = 0;
  virtual void SetImmuneToHit(int32_t count) = 0;
  virtual ISettingsContainer* SettingsContainer() = 0;
  virtual engine::Transform* Transform() = 0;
  // Knocked down.
  virtual engine::Event<>& OnDeathCallback() = 0;
  virtual engine::Event<IDamageProcessor*>& OnDisableEvent() = 0;
  // Dead for good.
  virtual engine::Event<>& OnDeathCompleteCallback() = 0;
  virtual engine::Event<>& OnImprisonedCallback() = 0;
  // It rose; by itself or not.
  virtual engine::Event<bool>& OnRespawnCallback() = 0;
  // The armour took a hit.
  virtual engine::Event<>& OnImmuneHitCallback() = 0;
  // The hit points after a wound or a rise; after any change; and their share after a wound.
  virtual engine::Event<Clamper*>& OnChangeHPCallback() = 0;
  virtual engine::Event<Clamper*>& OnAnyChangeHPCallback() = 0;
  virtual engine::Event<float>& OnChangeHPPercentCallback() = 0;
  virtual engine::Event<Clamper*>& OnChangeLifeCallback() = 0;
  // Tells the hit points again.
  virtual void SendHP() = 0;
  // Sets them to a share of their range, or changes them, without a fall or a rise.
  virtual void ForceHP(float percent) = 0;
  virtual void ForceHPDelta(float delta) = 0;
  // One hit; the performer may be none.
  virtual void ProcessDamage(IDamageActor* performer, float delta, bool ignoreArmor) = 0;
  virtual void ProcessDamageReceive(IDamageActor* performer, float result) = 0;
  // Rises, on this client only.
  virtual void RespawnLocal(bool automatic) = 0;
  virtual void SuddenDeath() = 0;
};

}  // namespace Morvik
