#include "projects/samples/arena/map/SupplyChest.h"

#include "combat/highlights/IInteractiveBehaviour.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/match/MatchArena.h"
#include "projects/samples/arena/player/Gear.h"

namespace Morvik::Samples {

namespace {

Gear* PlayersGear() {
  MatchArena* match = MatchArena::Current();
  Fighter* player = match ? match->Player() : nullptr;
  return player ? player->object->Get<Gear>() : nullptr;
}

}  // namespace

void SupplyChest::Use(int32_t playerId) {
  Gear* gear = PlayersGear();
  if (!gear || !interactive || !interactive->Interactable()) return;
  isExplained_ = true;
  gear->Refill();
  ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {"arena_supplies"});
  Start(StandEmpty());
  InteractiveReactor::Use(playerId);
}

void SupplyChest::EachFrame() {
  const Gear* gear = PlayersGear();
  const bool isOffered = !isEmpty_ && gear && !gear->IsFull();
  if (interactive->Interactable() != isOffered) interactive->SetInteractable(isOffered);
  if (!isEmpty_ && !isOffered && !isExplained_ && gear) Explain(gear->transform->Position());
}

// Whoever goes up to it out of curiosity, and can't use it yet, learns once what it is for.
void SupplyChest::Explain(const engine::Vector3& player) {
  constexpr float reach = 2;  // metres
  if (transform->Position().DistanceTo(player) > reach) return;
  isExplained_ = true;
  ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {"arena_supplies_full"});
}

Routine SupplyChest::StandEmpty() {
  isEmpty_ = true;
  co_await Seconds(refillTime);
  ExtensionMethods::SafeSetInt(animator, parameter, 0);
  isEmpty_ = false;
}

void SupplyChest::Describe(engine::Type& type) { type.Field("refillTime", &SupplyChest::refillTime); }
ENGINE_TYPE(SupplyChest)

}  // namespace Morvik::Samples
