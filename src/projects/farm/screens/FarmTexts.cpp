#include "projects/farm/screens/FarmTexts.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

std::string FarmTexts::Level(int64_t level) {
  std::string title;
  if (ExtensionMethods::Localization()->TryLocalize("level_" + std::to_string(level), title)) return title;
  return engine::Text::Format(ExtensionMethods::Translate("stuff_level"), level);
}

std::string FarmTexts::Duration(double seconds, int32_t parts) {
  return engine::Text::Trim(
      ExtensionMethods::GetTimeString(seconds, {.periodsCount = parts, .spaceAfterNumber = true}));
}

}  // namespace Morvik
