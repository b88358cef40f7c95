#pragma once

#include "engine/maths/Color.h"
#include "ui/windows/UTWindow.h"

namespace engine {
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataItemsVelkarro;
class DataUnitsVelkarro;
class DataUnitVelkarro;
class ItemPrice;
class MessageBoxParams;
}  // namespace Morvik

namespace Morvik::UI::ZINTHAR {

class ItemUnitZinthar;

// All launch cars: what one of them pays, and to buy and choose it. The car that is looked at need not be the
// one that is driven.
class WindowGarageZinthar : public UTWindow {
 public:
  Ref<engine::Button> buttonNextCar, buttonPreCar;
  Ref<engine::Button> buttonSelect;
  Ref<engine::Button> buttonMode;  // to what the car may wear
  Ref<engine::Button> buttonBuy;
  Ref<ItemPrice> itemCarPrice;
  Ref<ItemUnitZinthar> itemUnit;
  Ref<engine::TextGraphic> textEarningCoef;
  std::string stringEarningKey = "label_earning_rate";
  // What the car pays that is driven, while another one is looked at.
  Ref<engine::TextGraphic> textDrivenEarning;
  std::string stringDrivenEarningKey = "label_earning_driven";
  Ref<MessageBoxParams> warningSuccess, warningFail;
  // What the thing that is being tried on would change.
  Ref<engine::TextGraphic> textAdditionalEarn;
  Ref<engine::Image> imageBonusSign;
  Ref<engine::Image> imageArrow;
  Ref<engine::Sprite> spritePlus, spriteMinus;
  engine::Color colorPositiveSign{0, 1, 0, 1};
  engine::Color colorNegativeSign{1, 0, 0, 1};
  Ref<engine::Rectangle> rectAdditionalBonus;
  bool requireViewUpdate = false;  // the car on show follows each change
  Ref<SoundGetter> soundOnBuy, soundOnFail;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;
  void WhenDestroyed() override;
  void AfterShow(const Params& parameters) override;
  void AfterHide(const Params& parameters) override;

 private:
  DataUnitsVelkarro* DataUnits();
  void UpdateData();
  void UpdateEarning();
  void UpdateBonus();
  double GetCurBonus();
  bool CheckSelectedCurrent(DataItemsVelkarro* data);
  // Back to the car that is driven.
  void SelectCurrent();
  void Browse(DataUnitVelkarro* car);
  void OnNextCar();
  void OnPreCar();
  void OnSelectCar();
  void OnMode();
  void OnBuyClick();
  void OnFailGoShop();

  Link<DataUnitsVelkarro> dataUnits_;
  Ref<DataUnitVelkarro> selectedUnit_;
};

}  // namespace Morvik::UI::ZINTHAR
