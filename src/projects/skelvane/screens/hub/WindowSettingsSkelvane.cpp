/*
 * Ties the settings widgets to stored records and keeps the two in step. Sliders write straight
 * into their volume records. A checkbox press goes through Toggle, which flips the record, and the
 * record's subscription then brings UpdateCheckboxes to redraw the views. Checkboxes is the one
 * table behind both the binding and the drawing. Each showing reads the records again, so changes
 * made elsewhere appear, and language, promo code, rating and version have small handlers of their
 * own.
 */
#include "projects/skelvane/screens/hub/WindowSettingsSkelvane.h"

#include <string>

#include "core/debug/IDevelopmentInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/values/DataBool.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Device.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextInput.h"
#include "ui/pages/Page.h"
#include "ui/texts/ILocalization.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowSettingsSkelvane::WhenCreated() {
  // The stored shadow setting takes effect when the window is created, without waiting for it to
  // be shown.
  ApplyShadows();
  WindowSkelvane::WhenCreated();
}

void WindowSettingsSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  // The sliders take the stored volumes before their handlers are attached, so this first filling
  // writes nothing back.
  UpdateData();
  BindVolume(soundLevel, soundVolumeResource);
  BindVolume(musicLevel, musicVolumeResource);
  for (const Checkbox& checkbox : Checkboxes()) BindCheckbox(checkbox);
  UTExtensions::SafeSetPress(sendPromocodeButton, this, &WindowSettingsSkelvane::OnSendPromoClick);
  UTExtensions::SafeSetPress(rateUsButton, this, [this] {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::RateUs, FirstPage()});
  });
  ExtensionMethods::SafeSubscribe(rateUsBool, this, &WindowSettingsSkelvane::UpdateRateButton);
  if (promocodeInput) promocodeInput->changed.Add(this, [this](const std::string&) { OnTextChanged(); });
  // Everything below needs the selector. A binding that does not need it belongs above this line,
  // or it would be lost on a layout without a language list.
  if (!languageSelector) return;
  UpdateLanguageItems();  // first, or filling the list would switch the language
  languageSelector->changed.Add(this, &WindowSettingsSkelvane::OnChangeLanguage);
}

void WindowSettingsSkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  UpdateData();
  ShowVersion();
  if (promocodeInput) promocodeInput->SetText("");
  // Called by hand, so that the send button is also set when there is no input field to report a
  // change.
  OnTextChanged();
  PlayFramed(UIAnimationEvent::Open);
  // Comes after Open, as both play on the checkbox views and the chosen state has to be the last
  // word.
  UpdateCheckboxes();
  UpdateRateButton();
}

void WindowSettingsSkelvane::AfterHide(const Params& parameters) {
  WindowSkelvane::AfterHide(parameters);
  PlayFramed(UIAnimationEvent::Close);
}

void WindowSettingsSkelvane::PlayFramed(UIAnimationEvent event) {
  UTExtensions::SafeAnimate(
      {viewHint, viewButton, viewPostEffects, viewShadows, viewConnection, viewJoustick, viewExit, viewPanel},
      event);
}

// A missing record leaves its widget as it is. The hints record picks between two states of the
// whole panel.
void WindowSettingsSkelvane::UpdateData() {
  if (const auto* hints = hintsBool.GetData<DataBool>())
    UTExtensions::SafeAnimate(viewPanel,
                              hints->Value() ? UIAnimationEvent::Custom1 : UIAnimationEvent::Custom2);
  if (const auto* music = musicVolumeResource.GetData<DataResource>())
    ExtensionMethods::SafeSetValue(musicLevel, static_cast<float>(music->Value()));
  if (const auto* sound = soundVolumeResource.GetData<DataResource>())
    ExtensionMethods::SafeSetValue(soundLevel, static_cast<float>(sound->Value()));
}

void WindowSettingsSkelvane::BindVolume(engine::Slider* slider, ReferenceGetter& volume) {
  const Link<DataResource> record = volume.GetData<DataResource>();
  // The handler keeps its own link to the record, so it does not go through the getter at each
  // move of the slider. Without a slider or a record nothing is bound.
  if (slider && record) slider->changed.Add(this, [record](float value) { record->Set(value); });
}

// Checkboxes

