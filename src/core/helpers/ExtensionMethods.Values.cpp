/*
 * Joins and prints parameter lists, copies and names engine objects, and reads and writes saved
 * values. `CopyOf` does the untyped work behind the `DeepCopy` template, which casts the result
 * back.
 */
#include "core/helpers/ExtensionMethods.h"

#include "data/saves/Saves.h"
#include "engine/content/Fields.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

Params ExtensionMethods::Append(const Params& array, bool at0, const Params& add) {
  // The first part is copied and the second appended to the copy, so neither input changes.
  Params both = at0 ? add : array;
  both.Append(at0 ? array : add);
  return both;
}

engine::Object* ExtensionMethods::CopyOf(engine::Object* other) {
  if (!other) {
    engine::Log::Error("Error of Deep Copy! The object is null.");
    return nullptr;
  }
  // A type that can't be made is turned down before any copying starts. The caller gets null, as
  // for a null input, and must check for it.
  if (!other->ObjectType().CanMake()) {
    engine::Log::Error("Error of Deep Copy! The type must be serializable.", other);
    return nullptr;
  }
  return engine::Fields::DeepCopy(other);
}

std::string ExtensionMethods::ToStringDebug(const Params& parameters) {
  std::string text = "\n";
  for (size_t i = 0; i < parameters.size(); i++) {
    const Value& value = parameters[i];
    // Empty values are skipped but still counted, so the numbers show true places: with the middle
    // one of three empty, [0] and [2] remain.
    if (!value.IsNone())
      text += engine::Text::Format("[{0}]{1} ({2})\n", i, value.ToText(), value.TypeName());
  }
  return text;
}

std::string ExtensionMethods::GetName(engine::Object* object) {
  // The link is tested before the object is used, because a destroyed object may still have a
  // non-null pointer.
  if (!Link<engine::Object>(object)) return "NULL";
  auto* component = As<engine::Component>(object);
  return component ? component->object->name : object->ToString();
}

int32_t ExtensionMethods::Get(SaveKey key, int32_t missing) { return Saves::Get(key, missing); }
float ExtensionMethods::Get(SaveKey key, float missing) { return Saves::Get(key, missing); }
std::string ExtensionMethods::Get(SaveKey key, const std::string& missing) {
  return Saves::Get(key, missing);
}
void ExtensionMethods::Set(SaveKey key, const Value& value) { Saves::Set(key, value); }

}  // namespace Morvik
