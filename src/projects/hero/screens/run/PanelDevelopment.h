/*
 * Declares a panel that holds a button, a list it opens, and one row for each stage.
 */
#pragma once

#include <vector>

#include "ui/lists/IUIItem.h"
#include "ui/pages/UIBase.h"

namespace engine {
class Button;
}

namespace Morvik {

// Lets developers jump to any stage.
class PanelDevelopment : public UIBase {
 public:
  Ref<engine::Button> openDevPanelButton;
  Ref<engine::Rectangle> devContent;
  Ref<engine::Rectangle> levelsElementsPlacer;

  void UpdateData();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnOpen();

  // The rows made by the last UpdateData, kept so the next can destroy them.
  std::vector<Ref<IUIItem>> levels_;
};

}  // namespace Morvik
