#pragma once

#include "ui/pages/UIBase.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {

class DataResource;
class DataSlots;
class DataUnitMerge;
class DataUnitsMerge;
class ReferenceSettingsLevelHelper;

// Buys a unit of the kind that suits the player's progress, straight onto the board.
class ButtonFastBuyUnitDunmarrows : public UIBase {
 public:
  Ref<engine::Button> button;
  Ref<engine::Image> iconUnit;
  Ref<engine::TextGraphic> level;
  Ref<engine::TextGraphic> price;
  Ref<engine::Transform> noSlotsCaptionPanel;  // shown when the board is full
  int32_t timeToShowNoSlotCaption = 2;         // seconds
  int32_t soundNoParking = 12;

  void OnFastBuyClick();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void UpdateInfo();
  void FastBuy();
  void ShowNoSlotCaption();
  Routine OnShowNoSlotCaption();

  Link<DataUnitsMerge> dataUnits_;
  Link<DataSlots> dataSlots_;
  Link<DataResource> dataGold_;
  Ref<ReferenceSettingsLevelHelper> settingsLevelHelper_;
  Link<DataUnitMerge> currentFastBuyUnit_;
  Routine caption_;
};

}  // namespace Morvik
