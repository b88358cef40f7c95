#pragma once

#include <vector>

#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Dropdown;
class Slider;
class TextGraphic;
class TextInput;
}  // namespace engine

namespace Morvik {

// The settings page. It keeps nothing itself: each control edits a record of the player.
class WindowSettingsSkelvane : public WindowSkelvane {
 public:
  Ref<engine::TextGraphic> versionText;
  Ref<engine::Dropdown> languageSelector;
  Ref<engine::Slider> musicLevel, soundLevel;
  ReferenceGetter musicVolumeResource, soundVolumeResource;

  // Each checkbox is a button, a record, and a view that plays Select or Deselect.
  Ref<engine::Button> hintsLevel, buttonLevel, postEffectsLevel, shadowsLevel, connectionLevel,
      rotationButton, staticJoystick;
  ReferenceGetter hintsBool, buttonBool, postEffectsBool, shadowsBool, connectionBool, joystickBool;
  ReferenceGetter rotationBool{ReferenceType::Bools, "bools.settings.rotation"};
  Ref<UTView> viewHint, viewButton, viewPostEffects, viewShadows, viewConnection, viewRotation, viewJoustick;

  Ref<engine::TextInput> promocodeInput;
  Ref<engine::Button> sendPromocodeButton;
  Ref<engine::Button> rateUsButton;  // hidden once the player has rated
  ReferenceGetter rateUsBool;
  Ref<UTView> viewExit, viewPanel;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  struct Checkbox {
    engine::Button* button;
    ReferenceGetter* record;
    UTView* view;
  };

  std::vector<Checkbox> Checkboxes();
  void BindCheckbox(const Checkbox& checkbox);
  void Toggle(ReferenceGetter* getter);
  void UpdateCheckboxes();
  // Switches the post effects off on a weak device, and logs the complaint.
  void LimitPostEffects(const char* complaint);
  void ApplyShadows();
  void PlayFramed(UIAnimationEvent event);
  void BindVolume(engine::Slider* slider, ReferenceGetter& volume);
  void UpdateData();
  void UpdateLanguageItems();
  void OnChangeLanguage(int32_t index);
  void ShowVersion();
  void UpdateRateButton();
  void OnTextChanged();
  void OnSendPromoClick();

  std::vector<DeviceLanguage> langDictionary_;  // by the index of their option
};

}  // namespace Morvik
