#pragma once

#include <vector>

#include "combat/weapons/IModulesController.h"
#include "combat/weapons/Module.h"

namespace Morvik {

class ModulesController : public engine::Object, public virtual IModulesController {
 public:
  std::vector<Ref<Module>> modules;  // of two for one slot the later counts

  IModule* GetModule(ModuleSlot slot) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
