#pragma once

#include "core/messages/Subscriber.h"
#include "projects/traffic/screens/launch/garage/ItemUnitZinthar.h"
#include "ui/pages/Page.h"

namespace Morvik {
class DataItemsVelkarro;
class DataItemVelkarro;
}  // namespace Morvik

namespace Morvik::TRAFFIC {
class UnitPreviewVelkarro;
}

namespace Morvik::UI::ZINTHAR {

// A kit, a jet engine or a colour.
class ItemUnitUpgradeZinthar : public ItemForSaleZinthar {
 public:
  Ref<engine::Rectangle> rectStatePriced, rectStateBought, rectStateActive;  // one is shown
  Ref<engine::Rectangle> rectNoGradeIcon, rectGradesPlace;
  Ref<engine::TextGraphic> textGrade;
  Ref<engine::Image> imageIcon;
  Ref<ItemPrice> itemUpgradePrice;
  Ref<engine::TextGraphic> textName;
  Ref<engine::Rectangle> rectLockedState;
  Ref<engine::Button> buttonBuy, buttonSelect;
  Ref<SoundGetter> soundOnBuy, soundOnFail, soundOnSelect;
  Ref<MessageBoxParams> warningSuccess, warningFail;

  // Takes the item, its collection, and whether grades are shown.
  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemUnitUpgrade; }

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDestroyed() override { UpdateSubscription(false); }

 private:
  void UpdateData();
  void UpdateGrades();
  void UpdateState();
  void UpdateSubscription(bool state);
  void OnSelectClick();
  void OnBuyClick();

  Ref<DataItemVelkarro> data_;
  Ref<DataItemsVelkarro> dataSet_;
  bool withGrades_ = false;
};

// What the current car may wear, on three tabs. A tap tries a thing on; it is worn once it is paid.
class PanelCarUpgrades : public BehaviourBase, public Subscriber {
 public:
  Ref<engine::Button> buttonBuy;  // what is tried on
  Ref<ItemPrice> upgradePrice;
  Ref<engine::Rectangle> rectBuyPanel;
  Ref<engine::TextGraphic> textEarning;  // what the car pays with all that it wears
  std::string stringEarningKey = "launch_parts_hint";
  Ref<engine::Rectangle> rectUpgradeItems;
  std::string tabUpgradeId = "upgrades";
  Ref<engine::Rectangle> rectStyleItems;
  std::string tabStylesID = "styles";
  Ref<engine::Rectangle> rectColorItems;
  std::string tabColorsID = "colors";
  Ref<MessageBoxParams> warningSuccess, warningFail;
  Page pageOnFailAcceptBuy = Page::Store;
  Page pageOnFailReturn = Page::UnitUpgrade;
  Ref<SoundGetter> soundOnBuy, soundOnFail;

  std::string Description() override;
  void Reaction(Message message, const Params& parameters) override;
  void OnFailGoShop();

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;
  void WhenDestroyed() override;

 private:
  using Rows = std::vector<Ref<ItemUnitUpgradeZinthar>>;

  DataUnitVelkarro* DataUnit();
  DataItemsVelkarro* getCurDataSet();
  static Morvik::TRAFFIC::UnitPreviewVelkarro* Preview();
  void UpdateData();
  void UpdateStates();
  void UpdateBuyPanel();
  void UpdateEarning();
  void UpdatePreview();
  void UpdateItems(DataItemsVelkarro* dataList, Rows& rows, engine::Rectangle* parent, bool withGrades);
  void TakeOff();
  void OnBuyClick();

  std::string curTabID_;
  Rows itemsGrade_, itemsStyle_, itemsColor_;
  Ref<DataUnitVelkarro> data_;
};

}  // namespace Morvik::UI::ZINTHAR
