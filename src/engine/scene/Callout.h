#pragma once

#include "engine/objects/Log.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// How the engine calls game code. Any earlier callback may have destroyed the one whose turn it is, and any
// may raise an error: here the first is skipped and the second logged, so that no caller has to think of it.
class Callout {
 public:
  template <class Function>
  static void To(Component* component, const Function& function) {
    if (MayBeCalled(component->life_)) Log::Guard(component, function);
  }
  // For the end of something whose beginning it has heard: also when it has been destroyed since, as long as
  // its destroy callback is still to come.
  template <class Function>
  static void EndTo(Component* component, const Function& function) {
    if (MayBeCalled(component->life_, true)) Log::Guard(component, function);
  }
  // The function gets each component that the object has now.
  template <class Function>
  static void ToAll(SceneObject* object, const Function& function) {
    // Components leave their list only when the frame ends.
    for (size_t i = 0, count = object->Components().size(); i < count; i++) {
      Component* component = object->Components()[i];
      To(component, [&] { function(component); });
    }
  }
};

}  // namespace engine
