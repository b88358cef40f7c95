#pragma once

#include <cstdint>
#include <vector>

#include "ui/windows/Window.h"

namespace engine {
class Image;
class Rectangle;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataFarm;
class DataSilo;
class DataSilos;
class IUIItemRect;

// The level of the silo, and the next one to buy.
class WindowSilo : public Window {
 public:
  Ref<engine::Button> btnClose;
  Ref<engine::Button> btnUpgrade;
  Ref<engine::TextGraphic> description;
  Ref<engine::TextGraphic> price;
  Ref<engine::TextGraphic> delta;
  Ref<engine::TextGraphic> status;
  Ref<engine::Image> iconPrice;
  Ref<engine::Image> iconMain;
  Ref<engine::Rectangle> levelsParent;
  int32_t soundUpgrade = -1;
  int32_t soundLevelUp = -1;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void AfterShow(const Params& parameters) override;

 private:
  DataFarm* Farm();
  DataSilos* Silos();
  void MakeLevelMarks();
  void UpdateUI();
  void ShowNext(DataSilo* next);
  void Upgrade();

  std::vector<Ref<IUIItemRect>> items_;  // a mark for each look of the silo
  std::vector<Ref<DataSilo>> markedLevels_;
  Link<DataFarm> farm_;
};

}  // namespace Morvik
