#include "online/backend/BackendJson.h"

#include "engine/files/Json.h"
#include "engine/objects/Text.h"

namespace Morvik {

Dictionary* BackendJson::ObjectIn(std::string_view text) {
  return As<Dictionary>(engine::Json::Read(text).value.Get<engine::Object>());
}

Dictionary* BackendJson::Inner(Dictionary* dictionary, std::string_view key) {
  return dictionary ? As<Dictionary>(dictionary->Get<engine::Object>(key)) : nullptr;
}

engine::List* BackendJson::List(Dictionary* dictionary, std::string_view key) {
  return dictionary ? As<engine::List>(dictionary->Get<engine::Object>(key)) : nullptr;
}

std::string BackendJson::Text(Dictionary* dictionary, std::string_view key) {
  return dictionary ? dictionary->Get<std::string>(key) : "";
}

std::vector<std::string> BackendJson::Texts(Dictionary* dictionary, std::string_view key) {
  engine::List* list = List(dictionary, key);
  if (!list) return {};
  std::vector<std::string> texts;
  for (const Value& element : list->values) {
    if (std::string text = element.Get<std::string>(); !text.empty()) texts.push_back(std::move(text));
  }
  return texts;
}

std::optional<double> BackendJson::Number(Dictionary* dictionary, std::string_view key) {
  const Value* value = dictionary ? dictionary->Find(key) : nullptr;
  if (!value) return std::nullopt;
  return value->Counts<std::string>() ? engine::Text::ParseDouble(value->Get<std::string>())
                                      : value->Number();
}

}  // namespace Morvik
