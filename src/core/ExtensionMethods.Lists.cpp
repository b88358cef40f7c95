/*
 * Joins parameter lists and turns parameters and engine objects into text; the helpers keep no
 * state between calls.
 */
#include "core/ExtensionMethods.h"
#include "engine/Text.h"

namespace Morvik {

Params ExtensionMethods::Append(const Params& array, bool at0, const Params& add) {
  // Starts from a copy of the list that comes first: {1, 2} with {3} gives {3, 1, 2} when at0 is
  // true.
  Params both = at0 ? add : array;
  both.Append(at0 ? array : add);
  return both;
}

std::string ExtensionMethods::ToStringDebug(const Params& parameters) {
  std::string text = "\n";
  for (size_t i = 0; i < parameters.size(); i++) {
    const Value& value = parameters[i];
    // Empty values still count, so the printed indices can jump from [0] to [2].
    if (!value.IsNone())
      text += engine::Text::Format("[{0}]{1} ({2})\n", i, value.ToText(), value.TypeName());
  }
  return text;
}

std::string ExtensionMethods::GetName(engine::Object* object) {
  if (!Link<engine::Object>(object)) return "NULL";
  auto* component = As<engine::Component>(object);
  return component ? component->object->name : object->ToString();
}

}  // namespace Morvik
