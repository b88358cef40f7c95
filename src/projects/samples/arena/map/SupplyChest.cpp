/*
 * Refills the player's Gear when used, then refuses further use until refillTime has passed. Use()
 * starts StandEmpty(), and the two meet in interactive. The routine switches it off, waits, sets
 * the animator's parameter back to 0 and switches it on again.
 */
#include "projects/samples/arena/map/SupplyChest.h"

#include "combat/highlights/IInteractiveBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "projects/samples/arena/player/Gear.h"

namespace Morvik::Samples {

void SupplyChest::Use(int32_t playerId) {
  MatchArena* match = MatchArena::Current();
  Fighter* player = match ? match->Player() : nullptr;
  // Without a match, a player or an open interaction nothing happens, so a chest that still waits
  // gives no second refill.
  if (!player || !interactive || !interactive->Interactable()) return;
  player->object->Get<Gear>()->Refill();
  Start(StandEmpty());
  InteractiveReactor::Use(playerId);
}

Routine SupplyChest::StandEmpty() {
  interactive->SetInteractable(false);
  co_await Seconds(refillTime);
  ExtensionMethods::SafeSetInt(animator, parameter, 0);
  interactive->SetInteractable(true);
}

void SupplyChest::Describe(engine::Type& type) { type.Field("refillTime", &SupplyChest::refillTime); }
ENGINE_TYPE(SupplyChest)

}  // namespace Morvik::Samples
