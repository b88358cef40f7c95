#pragma once

#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class Sprite;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class Data;
class DataSettingTraffic;
class DataUnitTraffic;
class ItemPlacerTraffic;
}  // namespace Morvik

namespace Morvik::UI::TRAFFIC {

// One stat of a car with its grades. It can be raised once, for money or for an advert, until it is shown
// anew.
class ItemUnitUpgradeTraffic : public ListItem {
 public:
  Ref<engine::Image> imageCharIcon;
  Ref<engine::TextGraphic> textCharName;
  Ref<engine::TextGraphic> textCurValue;
  Ref<engine::TextGraphic> textNextValue;
  Ref<engine::TextGraphic> textCurValueAdditional;
  Ref<engine::TextGraphic> textNextValueAdditional;
  Ref<engine::Rectangle> arrowPlace;
  Ref<engine::Rectangle> itemsPlacersPlace;
  Ref<engine::Button> buttonPriceBuy;
  Ref<engine::TextGraphic> textPriceValue;
  Ref<engine::Sprite> spriteTooDear;   // for that button, which then leads to an offer
  Ref<engine::SceneObject> offerMark;  // and says so
  Ref<engine::Button> buttonADSBuy;
  // One of these four is seen.
  Ref<engine::Rectangle> maxGradePlace;
  Ref<engine::Rectangle> priceBuyPlace;
  Ref<engine::Rectangle> aDSBuyPlace;
  Ref<engine::Rectangle> upgradeReadyPlace;
  Ref<UTView> view;

  // Takes the grade record, the car, and whether to stay as it is when it shows them already.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnitUpgrade; }
  std::string Description() const { return "[ItemUnitUpgrade] " + object->name; }

  bool Shows(DataSettingTraffic* line) const { return settingData_.Get() == line; }
  bool Upgraded() const;
  // Offers an advert also for a grade that is sold for money.
  void SetByADSRequest(bool value) { byADSRequest_ = value; }
  // For money.
  bool Upgrade();

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void WhenEnabled() override { UpdateState(); }
  void WhenDisabled() override;
  void WhenDestroyed() override { SetSubscription(false, nullptr); }

 private:
  void UpdateData(DataSettingTraffic* newData, DataUnitTraffic* newUnitData);
  void SetSubscription(bool state, DataSettingTraffic* newData);
  void UpdateState();
  void UpdateButtonState();
  void UpdatePrice();
  void UpdatePlacers();
  bool CanRaise() const;
  void OnPriceBuy();
  void OnRaised();
  void OnAfterPricePay(bool result);
  void OnADSBuy();
  void AfterPay(bool result);
  void OnViewComplete(UTView* source, UIAnimationEvent event);

  std::vector<Ref<ItemPlacerTraffic>> itemsPlacer_;
  Ref<DataSettingTraffic> settingData_;
  Ref<DataUnitTraffic> unitData_;
  Ref<Data> money_;
  int64_t lastGrade_ = 0;  // when the record came
  bool byADSRequest_ = false;
  double raisedAt_ = -1;
};

}  // namespace Morvik::UI::TRAFFIC
