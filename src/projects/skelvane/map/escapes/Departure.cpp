/*
 * Fills the remaining time into a text, rounded up to whole seconds, so 4.2 shows as 5.
 */
#include "projects/skelvane/map/escapes/Departure.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Text.h"

namespace Morvik {

std::string Departure::Fill(const std::string& text) {
  return engine::Text::Format(text, ExtensionMethods::ToTime(std::ceil(Wait())));
}

}  // namespace Morvik
