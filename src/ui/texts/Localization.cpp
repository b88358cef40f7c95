/*
 * Holds the translated texts and serves those of one language. Text files fill the items at
 * creation, Init then picks one text per key into localizedKeys_, and TryLocalize reads only from
 * there. WhenStarted begins with a default language, the profile messages bring the saved choice,
 * and SetSystemLanguage changes it at run time. Items that are added or loaded later aren't served
 * until Init runs again. Serialize, Save and Load move the same items to and from a file.
 */
#include "ui/texts/Localization.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/files/FileType.h"
#include "data/files/IFiles.h"
#include "data/values/DataLong.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "ui/texts/TextFile.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

// Save and Load use this template from the resources, not a registered service.
IFiles* FilesTemplate() { return engine::Resources::Load<IFiles>("SystemInstantiator/Files"); }

}  // namespace

void Localization::WhenCreated() {
  StaticBehaviour::WhenCreated();
  // Must come before WhenStarted, whose Init can only pick from items that are there.
  ReadTextFiles();
  LogLanguage(" AWAKE: ", language);
}

void Localization::ReadTextFiles() {
  std::vector<TextFile*> files = engine::Resources::LoadAll<TextFile>(pathToTexts);
  // Common files are read first, so another file with the same key is applied to the item after
  // them. Within each group the loaded order stays.
  std::ranges::stable_partition(files, &TextFile::isCommon);
  for (TextFile* file : files) {
    Deserealize(file->texts);
    engine::Resources::Release(file);
  }
}

void Localization::WhenStarted() {
  const auto& device = engine::Client::Current().Of<engine::Device>();
  const bool isWindowsPlayer = device.platform == engine::Platform::Windows && !device.isEditor;
  auto* game = OptionalServices::GameManager();
  // A Windows player outside the editor and a cheat build start in English, all others in the
  // device's language.
  Init(isWindowsPlayer || (game && game->CheatBuild()) ? DeviceLanguage::English : LanguageOfDevice());
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this);
}

// The language

void Localization::Reaction(Message message, const Params&) {
  // The login comes between the two: what is shown meanwhile is in the player's language too.
  if (message != Message::ProfileLocalLoaded && message != Message::ProfileLoaded) return;
  auto* saved = dataLanguage.GetData<DataLong>();
  // A missing record or a value of 0 counts as no choice.
  const bool isChosen = saved && saved->Value() > 0;
  if (message == Message::ProfileLocalLoaded) {
    // Without a choice, the language from WhenStarted stays until ProfileLoaded.
    if (!isChosen) return;
    Init(static_cast<DeviceLanguage>(saved->Value()));
    return Event(Message::TranslateAll, {});  // the loading screen is open already
  }
  language = isChosen ? static_cast<DeviceLanguage>(saved->Value()) : LanguageOfDevice();
  Init(language);
}

void Localization::SetSystemLanguage(DeviceLanguage language) {
  this->language = language;
  // The texts must be picked before TranslateAll goes out, or listeners would fetch those of the
  // old language.
  Init(language);
  Event(Message::TranslateAll, {});
  ExtensionsBase::Reaction(StaticType::UI, Message::TranslateAll);
  // Without a record the choice still works, but isn't saved.
  if (auto* saved = dataLanguage.GetData<DataLong>()) saved->Set(static_cast<int64_t>(language));
}

void Localization::Init(DeviceLanguage language) {
  const bool isAvailable = std::ranges::count(availableLanguages, language) > 0;
  // Rebuilt from nothing, so no text of the former language is left behind.
  localizedKeys_.clear();
  for (const LocalizedItem* item : items) {
    TranslatedValue* text = isAvailable ? item->GetValue(language) : nullptr;
    // English steps in for each key by itself: if French is available but one item has no French
    // text, only that item is shown in English. An item with neither stays out, and TryLocalize
    // returns false for it.
    if (!text) text = item->GetValue(DeviceLanguage::English);
    if (text) localizedKeys_.set(item->key, text);
  }
  LogLanguage(" inited: ", language);
}

