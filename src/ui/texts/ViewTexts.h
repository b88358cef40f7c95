#pragma once

#include <string>
#include <vector>

#include "engine/objects/Map.h"
#include "ui/texts/DeviceLanguage.h"

namespace engine {
class Type;
}

namespace RUDevuz {

// Texts for the data of views: light twins of those of the localization service.

struct TranslatedValue {
  Morvik::DeviceLanguage language = Morvik::DeviceLanguage::English;
  std::string value = "Item";

  TranslatedValue() = default;
  // With a text that says that it is still missing.
  explicit TranslatedValue(Morvik::DeviceLanguage language);

  static void Describe(engine::Type& type);
};

struct LocalizedItem {
  std::string key;
  std::vector<TranslatedValue> values;
  engine::Map<Morvik::DeviceLanguage, std::string> Translated;  // the first text of each language, after Init

  LocalizedItem() = default;
  LocalizedItem(std::string key, const std::vector<Morvik::DeviceLanguage>& languages);

  void Init();
  // Whether it stands in one of its texts or in its key.
  bool Contains(const std::string& filter) const;
  // The first value of the language, or none.
  TranslatedValue* GetValue(Morvik::DeviceLanguage language);

  static void Describe(engine::Type& type);
};

}  // namespace RUDevuz
