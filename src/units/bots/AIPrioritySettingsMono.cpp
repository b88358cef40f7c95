/*
 * Resolves the priorities through the settings at each call, without keeping the result, and
 * describes those settings as a field.
 */
#include "units/bots/AIPrioritySettingsMono.h"

#include "units/bots/ReferenceAIPriority.h"

namespace Morvik {

ReferenceAIPriority* AIPrioritySettingsMono::GetRef() { return settings.GetRef<ReferenceAIPriority>(); }

void AIPrioritySettingsMono::Describe(engine::Type& type) {
  type.Field("settings", &AIPrioritySettingsMono::settings);
}
ENGINE_TYPE(AIPrioritySettingsMono)

}  // namespace Morvik
