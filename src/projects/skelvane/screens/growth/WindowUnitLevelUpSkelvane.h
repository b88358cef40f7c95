#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "projects/skelvane/screens/growth/WindowUnitGrowthBase.h"
#include "ui/pages/Page.h"

namespace engine {
class Button;
class TextGraphic;
}  // namespace engine

namespace Morvik {

// Announces that a character's timed upgrade has ended, and closes by itself.
class WindowUnitLevelUpSkelvane : public WindowUnitGrowthBase {
 public:
  Ref<engine::Button> additionalCloseButton;
  Ref<engine::TextGraphic> levelText;  // his name and his new level
  std::string lvlKey = "label_lvl";
  engine::Color lvlTextColor = engine::Color::White();
  float showTime = 10;  // seconds

  void Close(float timeout = -1, const Params& parameters = {}) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  void UpdateData();
  void TweenCloseButton();
  void OnClickCloseButton() { Close(); }

  Page returnPage_ = Page::None;
};

}  // namespace Morvik
