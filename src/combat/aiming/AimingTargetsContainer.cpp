#include "combat/aiming/AimingTargetsContainer.h"

#include <algorithm>

#include "combat/aiming/IAimingTarget.h"
#include "engine/objects/Type.h"

namespace Morvik {

void AimingTargetsContainer::AddTarget(IAimingTarget* target) { targets_.emplace_back(target); }

void AimingTargetsContainer::RemoveTarget(IAimingTarget* target) {
  // One that leaves because it is destroyed already reads as none.
  std::erase_if(targets_, [](IAimingTarget* listed) { return !listed; });
  const auto place = std::ranges::find_if(targets_, [&](IAimingTarget* listed) { return listed == target; });
  if (place != targets_.end()) targets_.erase(place);
}

ENGINE_TYPE(AimingTargetsContainer)

}  // namespace Morvik
