/*
 * Counts the successes of a cage mini-game and keeps the ability that came with the last one, both
 * before the base class handles the success.
 */
#include "projects/skelvane/map/cages/InteractiveProcessorMGCage.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"

namespace Morvik {

void InteractiveProcessorMGCage::Success(const Params& parameters) {
  successes++;
  ability = parameters.Get<ReferenceAbility>();
  InteractiveSimpleProcessorManaged::Success(parameters);
}

void InteractiveProcessorMGCage::CompleteNet() {
  DebugTools::Log(this, DebugSubject::DEV2, ExtensionMethods::Color("MP CompleteNet", "green"));
  ProgressComplete(true);
}

}  // namespace Morvik
