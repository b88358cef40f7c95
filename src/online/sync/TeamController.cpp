/*
 * Passes a team number on to linked parts, which the first call looks up and later calls reuse.
 */
#include "online/sync/TeamController.h"

#include "combat/health/ITeam.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void TeamController::SetTeam(int32_t value) {
  team = value;
  if (!teams_) {
    const std::vector<ITeam*> found = object->GetAllBelow<ITeam>();
    teams_.emplace(found.begin(), found.end());
  }
  for (ITeam* part : *teams_) {
    // A kept link may have become empty since the search.
    if (part) part->SetTeam(team);
  }
}

void TeamController::Describe(engine::Type& type) { type.Field("team", &TeamController::team); }
ENGINE_TYPE(TeamController)

}  // namespace Morvik
