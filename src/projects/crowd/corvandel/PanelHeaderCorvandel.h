#pragma once

#include <vector>

#include "projects/crowd/corvandel/HeaderWithMessage.h"

namespace engine {
class Button;
class Slider;
}  // namespace engine

namespace Morvik::UI::CORVANDEL {

// The header of Corvandel. Each of its parts has a list of the pages on which it is seen. On the hub page,
// the way back is the question whether to leave the game.
class PanelHeaderCorvandel : public HeaderWithMessage {
 public:
  Ref<engine::Button> buttonSettings;
  std::vector<Page> pagesWithSettings;
  Ref<engine::Button> buttonBack;
  std::vector<Page> pagesWithBack;
  Ref<engine::Rectangle> resDrawer;  // to which coins fly
  std::vector<Page> pagesWithResDrawer;
  Ref<engine::Rectangle> usernamePlace;
  std::vector<Page> pagesWithUsername;
  Ref<engine::TextGraphic> textUsername;
  Ref<engine::Rectangle> progressPlace;
  std::vector<Page> pagesWithProgress;
  Ref<engine::Slider> sliderProgress;
  Ref<engine::TextGraphic> textCurLevel;
  Ref<engine::TextGraphic> textNextLevel;
  Ref<engine::Rectangle> userLevelPlace;
  std::vector<Page> pagesWithUserLevel;
  Ref<engine::TextGraphic> textUserLevel;
  ReferenceGetter stringsUsername;
  ReferenceGetter longsUserLevel;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData();
  void UpdateUsername();
  void UpdateUserLevel();
  void UpdateProgress(float value);
  void OnSettingsClick();
  void OnBackClick();
  void AskForExit();

  int64_t lastLevel_ = -1;  // in the labels of the progress
};

}  // namespace Morvik::UI::CORVANDEL
