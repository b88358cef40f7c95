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
  ExtensionMethods::SafeSetGOstate(words, isCaged && SpecialDispatcher()->GetFreeUnits() == 1);
}

void LastAllyWarning::Describe(engine::Type& type) { type.Field("words", &LastAllyWarning::words); }
ENGINE_TYPE(LastAllyWarning)

}  // namespace Morvik
