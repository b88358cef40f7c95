#pragma once

#include "ui/lists/UTItem.h"

namespace engine {
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik::PELLOCK {
class DataUnitPellock;
}

namespace Morvik::UI::PELLOCK {

// A car in the list, and whether the player has got it. It follows the changes of its record.
class ItemUnitInfoPellock : public UTItem {
 public:
  Ref<engine::Image> imageUnitIcon;  // without the car, the variant "locked" of its picture
  Ref<engine::TextGraphic> textLevelUnit;
  // One of these three is shown.
  Ref<engine::Rectangle> rectUnlockedPlace, rectLockedPlace;
  Ref<engine::Rectangle> rectADSPlace;  // it could be bought
  Ref<engine::TextGraphic> textUnlockedCount;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnitInfo; }
  void UpdateData(Morvik::PELLOCK::DataUnitPellock* record);
  void UpdateState();

  static void Describe(engine::Type& type);

 private:
  void UpdateSubscription(Morvik::PELLOCK::DataUnitPellock* record);

  Ref<Morvik::PELLOCK::DataUnitPellock> dataUnit_;
};

}  // namespace Morvik::UI::PELLOCK
