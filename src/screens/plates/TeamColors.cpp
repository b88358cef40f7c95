/*
 * Asks the team manager for the colour on each call, and falls back to white without a manager.
 */
#include "screens/plates/TeamColors.h"

#include "core/services/OptionalServices.h"
#include "screens/plates/ITeamManager.h"

namespace Morvik {

engine::Color TeamColors::Of(int32_t team) {
  auto* teams = OptionalServices::TeamManager();
  return teams ? teams->GetColor(team) : engine::Color::White();
}

}  // namespace Morvik