std::vector<WindowSettingsSkelvane::Checkbox> WindowSettingsSkelvane::Checkboxes() {
  // Built anew at each call from the current widgets. The record pointers lead to members of this
  // window, and Toggle compares them by address, so they must not point to copies.
  return {{hintsLevel, &hintsBool, viewHint},
          {buttonLevel, &buttonBool, viewButton},
          {postEffectsLevel, &postEffectsBool, viewPostEffects},
          {shadowsLevel, &shadowsBool, viewShadows},
          {connectionLevel, &connectionBool, viewConnection},
          {staticJoystick, &joystickBool, viewJoustick},
          {rotationButton, &rotationBool, viewRotation}};
}

void WindowSettingsSkelvane::BindCheckbox(const Checkbox& checkbox) {
  // The getter pointer is copied into the handler. The checkbox itself lives in the temporary list
  // of WhenStarted and is gone by the time of a press.
  const auto toggle = [this, getter = checkbox.record] { Toggle(getter); };
  // The joystick's button answers to the press, the others to their completion.
  if (checkbox.button == staticJoystick) {
    UTExtensions::SafeSetPress(checkbox.button, this, toggle);
  } else {
    UTExtensions::SafeSetComplete(checkbox.button, this, toggle);
  }
  // Drawing hangs on the record and not on the press, so a change from elsewhere shows too.
  ExtensionMethods::SafeSubscribe(*checkbox.record, this, &WindowSettingsSkelvane::UpdateCheckboxes);
}

void WindowSettingsSkelvane::Toggle(ReferenceGetter* getter) {
  auto* record = getter->GetData<DataBool>();
  if (!record) return;
  record->SetValue(!record->Value());
  // Stands between the flip and the sending. On a lower-tier device a press on post effects turns
  // false into true, this turns it back, and false is what gets sent.
  LimitPostEffects("Can't set high tier settings");
  record->Send();
  // Shadows are the one setting that this window applies itself; the others end with their record.
  if (getter == &shadowsBool) ApplyShadows();
}

void WindowSettingsSkelvane::UpdateCheckboxes() {
  // Runs before the drawing, so that a forbidden post-effects setting is already off when its box
  // is drawn.
  LimitPostEffects("Resetting settings to low tier");
  for (const Checkbox& checkbox : Checkboxes()) {
    if (const auto* record = checkbox.record->GetData<DataBool>())
      UTExtensions::SafeAnimate(checkbox.view,
                                record->Value() ? UIAnimationEvent::Select : UIAnimationEvent::Deselect);
  }
}

void WindowSettingsSkelvane::LimitPostEffects(const char* complaint) {
  auto* effects = postEffectsBool.GetData<DataBool>();
  IDevelopmentInfo* device = OptionalServices::DevelopmentInfo();
  // Without development info the tier is unknown and the setting is left alone. Once the value is
  // false this returns early, so a redraw caused by the Set below does not go round again.
  if (!effects || !effects->Value() || !device || device->IsHighTier()) return;
  engine::Log::Error(complaint, this);
  effects->Set(false);
}

void WindowSettingsSkelvane::ApplyShadows() {
  if (const auto* shadows = shadowsBool.GetData<DataBool>())
    engine::Client::Current().Of<engine::Device>().SetQuality(shadows->Value() ? 1 : 0);
}

// Language, version, rating and promo code

void WindowSettingsSkelvane::UpdateLanguageItems() {
  // The selector is used unchecked further down, as WhenStarted calls this only when there is one.
  ILocalization* localization = ExtensionMethods::Localization();
  if (!localization) return;
  langDictionary_ = localization->GetAvailableLanguages();
  std::vector<std::string> options;
  int32_t selected = 0;
  for (const DeviceLanguage language : langDictionary_) {
    // The size before the push is the index that this language is about to get: the second in the
    // list finds one option and gets 1. If none matches, the first entry is selected.
    if (language == localization->CurrentLanguage()) selected = static_cast<int32_t>(options.size());
    options.push_back(ExtensionMethods::Translate("lang_" + engine::ToText(language)));
  }
  languageSelector->ClearOptions();
  languageSelector->AddOptions(options);
  languageSelector->SetIndex(selected);
  languageSelector->Refresh();
}

void WindowSettingsSkelvane::OnChangeLanguage(int32_t index) {
  // The index fits langDictionary_ because the options were added in its order. The list is filled
  // only when a localization was found, so an empty one also keeps the call below from running.
  if (index < std::ssize(langDictionary_))
    ExtensionMethods::Localization()->SetSystemLanguage(langDictionary_[index]);
}

