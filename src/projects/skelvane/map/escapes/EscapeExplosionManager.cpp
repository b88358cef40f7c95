#include "projects/skelvane/map/escapes/EscapeExplosionManager.h"

#include <algorithm>

#include "combat/health/CollidersProcessor.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "combat/interaction/LocalUnit.h"
#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/MapUnits.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/MatchNews.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void EscapeExplosionManager::WhenStarted() {
  SimpleEnabler::WhenStarted();
  if (!proc) return;
  proc->onTriggerEnterCallback.Add(this, &EscapeExplosionManager::OnEnter);
  proc->onTriggerExitCallback.Add(this, &EscapeExplosionManager::OnExit);
  if (processor) processor->OnStart().Add(this, [this](IActor*) { WarnPlayer(); });
}

void EscapeExplosionManager::OnEnter(engine::Collider* other) {
  DebugTools::Log(other->object, DebugSubject::DEV2, "Enter");
  if (unitsInZone.Enter(other) == LocalUnit::Current()) WarnPlayer();
}

void EscapeExplosionManager::OnExit(engine::Collider* other) {
  DebugTools::Log(other->object, DebugSubject::DEV2, "Exit");
  unitsInZone.Exit(other);
}

// Somebody is about to set it off while he stands there.
bool EscapeExplosionManager::ThreatensPlayer() {
  return processor && processor->IsBeingUsed(nullptr) &&
         std::ranges::count(unitsInZone.Units(), LocalUnit::Current()) > 0;
}

void EscapeExplosionManager::WarnPlayer() {
  if (!ThreatensPlayer()) return;
  MatchNews::WarnSurvivor("match_blast_near", "", [blast = Link<EscapeExplosionManager>(this)] {
    return !blast || !blast->ThreatensPlayer();
  });
}

void EscapeExplosionManager::OnComplete(const std::vector<Ref<IActor>>& actors) {
  constexpr float stunSeconds = 10, damage = 100;
  const std::vector<IUnitController*> caught = unitsInZone.Units();
  SimpleEnabler::OnComplete(actors);
  for (IUnitController* unit : caught) {
    if (unit->Team() != HuntTeams::survivors) {
      unit->Stun(stunSeconds);
    } else if (unit->IsLocal() && unit->DamageProcessor()) {
      MapUnits::Hurt(unit->DamageProcessor(), damage, nullptr);
      if (unit->IsMine()) MatchNews::GoodFor(HuntTeams::hunter, "match_blast_felled");
    }
  }
}

void EscapeExplosionManager::Describe(engine::Type& type) {
  type.Field("proc", &EscapeExplosionManager::proc);
}
ENGINE_TYPE(EscapeExplosionManager)

}  // namespace Morvik
