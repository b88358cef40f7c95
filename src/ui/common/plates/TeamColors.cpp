/*
 * Asks the team manager for a team's color; without a manager every team is white.
 */
#include "ui/common/plates/TeamColors.h"

#include "core/services/OptionalServices.h"
#include "ui/common/plates/ITeamManager.h"

namespace Morvik {

engine::Color TeamColors::Of(int32_t team) {
  auto* teams = OptionalServices::TeamManager();
  return teams ? teams->GetColor(team) : engine::Color::White();
}

}  // namespace Morvik
