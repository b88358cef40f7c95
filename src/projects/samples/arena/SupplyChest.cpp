/*
 * Offers a refill while the chest is full and the player lacks something. EachFrame keeps the
 * offer up to date, Use fills the gear, and StandEmpty holds isEmpty_ until refillTime is over.
 */
#include "projects/samples/arena/SupplyChest.h"

#include "combat/highlights/IInteractiveBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/Fighter.h"
#include "projects/samples/arena/Gear.h"
#include "projects/samples/arena/MatchArena.h"

namespace Morvik::Samples {

// Of the player, if he lacks a grenade or a turret.
Gear* SupplyChest::Wanting() {
  MatchArena* match = MatchArena::Current();
  Fighter* player = match ? match->Player() : nullptr;
  auto* gear = player ? player->object->Get<Gear>() : nullptr;
  return gear && !gear->IsFull() ? gear : nullptr;
}

void SupplyChest::Use(int32_t playerId) {
  Gear* gear = Wanting();
  // Checked again at the moment of use, as the offer is renewed only once a frame and the gear may
  // have filled up since.
  if (!gear || !interactive || !interactive->Interactable()) return;
  gear->Refill();
  ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {"arena_supplies"});
  Start(StandEmpty());
  InteractiveReactor::Use(playerId);
}

void SupplyChest::EachFrame() {
  const bool isOffered = !isEmpty_ && Wanting();
  // Sets the state only when it differs, not in each frame.
  if (interactive->Interactable() != isOffered) interactive->SetInteractable(isOffered);
}

Routine SupplyChest::StandEmpty() {
  isEmpty_ = true;
  co_await Seconds(refillTime);
  // Resets the animator before isEmpty_ falls, so the chest is no longer marked as used when the
  // offer can return.
  ExtensionMethods::SafeSetInt(animator, parameter, 0);
  isEmpty_ = false;
}

void SupplyChest::Describe(engine::Type& type) { type.Field("refillTime", &SupplyChest::refillTime); }
ENGINE_TYPE(SupplyChest)

}  // namespace Morvik::Samples
