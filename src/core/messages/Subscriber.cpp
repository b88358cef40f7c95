/*
 * Builds the log name from the runtime class and, for a component, the name of its scene object.
 */
#include "core/messages/Subscriber.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

std::string Subscriber::Description() {
  const std::string kind = "[" + std::string(AsObject()->ObjectType().ShortName()) + "]";
  // Anything but a component is described by its class alone, and setting its description does
  // nothing.
  auto* component = As<engine::Component>(AsObject());
  return component ? kind + " " + component->object->name : kind;
}

void Subscriber::SetDescription(const std::string& description) {
  if (auto* component = As<engine::Component>(AsObject())) component->object->name = description;
}

}  // namespace Morvik
