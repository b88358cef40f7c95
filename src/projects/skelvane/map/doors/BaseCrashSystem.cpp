/*
 * Makes repairing and wrecking work on one value. The repair's progress is forced onto the hit
 * points, and each change of these comes back through OnProgress, which decides whether there is
 * anything to wreck. Death withdraws the wrecking until the repair makes progress again, while a
 * complete repair ends it for good.
 */
#include "projects/skelvane/map/doors/BaseCrashSystem.h"

#include "combat/health/IDamageProcessor.h"
#include "combat/interaction/IActor.h"
#include "combat/interaction/IInteractive.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void BaseCrashSystem::WhenStarted() {
  InteractiveSimpleProcessor::WhenStarted();
  damageBehaviour = behaviour;
  // Without a parent this falls back to the own object, which the test below rejects. That return
  // comes before any subscription, so the handlers can count on the hit points.
  engine::SceneObject* thing = transform->Parent() ? transform->Parent()->object : object;
  hpSystem = thing->GetBelow<IDamageProcessor>(true);
  timerProcessor = thing->Get<IInteractiveProcessor>();
  timerBehaviour = thing->Get<IInteractive>();
  if (thing == object || !hpSystem || !timerProcessor || !timerBehaviour) {
    return engine::Log::Error("'" + object->name + "' needs hit points and a repair on the object above",
                              this);
  }
  hpSystem->OnDeathCallback().Add(this, &BaseCrashSystem::OnDeath);
  hpSystem->OnChangeHPPercentCallback().Add(this, &BaseCrashSystem::OnProgress);
  timerProcessor->OnTimerCallback().Add(this, &BaseCrashSystem::OnRepairProgress);
  timerBehaviour->OnComplete().Add(this, &BaseCrashSystem::Block);
  timerProcessor->SetAvailable(false);  // until its quest begins
}

// Without an actor the question is whether anybody is wrecking.
bool BaseCrashSystem::IsBeingUsed(IActor* actor) { return wrecker_ && (!actor || wrecker_ == actor); }

bool BaseCrashSystem::StartInteract(IActor* actor, Clamper* multiplier) {
  wrecker_ = actor;
  // Exposed before the base class starts, so that the hit points are there for the first blow.
  ExposeHitPoints(true);
  return InteractiveSimpleProcessor::StartInteract(actor, multiplier);
}

void BaseCrashSystem::StopInteract(IActor* actor) {
  InteractiveSimpleProcessor::StopInteract(actor);
  wrecker_ = nullptr;
  ExposeHitPoints(false);
}

void BaseCrashSystem::ExposeHitPoints(bool exposed) {
  if (hpSystem) hpSystem->Transform()->object->SetActive(exposed);
}

void BaseCrashSystem::OnProgress(float percent) {
  OnUpdate()(percent);
  // At zero there is nothing left to wreck. The flag keeps later changes from reopening what Block
  // has closed.
  SetAvailable(percent > 0 && !blocked);
}

void BaseCrashSystem::OnRepairProgress(float percent) {
  OnProgress(percent);
  // This may report the same percentage to OnProgress once more, so that method has to bear
  // repeated values.
  hpSystem->ForceHP(percent);
}

void BaseCrashSystem::OnDeath() {
  OnUpdate()(0);
  // The credit must come before Withdraw, which stops the interaction, and StopInteract forgets
  // the wrecker.
  if (wrecker_) onDeltaCallback(wrecker_->PlayerId(), 1);
  Withdraw();
}

void BaseCrashSystem::Block() {
  blocked = true;
  Withdraw();
}

void BaseCrashSystem::Withdraw() {
  SetAvailable(false);
  if (damageBehaviour) damageBehaviour->SetVisible(false);
  ForceStopInteraction(wrecker_);
}

// It starts before the thing's quest object, which may make the repair available at once.
void BaseCrashSystem::Describe(engine::Type& type) { type.SetOrder(-1); }
ENGINE_TYPE(BaseCrashSystem)

}  // namespace Morvik
