/*
 * Waits, then asks the brain to search at each Process until it succeeds.
 */
#include "units/bots/actions/SearchAction.h"

#include "engine/objects/Text.h"
#include "units/bots/IAI.h"

namespace Morvik {

void SearchAction::Process() {
  AIActionBase::Process();
  // The time is tested first, so no search starts during the wait.
  if (time_ <= Elapsed() && owner->Search(enemy_)) End();
}

std::string SearchAction::ToString() {
  return engine::Text::Format("[Action::{0}; Parameters: Enemy: {1}, Time: {2}/{3}, {4}]",
                              engine::ToText(ActionType()), enemy_, Left(), time_, AIActionBase::ToString());
}

}  // namespace Morvik
