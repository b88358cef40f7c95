#pragma once

#include <cstdint>

#include "combat/explosions/IExplosionSystem.h"
#include "core/services/PlainService.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

class ICollider;
class Settings;

// A blast travels 100 metres a second, and is as strong at its edge as in its middle. Subscribers hear
// Explosion.
class ExplosionSystem : public PlainService, public virtual IExplosionSystem {
 public:
  int32_t mask = 0;  // the layers that a blast reaches

  Morvik::StaticType StaticType() override { return StaticType::ExplosionSystem; }
  void Explosion(const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;

 private:
  struct Blast {
    engine::Vector3 point;
    Ref<Settings> settings;
    int32_t performerId;
    int32_t team;
  };

  Routine Reach(Blast blast, Link<ICollider> owner, Link<engine::Collider> collider);
};

}  // namespace Morvik