void WindowSettingsSkelvane::ShowVersion() {
  if (!versionText) return;
  IDevelopmentInfo* info = OptionalServices::DevelopmentInfo();
  // Without the info a row of underscores holds the place of the number, and the log gets an
  // error.
  versionText->SetText(info ? "v" + info->Version() : "v_____");
  if (!info) engine::Log::Error("WindowSettings ERROR Version! DEvInfo = True", this);
}

void WindowSettingsSkelvane::UpdateRateButton() {
  // The button goes away once the player has rated. A missing record leaves it as it is.
  if (const auto* hasRated = rateUsBool.GetData<DataBool>())
    ExtensionMethods::SafeSetGOstate(rateUsButton, !hasRated->Value());
}

void WindowSettingsSkelvane::OnTextChanged() {
  UTExtensions::SafeSetInteractable(sendPromocodeButton, promocodeInput && !promocodeInput->Text().empty());
}

void WindowSettingsSkelvane::OnSendPromoClick() {
  if (!promocodeInput) return;
  engine::Log::Error("Settings Send Promocode. Requireimplement Message.Promocode, string -> reaction", this);
  // The text goes out before the field is emptied; the other way round, the message would carry
  // nothing.
  ExtensionsBase::Reaction(StaticType::UI, Message::Promocode, {promocodeInput->Text()});
  promocodeInput->SetText("");
}

// A checkbox takes three entries here, for its button, its record and its view. A new row in
// Checkboxes needs all three.
void WindowSettingsSkelvane::Describe(engine::Type& type) {
  type.Field("versionText", &WindowSettingsSkelvane::versionText);
  type.Field("languageSelector", &WindowSettingsSkelvane::languageSelector);
  type.Field("musicLevel", &WindowSettingsSkelvane::musicLevel);
  type.Field("soundLevel", &WindowSettingsSkelvane::soundLevel);
  type.Field("musicVolumeResource", &WindowSettingsSkelvane::musicVolumeResource);
  type.Field("soundVolumeResource", &WindowSettingsSkelvane::soundVolumeResource);
  type.Field("hintsLevel", &WindowSettingsSkelvane::hintsLevel);
  type.Field("buttonLevel", &WindowSettingsSkelvane::buttonLevel);
  type.Field("postEffectsLevel", &WindowSettingsSkelvane::postEffectsLevel);
  type.Field("shadowsLevel", &WindowSettingsSkelvane::shadowsLevel);
  type.Field("connectionLevel", &WindowSettingsSkelvane::connectionLevel);
  type.Field("rotationButton", &WindowSettingsSkelvane::rotationButton);
  type.Field("staticJoystick", &WindowSettingsSkelvane::staticJoystick);
  type.Field("hintsBool", &WindowSettingsSkelvane::hintsBool);
  type.Field("buttonBool", &WindowSettingsSkelvane::buttonBool);
  type.Field("postEffectsBool", &WindowSettingsSkelvane::postEffectsBool);
  type.Field("shadowsBool", &WindowSettingsSkelvane::shadowsBool);
  type.Field("connectionBool", &WindowSettingsSkelvane::connectionBool);
  type.Field("joystickBool", &WindowSettingsSkelvane::joystickBool);
  type.Field("rotationBool", &WindowSettingsSkelvane::rotationBool);
  type.Field("viewHint", &WindowSettingsSkelvane::viewHint);
  type.Field("viewButton", &WindowSettingsSkelvane::viewButton);
  type.Field("viewPostEffects", &WindowSettingsSkelvane::viewPostEffects);
  type.Field("viewShadows", &WindowSettingsSkelvane::viewShadows);
  type.Field("viewConnection", &WindowSettingsSkelvane::viewConnection);
  type.Field("viewRotation", &WindowSettingsSkelvane::viewRotation);
  type.Field("viewJoustick", &WindowSettingsSkelvane::viewJoustick);
  type.Field("promocodeInput", &WindowSettingsSkelvane::promocodeInput);
  type.Field("sendPromocodeButton", &WindowSettingsSkelvane::sendPromocodeButton);
  type.Field("rateUsButton", &WindowSettingsSkelvane::rateUsButton);
  type.Field("rateUsBool", &WindowSettingsSkelvane::rateUsBool);
  type.Field("viewExit", &WindowSettingsSkelvane::viewExit);
  type.Field("viewPanel", &WindowSettingsSkelvane::viewPanel);
}
ENGINE_TYPE(WindowSettingsSkelvane)

}  // namespace Morvik
