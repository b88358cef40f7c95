/*
 * Remembers who is helping a survivor by listening to the interaction behaviour of the same
 * object. The start event stores the helper and the stop event clears him, so the answer changes
 * only with those events. If no behaviour is found at the start, nothing is subscribed and nobody
 * counts as helping.
 */
#include "projects/skelvane/map/processors/InteractiveAlly.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

// The search repeats on each call until it finds one, and then the link is reused.
InteractiveSimpleProcessor* InteractiveAlly::InteractiveProcessor() {
  if (!interactiveProcessor) interactiveProcessor = object->GetBelow<InteractiveSimpleProcessor>(true);
  return interactiveProcessor;
}

InteractiveSimpleBehaviour* InteractiveAlly::InteractiveBehaviour() {
  if (!interactiveBehaviour) interactiveBehaviour = object->GetBelow<InteractiveSimpleBehaviour>(true);
  return interactiveBehaviour;
}

IActor* InteractiveAlly::CurrentActor() const { return currentActor; }

void InteractiveAlly::WhenStarted() {
  InteractiveSimpleBehaviour* interactive = InteractiveBehaviour();
  if (!interactive) return;
  interactive->onStartInteract.Add(this, [this](IActor* helper) { currentActor = helper; });
  interactive->onStopInteract.Add(this, [this](IActor*) { currentActor = nullptr; });
}

void InteractiveAlly::Describe(engine::Type& type) {
  type.Field("onStartInteract", &InteractiveAlly::onStartInteract);
}
ENGINE_TYPE(InteractiveAlly)

}  // namespace Morvik
