#pragma once

#include <string>
#include <utility>

#include "engine/objects/Object.h"
#include "ui/texts/DeviceLanguage.h"

namespace engine {
class Dictionary;
}

namespace Morvik {

// A text in one language.
class TranslatedValue : public engine::Object {
 public:
  DeviceLanguage language = DeviceLanguage::English;
  std::string value = "Item";

  TranslatedValue() = default;
  // With a text that says that it is still missing.
  explicit TranslatedValue(DeviceLanguage language);
  TranslatedValue(DeviceLanguage language, std::string value) : language(language), value(std::move(value)) {}

  DeviceLanguage Language() const { return language; }
  const std::string& Value() const { return value; }
  // {"EN": "Play"}
  engine::Dictionary* Serialize() const;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
