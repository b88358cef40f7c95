/*
 * Reads a forced state from a dictionary under the keys percent, available, visible and
 * interactable. It has no setters, so a different state needs a new object.
 */
#include "combat/interaction/InteractiveState.h"

#include "core/services/ExtensionsBase.h"

namespace Morvik {

InteractiveState::InteractiveState(engine::Dictionary* dictionary)
    : percent_(static_cast<float>(ExtensionsBase::ExtractNumber(dictionary, "percent"))),
      available_(ExtensionsBase::Extract<bool>(dictionary, "available")),
      visible_(ExtensionsBase::Extract<bool>(dictionary, "visible")),
      interactable_(ExtensionsBase::Extract<bool>(dictionary, "interactable")) {}

}  // namespace Morvik
