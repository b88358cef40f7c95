/*
 * Holds the shared part of the processors: wiring at the start, the availability switch and the
 * registration of fields. Steps of work flow through onDeltaCallback to the stat changer, and
 * completions through onComplete to the resource changer. Both links are made in WhenStarted(), so
 * events raised before it don't reach these counters.
 */
#include "combat/interaction/InteractiveSimpleProcessor.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "combat/interaction/IManagedActionObject.h"
#include "data/statistics/StatValueChanger.h"
#include "economy/resources/ResourceChanger.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void InteractiveSimpleProcessor::WhenStarted() {
  behaviour = object->Get<IInteractive>();
  if (!statChanger) statChanger = object->GetBelow<StatValueChanger>();
  if (statChanger) onDeltaCallback.Add(statChanger.Get(), &StatValueChanger::Increment);
  if (!resourceChanger) resourceChanger = object->Get<ResourceChanger>();
  if (ResourceChanger* changer = resourceChanger) {
    // The handler keeps the changer found now; assigning resourceChanger later doesn't redirect
    // it.
    onComplete.Add(changer, [changer](const std::vector<Ref<IActor>>& actors) {
      for (IActor* actor : actors) {
        // The list can hold a null, as when a processor completes without a known actor.
        if (actor) changer->Increment(actor);
      }
    });
  }
}

// Listeners hear of changes only, and read the new value. Since `available` starts true, Reset()
// on a fresh processor raises nothing.
void InteractiveSimpleProcessor::SetAvailable(bool value) {
  if (available == value) return;
  available = value;
  onSetAvailability();
}

// Goes through the actor, so that the actor ends its own use.
void InteractiveSimpleProcessor::ForceStopInteraction(IActor* actor) {
  if (actor) actor->StopUseCurrentObject();
}

void InteractiveSimpleProcessor::Describe(engine::Type& type) {
  using Self = InteractiveSimpleProcessor;
  type.Field("onCompleteSender", &Self::onCompleteSender);
  type.Field("onComplete", &Self::onComplete);
  type.Field("onFail", &Self::onFail);
  type.Field("onStart", &Self::onStart);
  type.Field("onStop", &Self::onStop);
  type.Field("onCompleteStop", &Self::onCompleteStop);
  type.Field("onSetAvailability", &Self::onSetAvailability);
  type.Field("onTimerCallback", &Self::onTimerCallback);
  type.Field("onDeltaCallback", &Self::onDeltaCallback);
  type.Field("available", &Self::available);
  type.Field("isPrivate", &Self::isPrivate);
  type.Field("statChanger", &Self::statChanger);
  type.Field("resourceChanger", &Self::resourceChanger);
  type.Method("SetAvailable", &Self::SetAvailable);
  type.Method("Reset", &Self::Reset);
}
ENGINE_TYPE(InteractiveSimpleProcessor)

}  // namespace Morvik
