/*
 * Expands a hint into complete command lines and names its fields for the engine's type
 * description.
 */
#include "core/console/Hint.h"

#include "engine/objects/Type.h"

namespace Morvik {

std::vector<std::string> Hint::list() const {
  std::vector<std::string> lines;
  // Without values there is no line at all, not even the bare command.
  for (const std::string& value : values) lines.push_back(engine::ToText(cheat) + " " + value);
  return lines;
}

void Hint::Describe(engine::Type& type) {
  type.Field("cheat", &Hint::cheat);
  type.Field("values", &Hint::values);
}

}  // namespace Morvik
