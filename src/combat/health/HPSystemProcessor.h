#pragma once

#include <cstdint>

#include "combat/health/ColliderType.h"
#include "combat/health/IHPSystemProcessor.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class Clamper;
class HitPointsSystem;
class IHitPointsSystem;
class INetPlayer;
class Settings;

// Base of the rules by which hits become damage. It takes none itself.
class HPSystemProcessor : public engine::Object, public virtual IHPSystemProcessor {
 public:
  virtual void Die(int32_t performerId, INetPlayer* performer, ColliderType colliderType);
  void Init(IHitPointsSystem* hpSystem) override;
  void Process(int32_t performerId, engine::Collider* collider, Settings* parameters, int32_t team) override;
  void Respawn() override;

 protected:
  struct WeighedHit {
    float damage;
    ColliderType colliderType;
  };

  // The damage times the weight of the collider. A sphere is a head, whatever it is called.
  WeighedHit Weigh(float damage, engine::Collider* collider);
  // It is alive, and the shot comes from another team.
  bool CanBeHurtBy(int32_t team);
  // Lowers the hit points on the spot, without a word to the other clients.
  void Subtract(int32_t performerId, float damage);

  Link<HitPointsSystem> hpSystem_;
  bool isDestroyed_ = false;
  Ref<Clamper> hitPoints_;
};

}  // namespace Morvik
