/*
 * Turns its object a little each frame and disables itself on the PickedUp message.
 */
#include "combat/scenery/ObjectRotation.h"

#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

// Scaled by the frame time, so the speed doesn't depend on the frame rate: 90 degrees a second
// over 0.02 seconds makes 1.8 degrees.
void ObjectRotation::EachFrame() { transform->Turn(euler * engine::Client::Current().clock.Delta()); }

std::string ObjectRotation::Description() { return "[ObjectRotation] " + object->name; }

void ObjectRotation::Reaction(Message message, const Params&) {
  if (message == Message::PickedUp) SetEnabled(false);
}

void ObjectRotation::Describe(engine::Type& type) { type.Field("euler", &ObjectRotation::euler); }
ENGINE_TYPE(ObjectRotation)

}  // namespace Morvik
