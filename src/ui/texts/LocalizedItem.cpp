/*
 * Keeps the texts of one key as a list of values, and converts them to and from a dictionary by
 * language code. An index by language is built from the list on first use; from then on
 * Deserealize has to keep both in step, while code that edits the list directly leaves the index
 * as it was.
 */
#include "ui/texts/LocalizedItem.h"

#include <algorithm>
#include <utility>

#include "core/services/ExtensionsBase.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

using engine::Text;

// The category is accepted but not stored. Each language gets a placeholder text from
// TranslatedValue.
LocalizedItem::LocalizedItem(std::string key, LocalizationType, const std::vector<DeviceLanguage>& languages)
    : key(std::move(key)) {
  for (DeviceLanguage language : languages) values.push_back(New<TranslatedValue>(language));
}

LocalizedItem::LocalizedItem(std::string key, Dictionary* dictionary) : key(std::move(key)) {
  Deserealize(dictionary);
}

engine::Map<DeviceLanguage, Ref<TranslatedValue>>& LocalizedItem::LocalizedValues() {
  if (!localizedValues_) {
    localizedValues_.emplace();
    for (TranslatedValue* value : values) localizedValues_->set(value->language, value);
  }
  return *localizedValues_;
}

TranslatedValue* LocalizedItem::GetValue(DeviceLanguage language) const {
  for (TranslatedValue* value : values) {
    if (value->language == language) return value;
  }
  return nullptr;
}

bool LocalizedItem::Contains(const std::string& text) const {
  const auto holdsIt = [&](TranslatedValue* value) { return Text::Contains(value->value, text); };
  return std::ranges::any_of(values, holdsIt) || Text::Contains(key, text);
}

Dictionary* LocalizedItem::Serialize() const {
  auto* texts = New<Dictionary>();
  for (const TranslatedValue* value : values) {
    if (Text::Contains(value->value, "TODO") || Text::Contains(value->value, "ToDo")) continue;
    const std::string code = ExtensionsBase::ToSmall(value->language);
    if (texts->Contains(code)) {
      engine::Log::Error("Item " + value->value + " lang " + code + " has double translation! check It!");
      // One double language gives up the whole item, including the texts already collected.
      return nullptr;
    }
    texts->Set(code, value->value);
  }
  return texts;
}

void LocalizedItem::Deserealize(Dictionary* dictionary) {
  if (!dictionary) return;
  for (auto [code, stored] : *dictionary) {
    const DeviceLanguage language = ExtensionsBase::ToLanguage(code);
    std::string text = stored.IsNone() ? "" : stored.ToText();
    if (TranslatedValue* known = GetValue(language)) {
      // The index refers to the same object, so it shows the new text without an update.
      known->value = std::move(text);
    } else {
      values.push_back(New<TranslatedValue>(language, std::move(text)));
      // A new value is unknown to an index that exists already. If there is none yet,
      // LocalizedValues will pick the value up from the list.
      if (localizedValues_) localizedValues_->set(language, values.back());
    }
  }
}

void LocalizedItem::Describe(engine::Type& type) {
  type.Field("key", &LocalizedItem::key);
  type.Field("values", &LocalizedItem::values);
}
ENGINE_TYPE(LocalizedItem)

}  // namespace Morvik
