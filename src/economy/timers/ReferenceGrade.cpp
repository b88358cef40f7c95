/*
 * Builds the translated texts of an upgrade grade and adds its level to the stored keys of the
 * timed action that it extends.
 */
#include "economy/timers/ReferenceGrade.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"

namespace Morvik {

std::string ReferenceGrade::Name() { return engine::Text::Format(ExtensionMethods::Translate(name), level); }

std::string ReferenceGrade::Description() {
  const std::string text = ExtensionMethods::Translate(description);
  // Without settings the text goes out unformatted, since there is no front element to read.
  return settings->list.empty() ? text : engine::Text::Format(text, settings->list.front()->ToPercent());
}

void ReferenceGrade::Keys(RecordKeys& keys) {
  ReferenceTimeComplete::Keys(keys);
  keys("grade", level);
  // The icon follows from the id, so reading sets it anew: an id "x" gives
  // UI/Icons/PermanentBonuses/x.icon.
  if (keys.IsReading()) icon = "UI/Icons/PermanentBonuses/" + Id() + ".icon";
}

void ReferenceGrade::Describe(engine::Type& type) {
  type.Field("level", &ReferenceGrade::level);
  type.Stored("settings", &ReferenceGrade::settings);
  type.Stored("description", &ReferenceGrade::description);
}
ENGINE_TYPE(ReferenceGrade)
ENGINE_TYPE(ReferenceGrades)

}  // namespace Morvik
