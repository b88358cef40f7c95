/*
 * Builds the translated texts for scores and their multipliers from numbers and text keys.
 */
#include "projects/traffic/launch/run/ScoreText.h"

#include <cstdint>

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {

std::string ScoreText(float score, const std::string& metric) {
  const auto whole = static_cast<int64_t>(engine::Maths::Round(score));
  auto* localization = ExtensionMethods::Localization();
  std::string unit;
  // The rounded number decides, so 0.8 also reads as a single one. Without a text for "_one" the
  // general unit below is used.
  if (whole == 1 && localization && localization->TryLocalize(metric + "_one", unit)) return "1" + unit;
  return std::to_string(whole) + ExtensionMethods::Translate(metric);
}

std::string FactorText(float factor) { return "x" + DecimalMark::In(engine::ToText(factor)); }

std::string ScoreCaption(const std::string& caption, float multiplier) {
  const std::string text = ExtensionMethods::Translate(caption);
  // A multiplier of 1 or less leaves the caption as it is.
  return multiplier > 1 ? text + " " + FactorText(multiplier) : text;
}

}  // namespace Morvik
