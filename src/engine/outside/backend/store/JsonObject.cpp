/*
 * Builds a JSON object by appending members to one string; each adder ends in Raw, which sets the
 * commas.
 */
#include "engine/outside/backend/store/JsonObject.h"

#include "engine/files/Json.h"

namespace engine::store {

JsonObject& JsonObject::Text(std::string_view key, std::string_view text) {
  std::string json;
  Json::AppendText(json, text);
  return Raw(key, json);
}

JsonObject& JsonObject::Texts(std::string_view key, const std::vector<std::string>& texts) {
  std::string elements;
  for (const std::string& text : texts) {
    if (!elements.empty()) elements += ',';
    Json::AppendText(elements, text);
  }
  return Raw(key, "[" + elements + "]");
}

// Neither checks the value nor looks for a key already written, so a repeated key appears twice.
JsonObject& JsonObject::Raw(std::string_view key, std::string_view json) {
  if (!members_.empty()) members_ += ',';
  Json::AppendText(members_, key);
  members_ += ':';
  members_ += json;
  return *this;
}

}  // namespace engine::store
