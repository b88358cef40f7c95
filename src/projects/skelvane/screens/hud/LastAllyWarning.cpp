/*
 * Sets two warnings in each frame for a caged local player: words when one unit is still free,
 * lost when none is.
 */
#include "projects/skelvane/screens/hud/LastAllyWarning.h"

#include "combat/quests/ISpecialDispatcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/IUnitController.h"
#include "units/controllers/PlayerState.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

void LastAllyWarning::EachFrame() {
  IGameManager* game = OptionalServices::GameManager();
  IUnitController* player = game ? game->Mine() : nullptr;
  const bool isCaged = player && player->PlayerHasState(PlayerState::Imprisoned);
  const int32_t free = isCaged ? SpecialDispatcher()->GetFreeUnits() : 0;
  // free is also 0 for a player who is not caged, so both lines test isCaged as well; otherwise
  // lost would show during normal play.
  ExtensionMethods::SafeSetGOstate(words, isCaged && free == 1);
  ExtensionMethods::SafeSetGOstate(lost, isCaged && free == 0);
}

void LastAllyWarning::Describe(engine::Type& type) {
  type.Field("words", &LastAllyWarning::words);
  type.Field("lost", &LastAllyWarning::lost);
}
ENGINE_TYPE(LastAllyWarning)

}  // namespace Morvik
