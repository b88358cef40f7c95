#include "projects/skelvane/alerts/SimpleExplosion.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "projects/skelvane/map/processors/InteractiveSimpleProcessorTimer.h"

namespace Morvik {

void SimpleExplosion::WhenStarted() {
  SimpleAlert::WhenStarted();
  processor = object->Get<IInteractiveProcessor>();
  if (!processor) return;
  processor->OnMiniGameInteractCallback().Add(this, &SimpleExplosion::OnMiniGameInteractCallback);
  // Only the master can raise an alert, and of another client's fumble he learns nothing but the lost time.
  if (auto* timer = As<InteractiveSimpleProcessorTimer>(processor.Get()))
    timer->OnSetBack().Add(this, [this] { Alert(0, 0); });
}

void SimpleExplosion::OnMiniGameInteractCallback(IActor*, bool success) {
  if (!success) Alert(0, 0);
}

bool SimpleExplosion::Check() {
  return processor && !processor->Completed() && processor->Available() && processor->IsBeingUsed(nullptr) &&
         SimpleAlert::Check();
}

ENGINE_TYPE(SimpleExplosion)

}  // namespace Morvik
