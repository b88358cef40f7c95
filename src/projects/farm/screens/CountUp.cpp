/*
 * Formats a number for a label and remembers its text, so that a rise too small to be read counts
 * as no change.
 */
#include "projects/farm/screens/CountUp.h"

#include <utility>

#include "core/helpers/ExtensionMethods.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

bool CountUp::Set(engine::TextGraphic* label, double value, const char* suffix) {
  value_ = value;
  const std::string text = ExtensionMethods::ToFormatNumberFarm(value, 3) + suffix;
  label->SetText(text);
  return std::exchange(text_, text) != text;
}

}  // namespace Morvik
