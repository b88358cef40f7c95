/*
 * Switches two lists of objects when an interaction processor reports that it is complete. Without
 * a processor, given or on its own object, nothing is switched.
 */
#include "combat/scenery/SimpleEnabler.h"

#include "combat/interaction/IActor.h"
#include "combat/interaction/InteractiveSimpleProcessor.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void SimpleEnabler::WhenStarted() {
  if (!processor) processor = object->Get<InteractiveSimpleProcessor>();
  // OnComplete is virtual, so a subclass that overrides it is called through this same
  // subscription.
  if (processor) processor->OnComplete().Add(this, &SimpleEnabler::OnComplete);
}

void SimpleEnabler::OnComplete(const std::vector<Ref<IActor>>&) {
  // Switching off comes first, so an object that is in both lists ends up switched on.
  for (engine::SceneObject* target : disable) ExtensionMethods::SafeSetGOstate(target, false);
  for (engine::SceneObject* target : enable) ExtensionMethods::SafeSetGOstate(target, true);
}

void SimpleEnabler::Describe(engine::Type& type) {
  type.Field("processor", &SimpleEnabler::processor);
  type.Field("enable", &SimpleEnabler::enable);
  type.Field("disable", &SimpleEnabler::disable);
}
ENGINE_TYPE(SimpleEnabler)

}  // namespace Morvik
