/*
 * Turns a tap on a portrait into a new target for the arrow. The tap is traced to the row under
 * the pointer, Follow hands that row's player to the arrow, and only an accepted choice plays the
 * sound and redraws the marks. The marks are read back from the arrow's HunterObjectives, so no
 * copy of the choice is kept here.
 */
#include "projects/skelvane/screens/hud/PreyChoice.h"

#include "combat/interaction/IInteractive.h"
#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/SoundGetter.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/map/cages/CagesContainer.h"
#include "projects/skelvane/map/cages/ICage.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/match/PlayerSkelvane.h"
#include "projects/skelvane/screens/hud/ItemPlayerInfoSkelvane.h"
#include "projects/skelvane/screens/markers/HunterObjectives.h"
#include "projects/skelvane/screens/markers/ObjectivePointer.h"
#include "units/bots/IInterestPointAI.h"
#include "units/controllers/IUnitController.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

// Sets the mark on each row that has a player, so the previous one goes out by itself. Without a
// chosen prey they all go out.
void PreyChoice::MarkFollowed() {
  IUnitController* prey =
      arrow && arrow->LeadsHunter() ? arrow->object->Get<HunterObjectives>()->Chosen() : nullptr;
  IPlayer* followed = prey ? prey->Player() : nullptr;
  for (engine::Transform* child : transform->Children()) {
    auto* face = child->object->Get<ItemPlayerInfoSkelvane>();
    if (!face || !face->Player()) continue;
    ExtensionMethods::SafeSetGOstate(face->followedMark, followed && face->Player()->Id() == followed->Id());
  }
}

void PreyChoice::WhenClicked(const engine::Pointer& pointer) {
  auto* face = pointer.hit ? pointer.hit->GetAbove<ItemPlayerInfoSkelvane>() : nullptr;
  // Follow uses the arrow and the player unchecked, so these tests must come before it.
  if (!arrow || !face || !face->Player() || !Follow(face->Player())) return;
  ExtensionMethods::SafePlay(soundOnChoice);
  MarkFollowed();
}

bool PreyChoice::Follow(IPlayer* player) {
  if (!arrow->LeadsSurvivor()) return arrow->FollowSurvivor(player->Id());
  for (IUnitController* unit : *GameManager()->GetByTeam(HuntTeams::survivors)) {
    if (!unit || !unit->Player() || unit->Player()->Id() != player->Id()) continue;
    ICage* cage = CagesContainer::Find()->GetMyCage(unit->DamageProcessor());
    // The arrow is led to the cage's interactive, not to the ally himself. The local unit's own
    // cage leaves the arrow as it was.
    if (cage && unit != LocalUnit::Current()) arrow->FollowTo(As<IInterestPointAI>(cage->Interactive()));
    return cage != nullptr;
  }
  return false;
}

ENGINE_TYPE(PreyChoice)

}  // namespace Morvik
