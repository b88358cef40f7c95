/*
 * Fills the settings window and switches the language of the game. The start builds one item for
 * each available language and notes the index of the current one. Each showing and each arrow then
 * goes through SetCurrentLanguage, which moves the snapper, switches the localization and only
 * then rewrites the texts, so that they are translated into the new language. curLangIndex_ points
 * into both languages_ and the localization's list, so the two must keep the same order.
 */
#include "projects/crowd/screens/settings/WindowSettings.h"

#include "core/debug/IDevelopmentInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataBool.h"
#include "data/values/DataString.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Toggle.h"
#include "screens/start/ItemLanguage.h"
#include "ui/lists/DragSnapper.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::CROWD {

void WindowSettings::WhenStarted() {
  UTWindow::WhenStarted();
  // Has to come before the first UpdateData: curLangIndex_ starts at 0, and applying it before it
  // is looked up would switch the game to the first language.
  UpdateLanguageList();
  UTExtensions::SafeSetPress(buttonNextLanguage, this, [this] { StepLanguage(1); });
  UTExtensions::SafeSetPress(buttonPreLanguage, this, [this] { StepLanguage(-1); });
}

void WindowSettings::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  UpdateData();
}

void WindowSettings::UpdateData() {
  // Without the record the button keeps the state it has.
  if (auto* hasRated = GetData<DataBool>(ReferenceType::Bools, rateUsId))
    ExtensionMethods::SafeSetGOstate(rateUsButton, !hasRated->Value());
  // The index stays the same, but going through the setter lines up the carousel and rewrites the
  // texts at each showing.
  SetCurrentLanguage(curLangIndex_);
}

void WindowSettings::UpdateTexts() {
  const auto text = [](const std::string& id) {
    // A missing record gives an empty string, so the id line still shows its caption, with nothing
    // after the colon.
    auto* record = GetData<DataString>(ReferenceType::Strings, id);
    return record ? record->Value() : "";
  };
  if (IDevelopmentInfo* info = OptionalServices::DevelopmentInfo())
    ExtensionMethods::SafeSetText(appVersionText,
                                  ExtensionMethods::Translate("c_version") + ": " + info->Version());
  ExtensionMethods::SafeSetText(userNickNameText, text(dataUserNameStringId));
  ExtensionMethods::SafeSetText(userIDText,
                                ExtensionMethods::Translate("c_id") + ": " + text(dataUserIdRefId));
  // The captions of the switches are translated too, so a change of language has to rewrite them
  // as well.
  UpdateToggleStrings();
}

void WindowSettings::UpdateToggleStrings() {
  const auto write = [](engine::TextGraphic* label, engine::Toggle* toggle, const std::string& key) {
    // The state picks the translation key: "caption_sound" becomes "caption_sound_on" or
    // "caption_sound_off". A label whose toggle isn't set keeps its text.
    if (toggle)
      ExtensionMethods::SafeSetText(label,
                                    ExtensionMethods::Translate(key + (toggle->Value() ? "_on" : "_off")));
  };
  write(soundSwitcherText, soundSwitcherToggle, "caption_sound");
  write(musicSwitcherText, musicSwitcherToggle, "caption_music");
  write(vibrationSwitcherText, vibrationSwitcherToggle, "caption_vibration");
}

// The languages

void WindowSettings::UpdateLanguageList() {
  // The indices below are taken from the size of languages_, so a rebuild has to start from an
  // empty list.
  ListItem::DestroyAll(languages_);
  ILocalization* localization = Localizator();
  if (!localization) return;
  for (DeviceLanguage language : localization->GetAvailableLanguages()) {
    // The size before the push is the index this item will get: for the third language it is 2. If
    // no language matches, the earlier index stays.
    if (language == localization->CurrentLanguage()) curLangIndex_ = static_cast<int32_t>(languages_.size());
    languages_.push_back(ExtensionMethods::Create<ItemLanguage>(UIItemType::ItemLanguage, languageItemsRoot,
                                                                {language, langViewPort}));
  }
  if (snaperLanguage) snaperLanguage->SetItemCount(static_cast<int32_t>(languages_.size()));
}

// The index must not be negative, since only its upper end is checked. Both callers keep to this.
void WindowSettings::SetCurrentLanguage(int32_t index) {
  if (snaperLanguage) snaperLanguage->SetItem(index);
  ILocalization* localization = Localizator();
  const auto& available = localization->GetAvailableLanguages();
  if (index < std::ssize(available)) localization->SwitchTo(available[index]);
  curLangIndex_ = index;
  UpdateTexts();
}

void WindowSettings::StepLanguage(int32_t steps) {
  const auto count = static_cast<int32_t>(languages_.size());
  // Adding count keeps the left side of % from going negative on a step back. With 5 languages,
  // index 0 and step -1 give 4 % 5 = 4, and index 4 with step 1 gives 10 % 5 = 0. An empty list is
  // skipped, as it would divide by zero.
  if (count > 0) SetCurrentLanguage((curLangIndex_ + steps + count) % count);
}

void WindowSettings::Describe(engine::Type& type) {
  type.Field("buttonPreLanguage", &WindowSettings::buttonPreLanguage);
  type.Field("buttonNextLanguage", &WindowSettings::buttonNextLanguage);
  type.Field("languageItemsRoot", &WindowSettings::languageItemsRoot);
  type.Field("langViewPort", &WindowSettings::langViewPort);
  type.Field("snaperLanguage", &WindowSettings::snaperLanguage);
  type.Field("soundSwitcherToggle", &WindowSettings::soundSwitcherToggle);
  type.Field("musicSwitcherToggle", &WindowSettings::musicSwitcherToggle);
  type.Field("vibrationSwitcherToggle", &WindowSettings::vibrationSwitcherToggle);
  type.Field("soundSwitcherText", &WindowSettings::soundSwitcherText);
  type.Field("musicSwitcherText", &WindowSettings::musicSwitcherText);
  type.Field("vibrationSwitcherText", &WindowSettings::vibrationSwitcherText);
  type.Field("rateUsButton", &WindowSettings::rateUsButton);
  type.Field("userNickNameText", &WindowSettings::userNickNameText);
  type.Field("appVersionText", &WindowSettings::appVersionText);
  type.Field("userIDText", &WindowSettings::userIDText);
  type.Field("dataUserNameStringId", &WindowSettings::dataUserNameStringId);
  type.Field("dataUserIdRefId", &WindowSettings::dataUserIdRefId);
  type.Field("rateUsId", &WindowSettings::rateUsId);
  // Registered by name, so a rename has to change this string too if the name is to follow the
  // method.
  type.Method("UpdateToggleStrings", &WindowSettings::UpdateToggleStrings);
}
ENGINE_TYPE(WindowSettings)

}  // namespace Morvik::UI::CROWD
