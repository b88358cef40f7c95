#include "world/events/ReferenceGameEvent.h"

namespace Morvik {

void ReferenceGameEvent::Keys(RecordKeys& keys) {
  ReferenceSelectableObject::Keys(keys);
  keys("weight", weight);
  keys("iconCaptionKey", iconCaptionKey);
  keys("descriptionKey", descriptionKey);
  keys("settings", settings);
}

void ReferenceGameEvent::Describe(engine::Type& type) {
  type.Field("weight", &ReferenceGameEvent::weight);
  type.Field("iconCaptionKey", &ReferenceGameEvent::iconCaptionKey);
  type.Field("descriptionKey", &ReferenceGameEvent::descriptionKey);
  type.Field("settings", &ReferenceGameEvent::settings);
}
ENGINE_TYPE(ReferenceGameEvent)

void ReferenceGameEvents::Describe(engine::Type& type) { type.Field("delay", &ReferenceGameEvents::delay); }
ENGINE_TYPE(ReferenceGameEvents)

}  // namespace Morvik
