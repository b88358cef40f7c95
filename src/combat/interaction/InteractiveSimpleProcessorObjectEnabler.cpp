/*
 * Keeps a group of scene objects active during use and turns their reports into processor events.
 * StartInteract() stores the actor that SetCompleted() later credits, since the reporting objects
 * pass none.
 */
#include "combat/interaction/InteractiveSimpleProcessorObjectEnabler.h"

#include "combat/interaction/IActor.h"
#include "core/values/Clamper.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void InteractiveSimpleProcessorObjectEnabler::SwitchObjects(bool on) {
  for (engine::Transform* each : objectsToEnable) {
    // Empty entries in the list are skipped.
    if (each) each->object->SetActive(on);
  }
}

bool InteractiveSimpleProcessorObjectEnabler::StartInteract(IActor* actor, Clamper*) {
  lastActor_ = actor;
  SwitchObjects(true);
  enabledObjects_ = true;
  return Available();
}

void InteractiveSimpleProcessorObjectEnabler::StopInteract(IActor*) {
  // Cleared first, so anything that reacts to the switching off already finds IsBeingUsed() false.
  enabledObjects_ = false;
  SwitchObjects(false);
}

void InteractiveSimpleProcessorObjectEnabler::ForceLastActor(IActor* actor) { lastActor_ = actor; }

void InteractiveSimpleProcessorObjectEnabler::OnChangePercent(Clamper* value) {
  OnUpdate()(value->Percent());
}

void InteractiveSimpleProcessorObjectEnabler::SetCompleted() {
  // Set before SetAvailable(), whose listeners then already see the work as completed.
  SetCompleted(true);
  SetAvailable(false);
  // The list always has one entry, which is null if the actor is unknown; handlers must check it.
  onComplete(std::vector<Ref<IActor>>{lastActor_.Get()});
  SwitchObjects(false);
  if (!lastActor_) return engine::Log::Error("SetCompleted lastActor is NULL", this);
  onDeltaCallback(lastActor_->PlayerId(), 1);
}

void InteractiveSimpleProcessorObjectEnabler::Describe(engine::Type& type) {
  using Self = InteractiveSimpleProcessorObjectEnabler;
  type.Field("objectsToEnable", &Self::objectsToEnable);
  type.Method("OnChangePercent", &Self::OnChangePercent);
  type.Method("SetCompleted", static_cast<void (Self::*)()>(&Self::SetCompleted));
}
ENGINE_TYPE(InteractiveSimpleProcessorObjectEnabler)

}  // namespace Morvik
