#pragma once

#include <string>
#include <vector>

#include "economy/prices/ReferencePriceAds.h"
#include "ui/controls/ObjectState.h"
#include "ui/lists/ListItem.h"
#include "ui/views/UTView.h"

namespace engine {
class Button;
class Image;
class TextGraphic;
}  // namespace engine

namespace Morvik {
class DataResource;
class DataWeapon;
class DataWeapons;
class ImageColorSwitcher;
class ItemPrice;
class SoundGetter;
}  // namespace Morvik

namespace Morvik::UI::KRV {

// A weapon in the shop. A purchase and an upgrade are the same: each adds a grade and takes the weapon in
// hand.
class ItemShopKRV : public ListItem {
 public:
  Ref<engine::TextGraphic> itemName;
  Ref<engine::TextGraphic> itemLevel;      // its grade, from the second on
  Ref<engine::TextGraphic> itemLockLevel;  // the player's level that it asks for
  Ref<engine::Image> itemIcon;
  Ref<ItemPrice> itemPrice;
  Ref<engine::TextGraphic> damageValue;
  Ref<engine::TextGraphic> critValue;
  Ref<engine::TextGraphic> buttonHeaderLabel;
  std::string buyKey = "label_buy";
  std::string upgradeKey = "label_upgrade";
  std::string lvlKey = "label_lvl";
  Ref<engine::Button> itemButton;  // takes it in hand
  Ref<engine::Button> buyButton;
  Ref<engine::Button> buyADSButton;  // upgrades for an advert, when the money is short
  Ref<engine::Rectangle> pricePlace;
  Ref<engine::Rectangle> lockedPlace;
  Ref<engine::Rectangle> rectADSPlace;
  std::vector<Ref<ImageColorSwitcher>> colorSwitchers;  // they show one of these states
  ObjectState stateCommon = ObjectState::Enabled;
  ObjectState stateUsed = ObjectState::Selected;
  ObjectState stateLocked = ObjectState::Locked;
  ObjectState stateADS = ObjectState::ADSPriced;
  ObjectState statePriced = ObjectState::Priced;
  Ref<ReferencePriceAds> adsPrice = New<ReferencePriceAds>();
  int32_t digitsCount = 5;  // before a number is shortened
  Ref<SoundGetter> buySound;
  Ref<UTView> view;

  void Initialize(const Params& parameters) override;
  UIItemType ItemType() override { return UIItemType::ItemShop; }
  DataWeapon* Weapon() const { return weapon_; }

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void UpdateData();
  void UpdateState();
  void UpdateButtonState();
  void SwitchStates();
  ObjectState State();
  bool IsAffordable();
  bool HasLevel();
  bool IsAdvertReady();
  Routine PlayADSTime();

  void TweenItemBtn();
  void OnItemClick();
  void OnBuyClick();
  void OnBuyADSClick();
  void OnAfterADSPay(bool result);
  DataWeapons* Weapons();

  Ref<DataWeapon> weapon_;
  Link<DataResource> money_;  // that pays for it
  Link<DataWeapons> weapons_;
  Routine adsTimerPlay_;
};

}  // namespace Morvik::UI::KRV
