#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/Map.h"
#include "engine/objects/Ref.h"
#include "ui/texts/LocalizationType.h"
#include "ui/texts/TranslatedValue.h"

namespace Morvik {

// A key with its texts.
class LocalizedItem : public engine::Object {
 public:
  std::string key;
  std::vector<Ref<TranslatedValue>> values;

  LocalizedItem() = default;
  // With a text for each language that says that it is still missing.
  LocalizedItem(std::string key, LocalizationType category, const std::vector<DeviceLanguage>& languages);
  LocalizedItem(std::string key, engine::Dictionary* dictionary);

  const std::string& Key() const { return key; }
  std::vector<Ref<TranslatedValue>>& Values() { return values; }
  // The last value of each language, as they were when it was first asked for, and what was read since.
  engine::Map<DeviceLanguage, Ref<TranslatedValue>>& LocalizedValues();
  // The first value of the language, or none.
  TranslatedValue* GetValue(DeviceLanguage language) const;
  // Whether it stands in one of its texts or in its key.
  bool Contains(const std::string& text) const;

  // {"EN": "Play", "RU": "Играть"}, without the texts that are marked as unfinished. None, and an error in
  // the log, when a language has two.
  engine::Dictionary* Serialize() const;
  // Languages that the dictionary lacks keep their texts.
  void Deserealize(engine::Dictionary* dictionary);

  static void Describe(engine::Type& type);

 private:
  std::optional<engine::Map<DeviceLanguage, Ref<TranslatedValue>>> localizedValues_;
};

}  // namespace Morvik
