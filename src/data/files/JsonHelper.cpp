/*
 * Turns JSON text into dictionaries and back, and walks or prints nested ones. Text that can't be
 * used is logged and answered with none, but GetByKeys throws on a value of the wrong kind.
 */
#include "data/files/JsonHelper.h"

#include "engine/files/Json.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

using engine::Json;
using engine::Log;
using engine::Text;

std::string JsonHelper::ToJSON(Dictionary* dictionary) { return dictionary ? Json::Write(dictionary) : ""; }

Dictionary* JsonHelper::FromJSON(std::string_view text) {
  const Value value = Deserealize(text);
  auto* dictionary = As<Dictionary>(value.Get<engine::Object>());
  // Deserealize also answers None after logging a syntax error, so testing for None keeps that to
  // one line in the log.
  if (!dictionary && !value.IsNone()) Log::Error("The JSON holds no object, but " + value.TypeName());
  return dictionary;
}

Value JsonHelper::Deserealize(std::string_view text) {
  Json::Result result = Json::Read(text);
  if (result) return result.value;
  Log::Error(Text::Format("This is no JSON, at {0}:{1}: {2}", result.line, result.column, result.error));
  return {};
}

Dictionary* JsonHelper::GetByKeys(Dictionary* dictionary, const std::vector<Value>& keys) {
  std::string path;
  for (const Value& key : keys) {
    path += key.ToText() + " -> ";
    const Value* value = dictionary ? dictionary->Find(key.ToText()) : nullptr;
    if (!value) {
      Log::Error(Text::Format("Key not found: '{0}'", path));
      // With keys a and b and no b inside a, the log names "a -> b -> " and the dictionary under a
      // is returned, so a result alone does not prove that the whole way was found.
      break;
    }
    dictionary = As<Dictionary>(value->Get<engine::Object>());
    if (!dictionary) throw engine::InvalidCast(path + "is no dictionary");
  }
  return dictionary;
}

std::string JsonHelper::GetString(Dictionary* dictionary) {
  std::string line;
  if (!dictionary) return line;
  for (const auto& [key, value] : *dictionary) {
    auto* inner = As<Dictionary>(value.Get<engine::Object>());
    // Nesting is written in place: {"a": {"b": 1}} becomes "a: b: 1; ; ".
    line += key + ": " + (inner ? GetString(inner) : value.IsNone() ? "NULL" : value.ToText()) + "; ";
  }
  return line;
}

}  // namespace Morvik
