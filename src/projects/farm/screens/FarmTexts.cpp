/*
 * Builds the farm's shared texts for levels and durations from translations and the common time
 * format.
 */
#include "projects/farm/screens/FarmTexts.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

std::string FarmTexts::Level(int64_t level) {
  std::string title;
  // A title stored under "level_7" wins. Only without one is the number put into the general text.
  if (ExtensionMethods::Localization()->TryLocalize("level_" + std::to_string(level), title)) return title;
  return engine::Text::Format(ExtensionMethods::Translate("stuff_level"), level);
}

std::string FarmTexts::Duration(double seconds, int32_t parts) {
  return engine::Text::Trim(ExtensionMethods::GetTimeString(
      seconds, {.periodsCount = parts, .alwaysTwoDigits = false, .spaceAfterNumber = true}));
}

std::string FarmTexts::UpTo(int64_t minutes) {
  const bool isWholeHours = minutes % 60 == 0;
  // 120 minutes become 2 hours, while 90 stay 90 minutes, since only whole hours are converted.
  const auto count = static_cast<int32_t>(isWholeHours ? minutes / 60 : minutes);
  return ExtensionMethods::GetLocatizedInclination(count, isWholeHours ? "upToHours" : "upToMinutes", true);
}

}  // namespace Morvik
