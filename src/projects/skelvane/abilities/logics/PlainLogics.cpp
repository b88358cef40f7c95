#include "projects/skelvane/abilities/logics/PlainLogics.h"

#include "engine/objects/Type.h"

namespace Morvik {

// The framework's applier makes these by name.
ENGINE_TYPE(TimeBonusEavesdrop)
ENGINE_TYPE(TimeBonusNimbleSettings)
ENGINE_TYPE(TimeBonusPickLockSettings)
ENGINE_TYPE(TimeBonusRam)
ENGINE_TYPE(TimeBonusToxicity)
ENGINE_TYPE(TimeBonusVitality)
ENGINE_TYPE(TimeBonusWoodWorker)

}  // namespace Morvik
