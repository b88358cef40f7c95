/*
 * Raises its alert at every check while TriggerAlways is set, without a draw.
 */
#include "projects/skelvane/alerts/SimplePosition.h"

#include "combat/interaction/LocalUnit.h"
#include "engine/objects/Type.h"

namespace Morvik {

bool SimplePosition::Check() { return LocalUnit::Current() && TriggerAlways(); }

ENGINE_TYPE(SimplePosition)

}  // namespace Morvik
