/*
 * Stages a hang-glider take-off through the events of `processor`. A start hides the actor's
 * shadow and sprites, puts him at the glider and, for the own unit, starts the camera. A stop
 * undoes the hiding, and also ends the camera unless a completion has been noted before.
 */
#include "projects/skelvane/map/escapes/EscapeDeltaplanManager.h"

#include <utility>

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "engine/graphics/renderers/RoundShadow.h"
#include "engine/graphics/renderers/SpriteRenderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void EscapeDeltaplanManager::WhenStarted() {
  if (!processor) return;
  processor->onStart.Add(this, &EscapeDeltaplanManager::OnStart);
  processor->onStop.Add(this, &EscapeDeltaplanManager::OnStop);
  processor->onComplete.Add(this, &EscapeDeltaplanManager::OnComplete);
}

template <class T>
void EscapeDeltaplanManager::Hide(IActor* actor) {
  for (T* each : actor->Owner()->GameObject()->GetAllBelow<T>()) {
    // Renderers that are already off are left out of the list, or OnStop would switch on something
    // that was hidden before the attempt.
    if (!each->IsEnabled()) continue;
    each->SetEnabled(false);
    grounded_.emplace_back(each);
  }
}

void EscapeDeltaplanManager::OnStart(IActor* actor) {
  Hide<engine::RoundShadow>(actor);
  Hide<engine::SpriteRenderer>(actor);
  auto* glider = processor->object->Get<InteractiveSimpleBehaviour>();
  if (glider) MapUnits::PlaceAt(actor, glider->TransformInterest());
  if (actor->IsMine()) MapEvents::StartCamera(CameraAnimation::DeltaplanEscape);
}

void EscapeDeltaplanManager::OnStop(IActor* actor) {
  // Emptying the list in the same step means a second stop finds nothing to restore.
  for (engine::Renderer* each : std::exchange(grounded_, {})) {
    if (each) each->SetEnabled(true);
  }
  // For the camera to run on after a take-off, OnComplete has to come before OnStop.
  if (!completed && actor->IsMine()) MapEvents::StopCamera(CameraAnimation::DeltaplanEscape);
}

void EscapeDeltaplanManager::OnComplete(const std::vector<Ref<IActor>>& actors) {
  if (MapUnits::AnyIsMine(actors)) completed = true;
}

void EscapeDeltaplanManager::Describe(engine::Type& type) {
  type.Field("processor", &EscapeDeltaplanManager::processor);
}
ENGINE_TYPE(EscapeDeltaplanManager)

}  // namespace Morvik
