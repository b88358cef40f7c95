/*
 * Lists the fields of an event and of the collection for the engine's type description; a new
 * member stays unknown to it until it has a line here.
 */
#include "world/events/ReferenceGameEvent.h"

namespace Morvik {

void ReferenceGameEvent::Describe(engine::Type& type) {
  type.Stored("weight", &ReferenceGameEvent::weight);
  type.Stored("iconCaptionKey", &ReferenceGameEvent::iconCaptionKey);
  type.Stored("descriptionKey", &ReferenceGameEvent::descriptionKey);
  type.Stored("settings", &ReferenceGameEvent::settings);
}
ENGINE_TYPE(ReferenceGameEvent)

void ReferenceGameEvents::Describe(engine::Type& type) { type.Field("delay", &ReferenceGameEvents::delay); }
ENGINE_TYPE(ReferenceGameEvents)

}  // namespace Morvik
