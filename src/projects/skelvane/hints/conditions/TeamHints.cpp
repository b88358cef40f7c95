/*
 * Conditions on the actor's team that build on each other: each derived Check calls that of its
 * base first and adds one test about the unit at hand.
 */
#include "projects/skelvane/hints/conditions/TeamHints.h"

#include "combat/interaction/IActor.h"
#include "engine/objects/Type.h"
#include "units/controllers/UnitControllerBase.h"

namespace Morvik {

bool HintByTeam::Check(IActor* actor) { return team < 0 || actor->Team() == team; }

void HintByTeam::Describe(engine::Type& type) { type.Field("team", &HintByTeam::team); }
ENGINE_TYPE(HintByTeam)

bool HintByPlayerTeam::Check(IActor* actor) {
  // Unlike team, processorTeam has no value for both sides: it must equal the unit's team exactly.
  return HintByTeam::Check(actor) && controller && controller->Team() == processorTeam;
}

void HintByPlayerTeam::Describe(engine::Type& type) {
  type.Field("controller", &HintByPlayerTeam::controller);
  type.Field("processorTeam", &HintByPlayerTeam::processorTeam);
}
ENGINE_TYPE(HintByPlayerTeam)

bool HintByPlayerStates::Check(IActor* actor) {
  // The base check has already made sure that controller exists, so it must stay first.
  return HintByPlayerTeam::Check(actor) && controller->PlayerHasState(state);
}

void HintByPlayerStates::Describe(engine::Type& type) { type.Field("state", &HintByPlayerStates::state); }
ENGINE_TYPE(HintByPlayerStates)

}  // namespace Morvik
