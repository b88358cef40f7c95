/*
 * Keeps count of the units in a zone and strikes them when the interaction completes. The zone's
 * enter and exit callbacks feed `unitsInZone`, which OnComplete reads once. Hunters and survivors
 * then take different effects.
 */
#include "projects/skelvane/map/escapes/EscapeExplosionManager.h"

#include "combat/health/CollidersProcessor.h"
#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void EscapeExplosionManager::WhenStarted() {
  SimpleEnabler::WhenStarted();
  if (!proc) return;
  proc->onTriggerEnterCallback.Add(this, &EscapeExplosionManager::OnEnter);
  proc->onTriggerExitCallback.Add(this, &EscapeExplosionManager::OnExit);
}

void EscapeExplosionManager::OnEnter(engine::Collider* other) {
  DebugTools::Log(other->object, DebugSubject::DEV2, "Enter");
  unitsInZone.Enter(other);
}

void EscapeExplosionManager::OnExit(engine::Collider* other) {
  DebugTools::Log(other->object, DebugSubject::DEV2, "Exit");
  unitsInZone.Exit(other);
}

void EscapeExplosionManager::OnComplete(const std::vector<Ref<IActor>>& actors) {
  constexpr float stunSeconds = 10, damage = 100;
  // The list is taken before the base reacts to the completion, so scenery that it switches can't
  // change who is struck.
  const std::vector<IUnitController*> caught = unitsInZone.Units();
  SimpleEnabler::OnComplete(actors);
  for (IUnitController* unit : caught) {
    if (unit->Team() != HuntTeams::survivors) {
      unit->Stun(stunSeconds);
    } else if (unit->IsLocal() && unit->DamageProcessor()) {
      // Only the client where the survivor is local deals the 100 damage, so it isn't dealt once
      // per client. The stun above has no such condition.
      MapUnits::Hurt(unit->DamageProcessor(), damage, nullptr);
    }
  }
}

void EscapeExplosionManager::Describe(engine::Type& type) {
  type.Field("proc", &EscapeExplosionManager::proc);
}
ENGINE_TYPE(EscapeExplosionManager)

}  // namespace Morvik
