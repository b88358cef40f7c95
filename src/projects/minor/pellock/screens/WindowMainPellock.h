#pragma once

#include <vector>

#include "ui/windows/UTWindow.h"

namespace engine {
class TextGraphic;
}

namespace Morvik {
class ImageColorSwitcher;
}

namespace Morvik::UI::PELLOCK {

// The menu: it starts a run, and shows the list of cars.
class WindowMainPellock : public UTWindow {
 public:
  Ref<engine::Button> buttonStartGame;
  Ref<engine::Button> buttonUpgrade;  // does nothing yet
  Ref<engine::Button> buttonUnitsList, buttonCloseList;
  Ref<engine::Rectangle> unitsListPlace;
  // The look of the upgrade.
  std::vector<Ref<ImageColorSwitcher>> imageColorSwitches;
  Ref<engine::Rectangle> pricePlace, adsPlace;
  Ref<engine::TextGraphic> textSavedCount;

  void OnStartClick();
  void OnListClick();
  void OnCloseList();
  void OnUpgradeClick() {}
  void UpdateUpgradeBtn();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;
};

}  // namespace Morvik::UI::PELLOCK
