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

void SupplyChest::Use(int32_t playerId) {
  MatchArena* match = MatchArena::Current();
  Fighter* player = match ? match->Player() : nullptr;
  if (!player || !interactive || !interactive->Interactable()) return;
  auto* gear = player->object->Get<Gear>();
  if (gear->IsFull())
    return ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {"arena_supplies_full"});
  gear->Refill();
  ExtensionsBase::Reaction(StaticType::UI, Message::Annoncement, {"arena_supplies"});
  Start(StandEmpty());
  InteractiveReactor::Use(playerId);
}

void SupplyChest::EachFrame() {
  if (interactive->Interactable() == isEmpty_) interactive->SetInteractable(!isEmpty_);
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
