/*
 * Looks up the state listed for a team and applies it to a group of switchers.
 */
#include "ui/displays/TeamState.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "ui/displays/ImageColorSwitcher.h"

namespace Morvik {

// Searches backwards, so a later entry for the same team wins. The result points into `states` and
// lasts only while that vector is unchanged.
const TeamState* TeamState::Find(const std::vector<TeamState>& states, int32_t team) {
  const auto found = std::ranges::find(states.rbegin(), states.rend(), team, &TeamState::team);
  return found == states.rend() ? nullptr : &*found;
}

void TeamState::Paint(const std::vector<Ref<ImageColorSwitcher>>& switches,
                      const std::vector<TeamState>& states, int32_t team) {
  const TeamState* found = Find(states, team);
  for (ImageColorSwitcher* switcher : switches) {
    // Empty entries in the list are skipped.
    if (found && switcher) switcher->SetState(found->state);
  }
}

void TeamState::Describe(engine::Type& type) {
  type.Field("team", &TeamState::team);
  type.Field("state", &TeamState::state);
}

}  // namespace Morvik
