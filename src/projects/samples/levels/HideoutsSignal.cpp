/*
 * Subscribes the spawners below its object and sends them one message a frame after its own start.
 */
#include "projects/samples/levels/HideoutsSignal.h"

#include "combat/scenery/HideoutSpawner.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::Samples {

void HideoutsSignal::WhenStarted() {
  for (HideoutSpawner* spawner : object->GetAllBelow<HideoutSpawner>()) AddSubscriber(spawner);
  Start(SendNextFrame());
}

Routine HideoutsSignal::SendNextFrame() {
  // A spawner may start later in this frame than the signal does, so the message waits for the
  // next one.
  co_await NextFrame();
  Event(Message::Spawn, {});
}

std::string HideoutsSignal::Description() { return object->name; }

void HideoutsSignal::SetDescription(const std::string& description) { object->name = description; }

ENGINE_TYPE(HideoutsSignal)

}  // namespace Morvik::Samples
