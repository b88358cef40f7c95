/*
 * Stores the settings that weigh interest points and finds one by the type of a point, with a
 * fallback for unknown types.
 */
#include "units/bots/ReferenceAIPrioritySetting.h"

#include "data/references/RecordKeys.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceAIPrioritySetting::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  // The two bounds are stored as plain keys of their own, next to those of the base, so weight
  // must not be null here.
  keys("minWeight", weight->min);
  keys("maxWeight", weight->max);
}

void ReferenceAIPrioritySetting::Describe(engine::Type& type) {
  type.Field("weight", &ReferenceAIPrioritySetting::weight);
  type.Stored("checkOnAdd", &ReferenceAIPrioritySetting::checkOnAdd);
  type.Stored("deleteOnExit", &ReferenceAIPrioritySetting::deleteOnExit);
  type.Stored("interactDistance", &ReferenceAIPrioritySetting::interactDistance);
}
ENGINE_TYPE(ReferenceAIPrioritySetting)

ReferenceAIPrioritySetting* ReferenceAIPrioritySettings::GetSetting(std::string_view id) {
  auto* setting = GetRef<ReferenceAIPrioritySetting>(id);
  // Still null if there is no "default", which ReferenceAIPriority::Check reports as a fault.
  return setting ? setting : GetRef<ReferenceAIPrioritySetting>("default");
}
ENGINE_TYPE(ReferenceAIPrioritySettings)

}  // namespace Morvik
