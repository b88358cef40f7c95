/*
 * Describes a tutorial to the engine and adds a rule on the time scale of its last step.
 */
#include "economy/tutorials/ReferenceTutorial.h"

namespace Morvik {

void ReferenceTutorial::Check(engine::Faults& faults) {
  // A tutorial without steps passes; the test for that must come first, as back() needs an
  // element.
  if (!steps->items.empty() && steps->items.back()->timeScale != 1)
    faults.push_back("The last step of a tutorial needs the timeScale 1: nothing sets it back afterwards");
}

void ReferenceTutorial::Describe(engine::Type& type) {
  type.Stored("steps", &ReferenceTutorial::steps);
  type.Field("keepPage", &ReferenceTutorial::keepPage);
  type.Rule<&ReferenceTutorial::Check>();
}

ENGINE_TYPE(ReferenceTutorial)
ENGINE_TYPE(ReferenceTutorials)

}  // namespace Morvik
