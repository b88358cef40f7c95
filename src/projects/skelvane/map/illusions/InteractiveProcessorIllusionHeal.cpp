/*
 * Offers itself only to a hurt actor, and only while nobody is using it.
 */
#include "projects/skelvane/map/illusions/InteractiveProcessorIllusionHeal.h"

#include "engine/objects/Type.h"
#include "projects/skelvane/map/MapUnits.h"

namespace Morvik {

bool InteractiveProcessorIllusionHeal::GetAvailable(IActor* actor) {
  return actors.empty() && MapUnits::IsHurt(actor);
}

ENGINE_TYPE(InteractiveProcessorIllusionHeal)

}  // namespace Morvik
