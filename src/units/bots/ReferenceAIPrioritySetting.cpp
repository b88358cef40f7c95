#include "units/bots/ReferenceAIPrioritySetting.h"

#include "data/references/RecordKeys.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceAIPrioritySetting::Keys(RecordKeys& keys) {
  ReferenceBase::Keys(keys);
  keys("minWeight", weight->min);
  keys("maxWeight", weight->max);
  keys("checkOnAdd", checkOnAdd);
  keys("deleteOnExit", deleteOnExit);
  keys("interactDistance", interactDistance);
}

void ReferenceAIPrioritySetting::Describe(engine::Type& type) {
  type.Field("weight", &ReferenceAIPrioritySetting::weight);
  type.Field("checkOnAdd", &ReferenceAIPrioritySetting::checkOnAdd);
  type.Field("deleteOnExit", &ReferenceAIPrioritySetting::deleteOnExit);
  type.Field("interactDistance", &ReferenceAIPrioritySetting::interactDistance);
}
ENGINE_TYPE(ReferenceAIPrioritySetting)

ReferenceAIPrioritySetting* ReferenceAIPrioritySettings::GetSetting(std::string_view id) {
  auto* setting = GetRef<ReferenceAIPrioritySetting>(id);
  return setting ? setting : GetRef<ReferenceAIPrioritySetting>("default");
}
ENGINE_TYPE(ReferenceAIPrioritySettings)

}  // namespace Morvik
