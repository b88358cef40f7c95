#include "projects/skelvane/map/escapes/EscapeDeltaplanManager.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/camera/CameraAnimation.h"
#include "projects/skelvane/map/MapEvents.h"
#include "projects/skelvane/map/MapUnits.h"

namespace Morvik {

void EscapeDeltaplanManager::WhenStarted() {
  if (!processor) return;
  processor->onStart.Add(this, &EscapeDeltaplanManager::OnStart);
  processor->onStop.Add(this, &EscapeDeltaplanManager::OnStop);
  processor->onComplete.Add(this, &EscapeDeltaplanManager::OnComplete);
}

void EscapeDeltaplanManager::OnStart(IActor* actor) {
  auto* glider = processor->object->Get<InteractiveSimpleBehaviour>();
  if (glider) MapUnits::PlaceAt(actor, glider->TransformInterest());
  if (actor->IsMine()) MapEvents::StartCamera(CameraAnimation::DeltaplanEscape);
}

void EscapeDeltaplanManager::OnStop(IActor* actor) {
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
