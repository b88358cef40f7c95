/*
 * Links an object's activity to its processor's completion. The link is made once at the start;
 * without a processor on the same object nothing happens.
 */
#include "combat/interaction/ProcessorSimpleDisappear.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void ProcessorSimpleDisappear::WhenStarted() {
  if (auto* processor = object->Get<InteractiveSimpleProcessor>()) {
    processor->onComplete.Add(this, [this](const std::vector<Ref<IActor>>&) { object->SetActive(false); });
  }
}

ENGINE_TYPE(ProcessorSimpleDisappear)

}  // namespace Morvik
