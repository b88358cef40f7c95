#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

class IModule;
enum class ModuleSlot : int32_t;

// The parts of a weapon's model.
class IModulesController : public virtual engine::Interface {
 public:
  // None where it has no such part.
  virtual IModule* GetModule(ModuleSlot slot) = 0;
};

}  // namespace Morvik
