/*
 * Stores the texts of a key by value and searches them by language or by content. Init copies the
 * texts into a map by language, so it has to run again after the values change.
 */
#include "ui/texts/ViewTexts.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace RUDevuz {

TranslatedValue::TranslatedValue(Morvik::DeviceLanguage language)
    : language(language), value("TODO: " + engine::ToText(language)) {}

void TranslatedValue::Describe(engine::Type& type) {
  type.Field("language", &TranslatedValue::language);
  type.Field("value", &TranslatedValue::value);
}

// The range constructor of the vector builds one placeholder from each language, in the given
// order.
LocalizedItem::LocalizedItem(std::string key, const std::vector<Morvik::DeviceLanguage>& languages)
    : key(std::move(key)), values(languages.begin(), languages.end()) {}

void LocalizedItem::Init() {
  Translated.clear();
  for (const TranslatedValue& text : values) {
    // Keeps the first text of a language, the same one that GetValue finds.
    if (!Translated.contains(text.language)) Translated.set(text.language, text.value);
  }
}

bool LocalizedItem::Contains(const std::string& filter) const {
  const auto holdsIt = [&](const std::string& text) { return engine::Text::Contains(text, filter); };
  return std::ranges::any_of(values, holdsIt, &TranslatedValue::value) || holdsIt(key);
}

TranslatedValue* LocalizedItem::GetValue(Morvik::DeviceLanguage language) {
  const auto first = std::ranges::find(values, language, &TranslatedValue::language);
  // Points into the vector, so the result must not be kept while values are added or removed.
  return first != values.end() ? &*first : nullptr;
}

void LocalizedItem::Describe(engine::Type& type) {
  type.Field("key", &LocalizedItem::key);
  type.Field("values", &LocalizedItem::values);
}

}  // namespace RUDevuz
