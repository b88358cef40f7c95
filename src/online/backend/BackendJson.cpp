/*
 * Looks up values in parsed JSON by key and returns them in the kind asked for. Each lookup by key
 * goes through ValueIn, which treats no dictionary, a missing key and null as one silent case; a
 * value of another kind is logged. Calls can so be nested without checks in between.
 */
#include "online/backend/BackendJson.h"

#include "core/debug/DebugTools.h"
#include "engine/files/Json.h"
#include "engine/objects/Text.h"

namespace Morvik {

namespace {

// Null counts as missing.
const Value* ValueIn(Dictionary* dictionary, std::string_view key) {
  const Value* value = dictionary ? dictionary->Find(key) : nullptr;
  return value && !value->IsNone() ? value : nullptr;
}

void ReportWrongKind(std::string_view key, std::string_view kind) {
  constexpr size_t longestKey = 64;
  DebugTools::Warning(DebugSubject::DEV1, "\"{0}\" is skipped: it should be {1}",
                      engine::Text::Left(key, longestKey), kind);
}

template <class T>
T* PartIn(Dictionary* dictionary, std::string_view key, std::string_view kind) {
  const Value* value = ValueIn(dictionary, key);
  T* part = value ? As<T>(value->Get<engine::Object>()) : nullptr;
  // Missing and null values have been sorted out before, so no part here means a value of another
  // kind.
  if (value && !part) ReportWrongKind(key, kind);
  return part;
}

}  // namespace

Dictionary* BackendJson::ObjectIn(std::string_view text) {
  // A root that isn't an object, such as a list, gives null, and no line is logged here.
  return As<Dictionary>(engine::Json::Read(text).value.Get<engine::Object>());
}

Dictionary* BackendJson::Inner(Dictionary* dictionary, std::string_view key) {
  return PartIn<Dictionary>(dictionary, key, "an object");
}

engine::List* BackendJson::List(Dictionary* dictionary, std::string_view key) {
  return PartIn<engine::List>(dictionary, key, "a list");
}

std::string BackendJson::Text(Dictionary* dictionary, std::string_view key) {
  const Value* value = ValueIn(dictionary, key);
  if (value && !value->Counts<std::string>()) ReportWrongKind(key, "a text");
  return value ? value->Get<std::string>() : "";
}

std::vector<std::string> BackendJson::Texts(Dictionary* dictionary, std::string_view key) {
  engine::List* list = List(dictionary, key);
  if (!list) return {};
  std::vector<std::string> texts;
  for (const Value& element : list->values) {
    if (std::string text = element.Get<std::string>(); !text.empty()) texts.push_back(std::move(text));
  }
  // One line stands for the whole list: of "a", 5 and an empty text only "a" is returned, and 1 <
  // 3 leads to a single report.
  if (texts.size() < list->values.size()) ReportWrongKind(std::string(key) + "[]", "a text");
  return texts;
}

std::optional<double> BackendJson::Number(Dictionary* dictionary, std::string_view key) {
  const Value* value = ValueIn(dictionary, key);
  if (!value) return std::nullopt;
  // Both 12 and "12" give 12, while a text such as "abc" gives none and is logged.
  const std::optional<double> number =
      value->Counts<std::string>() ? engine::Text::ParseDouble(value->Get<std::string>()) : value->Number();
  if (!number) ReportWrongKind(key, "a number");
  return number;
}

}  // namespace Morvik
