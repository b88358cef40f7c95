/*
 * Switches off the listed parts when the hit points report death, or at the start if they are
 * already dead by then.
 */
#include "projects/skelvane/map/doors/SimpleCrashSystem.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "projects/skelvane/health/SimpleHPSystem.h"

namespace Morvik {

void SimpleCrashSystem::WhenStarted() {
  if (!hpSystem) return;
  hpSystem->OnDeathCallback().Add(this, &SimpleCrashSystem::Crash);
  if (hpSystem->IsDead()) Crash();  // word of it has come before its first frame
}

void SimpleCrashSystem::Crash() {
  // The list is read at the moment of death, so parts added after the start are taken away too.
  // Empty entries are skipped.
  for (engine::Transform* part : objectsToDisable) {
    if (part) part->object->SetActive(false);
  }
}

void SimpleCrashSystem::Describe(engine::Type& type) {
  type.Field("hpSystem", &SimpleCrashSystem::hpSystem);
  type.Field("objectsToDisable", &SimpleCrashSystem::objectsToDisable);
  type.Field("isWooden", &SimpleCrashSystem::isWooden);
}
ENGINE_TYPE(SimpleCrashSystem)

}  // namespace Morvik
