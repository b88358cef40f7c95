#pragma once

#include "ui/controls/ObjectState.h"
#include "ui/lists/UTItem.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataUnitsVelkarro;
class DataUnitVelkarro;
class ImageColorSwitcher;
class ItemCharacterView;
class ItemPrice;
class MessageBoxParams;
class SoundGetter;
}  // namespace Morvik

namespace Morvik::UI::ZINTHAR {

// A row for a thing that can be bought. Its colours tell whether it is owned and whether it is looked at.
class ItemForSaleZinthar : public UTItem {
 public:
  std::vector<Ref<ImageColorSwitcher>> imageColorSwitchers;
  ObjectState stateBought = ObjectState::Enabled;
  ObjectState stateLocked = ObjectState::Locked;
  ObjectState stateSelected = ObjectState::Selected;
  ObjectState stateSelectedLocked = ObjectState::Selected;

  static void Describe(engine::Type& type);

 protected:
  void Show(bool isBought, bool isBrowsed);
};

// Name, picture and stats of a car.
class ItemUnitZinthar : public UTItem {
 public:
  Ref<engine::TextGraphic> textCaption;
  Ref<engine::Image> imageIcon;
  Ref<engine::Rectangle> charactersPlace;
  std::vector<Ref<ItemCharacterView>> itemsCharacter;

  // Takes the DataUnitVelkarro.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnitInfo; }
  void UpdateData();

  static void Describe(engine::Type& type);

 private:
  Ref<DataUnitVelkarro> dataUnit_;
};

// A car in the list of the garage.
class ItemUnitListZinthar : public ItemForSaleZinthar {
 public:
  Ref<engine::TextGraphic> textCarName;
  Ref<ItemPrice> priceUnit;
  Ref<engine::Image> imageIcon;
  Ref<engine::Rectangle> rectStatePriced, rectStateBought, rectStateActive;  // one is shown
  Ref<engine::Rectangle> rectNamePlace, rectPricePlace;
  Ref<engine::Button> buttonBuy, buttonSelect;
  Ref<SoundGetter> soundOnSelect;
  Ref<MessageBoxParams> warningSuccess, warningFail;

  // Takes the DataUnitVelkarro.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnitListInfo; }
  void UpdateData();
  void UpdateState();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDestroyed() override { Unsubscribe(); }

 private:
  DataUnitsVelkarro* DataUnits();
  void Unsubscribe();
  void OnSelect();
  void OnBuyClick();

  Ref<DataUnitVelkarro> dataUnit_;
  Link<DataUnitsVelkarro> dataUnits_;
};

}  // namespace Morvik::UI::ZINTHAR
