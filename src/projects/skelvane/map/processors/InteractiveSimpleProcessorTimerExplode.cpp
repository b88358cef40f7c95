/*
 * Offers a timed action to holders of dynamite and uses the dynamite when the time is up. Each
 * client completes its own copy, but only the one on which the actor is local triggers the use.
 */
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimerExplode.h"

#include "combat/interaction/IActor.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/abilities/AbilitiesController.h"
#include "projects/skelvane/abilities/AbilityIds.h"
#include "projects/skelvane/abilities/IAbilityInBattle.h"
#include "projects/skelvane/data/abilities/AbilityMode.h"
#include "projects/skelvane/map/MapUnits.h"

namespace Morvik {

bool InteractiveSimpleProcessorTimerExplode::GetAvailable(IActor* actor) {
  return MapUnits::Holds(MapUnits::UnitOf(actor), ItemId::dynamite);
}

// The actor is read first, because the base class forgets all actors. With nobody at work the
// completion still goes through, only without a use.
void InteractiveSimpleProcessorTimerExplode::TimerComplete(bool net) {
  IActor* actor = FirstActor();
  if (!actor) {
    ReportNoActor(net, "actor is NULL");
  } else if (actor->IsLocal()) {  // the use tells the other clients itself
    UseDynamite(actor);
  }
  InteractiveSimpleProcessorTimer::TimerComplete(net);
}

void InteractiveSimpleProcessorTimerExplode::UseDynamite(IActor* actor) {
  auto* abilities = As<AbilitiesController>(actor->Abilities());
  IAbilityInBattle* dynamite = abilities ? abilities->GetAbilityInBattle(ItemId::dynamite) : nullptr;
  // Without the ability nothing is used, yet the interaction completes all the same.
  if (!dynamite) return engine::Log::Error("abil is NULL", this);
  abilities->UseAbilityHost(dynamite->Ability(), AbilityMode::None);
}

ENGINE_TYPE(InteractiveSimpleProcessorTimerExplode)

}  // namespace Morvik
