#pragma once

#include "ui/pages/UIBase.h"

namespace engine {
class Image;
class Slider;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataUnitsMerge;

// The best kind of unit so far, the one that comes next, and how much of it stands on the board already.
class PanelNextUnit : public UIBase {
 public:
  Ref<engine::Image> currentUnit;
  Ref<engine::Image> nextUnit;
  Ref<engine::TextGraphic> nextLevel;
  Ref<engine::TextGraphic> curLevel;
  Ref<engine::Slider> progress;

  // 1 and more when the next kind can be made. Each level below the best counts half as much.
  float Progress();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void OnChangeUnits();

  Link<DataUnitsMerge> dataUnits_;
};

}  // namespace Morvik
