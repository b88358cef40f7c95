/*
 * Heals whoever is at work when the countdown ends, and shows the object as closed, open or empty
 * to match. Starting opens it, leaving early closes it again, and a completion switches it off and
 * leaves only the empty look.
 */
#include "projects/skelvane/map/processors/SimpleHealSystem.h"

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/MapUnits.h"

namespace Morvik {

void SimpleHealSystem::WhenStarted() {
  InteractiveSimpleProcessorTimer::WhenStarted();
  timerBehaviour = behaviour;
  onStart.Add(this, &SimpleHealSystem::Open);
  onStop.Add(this, &SimpleHealSystem::Close);
}

bool SimpleHealSystem::GetAvailable(IActor* actor) {
  // One patient at a time: while anybody uses it, it is offered to no one.
  return !IsBeingUsed(nullptr) && MapUnits::IsHurt(actor);
}

void SimpleHealSystem::Open(IActor*) {
  ExtensionMethods::SafeSetGOstate(closedGO, false);
  ExtensionMethods::SafeSetGOstate(openedGO, true);
  ExtensionMethods::SafeSetGOstate(contents, true);
}

void SimpleHealSystem::Close(IActor*) {
  // Once the time is up, the closed look must not come back over the empty one.
  if (Completed()) return;
  ExtensionMethods::SafeSetGOstate(openedGO, false);
  ExtensionMethods::SafeSetGOstate(closedGO, true);
}

void SimpleHealSystem::TimerComplete(bool net) {
  // The loop runs over a copy, so it holds even if healing changes the list of actors.
  for (IActor* actor : std::vector(actors)) {
    if (IDamageProcessor* patient = MapUnits::HitPointsOf(actor)) {
      patient->ForceHP(1);
      patient->SendHP();
    }
  }
  SetAvailable(false);
  for (engine::SceneObject* look : {contents, openedGO, closedGO})
    ExtensionMethods::SafeSetGOstate(look, false);
  ExtensionMethods::SafeSetGOstate(emptyGO, true);
  // The base class comes last, because it clears the actors who are healed above.
  InteractiveSimpleProcessorTimer::TimerComplete(net);
}

void SimpleHealSystem::Describe(engine::Type& type) {
  type.Field("openedGO", &SimpleHealSystem::openedGO);
  type.Field("closedGO", &SimpleHealSystem::closedGO);
  type.Field("emptyGO", &SimpleHealSystem::emptyGO);
  type.Field("contents", &SimpleHealSystem::contents);
}
ENGINE_TYPE(SimpleHealSystem)

}  // namespace Morvik