bool Localization::TryLocalize(const std::string& key, std::string& value) {
  if (key.empty()) {
    // An empty key gives "none", an unknown one an empty text; both return false.
    value = "none";
    return false;
  }
  const Ref<TranslatedValue>* text = localizedKeys_.find(key);
  value = text ? (*text)->value : "";
  return text;
}

DeviceLanguage Localization::GetSystemLanguage(const std::string& name) {
  // Counts through the numbers from 0 to Unknown, so the enum must stay without gaps and Unknown
  // must stay last. A name that fits none gives English.
  for (int32_t number = 0; number <= static_cast<int32_t>(DeviceLanguage::Unknown); number++) {
    if (engine::ToText(DeviceLanguage{number}) == name) return DeviceLanguage{number};
  }
  return DeviceLanguage::English;
}

DeviceLanguage Localization::LanguageOfDevice() const {
  const auto& device = engine::Client::Current().Of<engine::Device>();
  return device.isEditor ? editorLanguage : DeviceLanguage{device.language};
}

void Localization::LogLanguage(const std::string& step, DeviceLanguage language) {
  engine::Log::Info(
      object->name + step + ExtensionMethods::FormatString(engine::ToText(language), "color:magenta"), this);
}

// The file

engine::Map<std::string, Ref<LocalizedItem>>& Localization::LocalizedItems() {
  // Built from the items at first use. Afterwards whoever adds an item must add it here too, as
  // Deserealize does, or the two drift apart.
  if (!localizedItems_) {
    localizedItems_.emplace();
    for (LocalizedItem* item : items) localizedItems_->set(item->key, item);
  }
  return *localizedItems_;
}

Dictionary* Localization::Serialize() const {
  engine::Map<std::string, int32_t> earlier;
  for (const LocalizedItem* item : items) {
    // Logs one error for each pair of equal keys: three items with the same key give 0 + 1 + 2 =
    // 3.
    for (int32_t pairs = earlier[item->key]++; pairs > 0; pairs--) {
      engine::Log::Error("Localization/Serialize It Is contains equal keys in dictionary: " + item->key);
    }
  }
  auto* all = New<Dictionary>();
  for (const LocalizedItem* item : items) {
    if (all->Contains(item->key)) {
      std::string texts;
      for (const TranslatedValue* value : item->values) texts += (texts.empty() ? "" : ", ") + value->value;
      engine::Log::Error("Localization/Serialize double key! " + item->key + " value " + texts);
    }
    Dictionary* texts = item->Serialize();
    // One item that can't be serialized cancels the whole result, and Save then writes nothing.
    if (!texts) return nullptr;
    all->Set(item->key, texts);
  }
  return all;
}

void Localization::Deserealize(Dictionary* dictionary) {
  if (!dictionary) return;
  for (auto [key, stored] : *dictionary) {
    // Merges: a known key updates its item, a new one gets an item in both the map and the list,
    // and items that the dictionary doesn't name stay.
    Ref<LocalizedItem>& item = LocalizedItems()[key];
    if (!item) {
      item = New<LocalizedItem>();
      item->key = key;
      items.push_back(item);
    }
    item->Deserealize(As<Dictionary>(stored.Get<engine::Object>()));
  }
}

void Localization::Save() {
  Dictionary* texts = Serialize();
  IFiles* files = FilesTemplate();
  if (texts && files) files->PutIntoFile(FileType::Localization, texts);
}

void Localization::Load() {
  if (IFiles* files = FilesTemplate()) Deserealize(files->GetFromFile(FileType::Localization));
}

void Localization::Describe(engine::Type& type) {
  type.Field("language", &Localization::language);
  type.Field("editorLanguage", &Localization::editorLanguage);
  type.Field("items", &Localization::items);
  type.Field("pathToTexts", &Localization::pathToTexts);
  type.Field("availableLanguages", &Localization::availableLanguages);
  type.Field("dataLanguage", &Localization::dataLanguage);
  type.Field("displayLanguages", &Localization::displayLanguages);
  type.Field("width", &Localization::width);
  type.Field("countOnPage", &Localization::countOnPage);
  type.Method("SetSystemLanguage", &Localization::SetSystemLanguage);
}
ENGINE_TYPE(Localization)

}  // namespace Morvik
