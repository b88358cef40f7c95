/*
 * Looks up a part by slot, skipping empty entries; the scan runs to the end because a later match
 * replaces an earlier one.
 */
#include "combat/weapons/ModulesController.h"

#include "engine/objects/Type.h"

namespace Morvik {

IModule* ModulesController::GetModule(ModuleSlot slot) {
  Module* found = nullptr;
  for (Module* module : modules) {
    if (module && module->slot == slot) found = module;
  }
  return found;
}

void ModulesController::Describe(engine::Type& type) { type.Field("modules", &ModulesController::modules); }
ENGINE_TYPE(ModulesController)

}  // namespace Morvik
