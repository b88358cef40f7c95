#pragma once

#include <string>
#include <vector>

#include "ui/windows/UTWindow.h"

namespace engine {
class Button;
class TextGraphic;
class Toggle;
}  // namespace engine

namespace Morvik {
class DragSnapper;
class ItemLanguage;
}  // namespace Morvik

namespace Morvik::UI::CROWD {

// The settings: a carousel of languages, the switches for sound, music and vibration, and who the player is.
class WindowSettings : public UTWindow {
 public:
  Ref<engine::Button> buttonPreLanguage;
  Ref<engine::Button> buttonNextLanguage;
  Ref<engine::Rectangle> languageItemsRoot;
  Ref<engine::Rectangle> langViewPort;  // whose size each language takes
  Ref<DragSnapper> snaperLanguage;
  Ref<engine::Toggle> soundSwitcherToggle;
  Ref<engine::Toggle> musicSwitcherToggle;
  Ref<engine::Toggle> vibrationSwitcherToggle;
  Ref<engine::TextGraphic> soundSwitcherText;
  Ref<engine::TextGraphic> musicSwitcherText;
  Ref<engine::TextGraphic> vibrationSwitcherText;
  Ref<engine::Rectangle> rateUsButton;  // until the player has rated the game
  Ref<engine::TextGraphic> userNickNameText;
  Ref<engine::TextGraphic> appVersionText;
  Ref<engine::TextGraphic> userIDText;
  std::string dataUserNameStringId = "strings.login";
  std::string dataUserIdRefId = "strings.playerId";
  std::string rateUsId = "bools.rateUs";

  // For the switches, when they have changed.
  void UpdateToggleStrings();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateLanguageList();
  void UpdateData();
  void UpdateTexts();
  void SetCurrentLanguage(int32_t index);
  // The list goes round.
  void StepLanguage(int32_t steps);

  std::vector<Ref<ItemLanguage>> languages_;
  int32_t curLangIndex_ = 0;
};

}  // namespace Morvik::UI::CROWD
