/*
 * Lists both callback events by name in the engine's type description, so that content can fill
 * them.
 */
#include "core/adapters/SimpleEventsMono.h"

#include "engine/objects/Type.h"

namespace Morvik {

void SimpleEventsMono::Describe(engine::Type& type) {
  type.Field("onStart", &SimpleEventsMono::onStart);
  type.Field("onDestroy", &SimpleEventsMono::onDestroy);
}

ENGINE_TYPE(SimpleEventsMono)

}  // namespace Morvik
