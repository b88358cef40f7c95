#pragma once

#include <string>
#include <vector>

#include "ui/windows/UTWindow.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class ImageColorSwitcher;
}

namespace Morvik::PELLOCK {
class DataWorkshop;
class DataWorkshops;
}  // namespace Morvik::PELLOCK

namespace Morvik::UI::PELLOCK {

// The menu: it starts a run. In the garage are the player's cars, and the workshop that he builds with his
// stars.
class WindowMainPellock : public UTWindow {
 public:
  Ref<engine::Button> buttonStartGame;
  Ref<engine::Button> buttonUpgrade;  // the next grade of the workshop
  Ref<engine::Button> buttonUnitsList, buttonCloseList;
  Ref<engine::Rectangle> unitsListPlace;
  // The look of the upgrade.
  std::vector<Ref<ImageColorSwitcher>> imageColorSwitches;
  Ref<engine::Rectangle> pricePlace, adsPlace;
  Ref<engine::TextGraphic> textPrice;
  Ref<engine::TextGraphic> textWorkshop;    // its name
  Ref<engine::TextGraphic> textSavedCount;  // how many grades there are already
  Ref<engine::TextGraphic> textComplete;    // takes the place of the button after the last grade
  Ref<engine::Image> imageWorkshop;
  Ref<engine::SceneObject> upgradeMark;  // shown while he can pay for the upgrade

  void OnStartClick();
  void OnListClick();
  void OnCloseList();
  void OnUpgradeClick();
  void UpdateUpgradeBtn();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;
  void AfterShow(const Params& parameters) override;

 private:
  static Morvik::PELLOCK::DataWorkshops* Workshops();
  static Morvik::PELLOCK::DataWorkshop* Workshop();
  static std::string WhatComesNext();
};

}  // namespace Morvik::UI::PELLOCK
