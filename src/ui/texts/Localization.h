#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/services/StaticBehaviour.h"
#include "data/references/ReferenceGetter.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Map.h"
#include "ui/texts/ILocalization.h"
#include "ui/texts/LocalizedItem.h"

namespace Morvik {

// Holds all texts and answers in the player's language. Code asks through ExtensionMethods::Translate.
class Localization : public StaticBehaviour, public virtual ILocalization {
 public:
  DeviceLanguage language = DeviceLanguage::Russian;  // stays as authored until the profile has loaded
  DeviceLanguage editorLanguage = DeviceLanguage::Russian;
  std::vector<Ref<LocalizedItem>> items;
  // The files of this resource folder join the items at the creation: the common ones, then the project's.
  std::string pathToTexts = "Texts";
  std::vector<DeviceLanguage> availableLanguages;  // all others show English
  ReferenceGetter dataLanguage;                    // the DataLong that keeps the player's choice
  // For tools that show the texts.
  std::vector<DeviceLanguage> displayLanguages;
  int32_t width = 128;
  int32_t countOnPage = 32;

  Morvik::StaticType StaticType() override { return StaticType::Localization; }
  void Reaction(Message message, const Params& parameters) override;

  bool TryLocalize(const std::string& key, std::string& value) override;
  std::vector<DeviceLanguage>& GetAvailableLanguages() override { return availableLanguages; }
  void SetSystemLanguage(DeviceLanguage language) override;
  DeviceLanguage CurrentLanguage() override { return language; }

  // Lets keys answer in a language, and tells nobody.
  void Init(DeviceLanguage language);
  // By its exact name; English for any other text.
  static DeviceLanguage GetSystemLanguage(const std::string& name);

  // All items by key; none when one of them has two texts of a language.
  Dictionary* Serialize() const;
  // Adds to the items, and replaces texts that they have already.
  void Deserealize(Dictionary* dictionary);
  // To and from the file for translators. They need no running services.
  void Save();
  void Load();

  int32_t Width() const { return width; }
  int32_t CountOnPage() const { return countOnPage; }
  std::vector<DeviceLanguage>& AvailableLanguages() { return availableLanguages; }
  std::vector<DeviceLanguage>& DisplayLanguages() { return displayLanguages; }
  std::vector<Ref<LocalizedItem>>& Items() { return items; }
  // The last item of each key, as they were when it was first asked for, and what was read since.
  engine::Map<std::string, Ref<LocalizedItem>>& LocalizedItems();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  void ReadTextFiles();
  DeviceLanguage LanguageOfDevice() const;
  void LogLanguage(const std::string& step, DeviceLanguage language);

  std::optional<engine::Map<std::string, Ref<LocalizedItem>>> localizedItems_;
  engine::Map<std::string, Ref<TranslatedValue>> localizedKeys_;  // in the language of the last Init
};

}  // namespace Morvik
