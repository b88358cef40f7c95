/*
 * Shows one kind of unit and sends the request to buy it. UpdateItem is the centre: it fetches the
 * price anew, fills the name and pictures, and lets UpdateButton choose between a price and an
 * unmet requirement, which share one place on the button. It runs when the unit's record changes,
 * when the resources change while the item is enabled, and after a purchase. The earning line is
 * refreshed apart from that, in WhenEnabled.
 */
#include "projects/merge/screens/shop/ItemShopUnitDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/resources/DataResources.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/screens/pieces/EarningLine.h"
#include "projects/merge/screens/pieces/ItemRequirementViewDunmarrows.h"
#include "projects/merge/screens/pieces/PriceViews.h"
#include "screens/rewards/ItemPriceView.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemShopUnitDunmarrows::Initialize(const Params& parameters) {
  unitData_ = parameters.Get<DataUnitMerge>();
  onShowDelegate_ = parameters.Get<ShowNoSlotCaptionDelegate>();
  dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  dataResources_ = GetDatas<DataResources>(ReferenceType::Resources);
  SetID(static_cast<int32_t>(unitData_->BuyNumber));
  UTExtensions::SafeSetPress(buttonBuy, this, &ItemShopUnitDunmarrows::OnBuyClick);
  unitData_->OnChangedItem.Add(this, &ItemShopUnitDunmarrows::UpdateItem);
  // Called by hand, because an earlier call would have returned without doing anything while
  // dataResources_ was empty. It subscribes to the resources and draws the item for the first
  // time.
  WhenEnabled();
}

void ItemShopUnitDunmarrows::WhenEnabled() {
  if (!dataResources_) return;
  // Removed before it is added, so that repeated calls, such as the one from Initialize, leave a
  // single subscription and one redraw for each change.
  dataResources_->OnChangedCollection.RemoveAll(this);
  dataResources_->OnChangedCollection.Add(this, &ItemShopUnitDunmarrows::UpdateItem);
  UpdateItem();
  ShowEarning();
}

void ItemShopUnitDunmarrows::WhenDisabled() {
  // A disabled item no longer follows the resources; WhenEnabled catches up with a full redraw.
  // The subscription to unitData_ stays until the item is destroyed.
  if (dataResources_) dataResources_->OnChangedCollection.RemoveAll(this);
}

void ItemShopUnitDunmarrows::WhenDestroyed() {
  if (unitData_) unitData_->OnChangedItem.RemoveAll(this);
}

void ItemShopUnitDunmarrows::UpdateItem() {
  ReferenceUnit* unit = unitData_->Reference();
  // Must be set before UpdateButton, since ShowPrice and UpdateButtonIcon read priceInfo_.
  priceInfo_ = unit->GetPrice(Payer());
  const bool isKnown = unitData_->OwnNumber() > 0;
  ExtensionMethods::SafeSetText(levelText, std::to_string(unit->level));
  ExtensionMethods::SafeSetText(unitName, isKnown ? ExtensionMethods::Translate(unit->Name()) : "??????");
  // If the unit has no such sprite, the icon keeps the one it had.
  if (engine::Sprite* sprite = unit->GetSprite({isKnown ? "slot" : "hidden", "hr"}))
    unitIcon->SetSprite(sprite);
  if (backImage) {
    backImage->SetEnabled(isKnown);
    if (engine::Sprite* sprite = unit->GetSprite({"slot", "hr"})) backImage->SetSprite(sprite);
  }
  // A price in ads counts as payable without asking Check; any other has to be covered by what the
  // payer holds.
  UpdateButton(priceInfo_->ResourceId() == "resources.ads" || priceInfo_->Check(Payer(), 1));
}

void ItemShopUnitDunmarrows::UpdateButton(bool priceCheck) {
  RequirementUnitLevel* requirement = unitData_->Reference()->requirement;
  // Two conditions stand before a sale: the player has had this unit, and its requirement is met.
  // If either fails, the requirement takes the place of the price, and ShowRequirement sets the
  // button's background itself.
  if (unitData_->OwnNumber() == 0 || !requirement->Check(Payer())) return ShowRequirement(requirement);
  ShowPrice();
  UpdateButtonIcon();
  buttonBuy->interactable = priceCheck || priceInfo_->ResourceId() == "resources.gems";
}

void ItemShopUnitDunmarrows::ShowPrice() {
  // The price and the requirement use the same placer, so each removes the other before it is
  // shown.
  if (requirementView_) requirementView_->DestroySelf();
  const std::string currency = priceInfo_->ResourceId();
  const UIItemType kind = currency == "resources.gold"   ? UIItemType::ItemPriceViewUnit
                          : currency == "resources.gems" ? UIItemType::ItemPriceViewUnitGem
                                                         : UIItemType::ItemPriceViewUnitADS;
  // The view is reused while the currency calls for the same kind. If a price goes from gold to
  // gems, the kind differs and the view is renewed.
  if (priceView_ && priceView_->ItemType() == kind) return priceView_->UpdateItem(priceInfo_);
  PriceViews::Renew(priceView_, kind, buyButtonPlacer, {priceInfo_, Payer()});
}

void ItemShopUnitDunmarrows::ShowRequirement(RequirementUnitLevel* requirement) {
  buttonBuy->interactable = false;
  if (priceView_) priceView_->DestroySelf();
  if (requirementView_) {
    requirementView_->UpdateItem(requirement);
  } else {
    requirementView_ = ExtensionMethods::Create<ItemRequirementViewDunmarrows>(
        UIItemType::ItemRequirement, buyButtonPlacer, {requirement, Payer()});
  }
  ExtensionMethods::SafeSetSprite(imageRequirement, requirement->Icon());
  if (btnBackImage) btnBackImage->SetSprite(imgUnavailableButton);
}

void ItemShopUnitDunmarrows::UpdateButtonIcon() {
  if (!btnBackImage) return;
  const std::string currency = priceInfo_->ResourceId();
  engine::Sprite* back = imgADSPriceButton;
  if (currency == "resources.gems") back = imgGemPriceButton;
  // Only gold changes its background with the balance: a price of 100 with 99 in hand gets
  // imgUnavailableButton. Gems and ads keep their own.
  if (currency == "resources.gold")
    back = priceInfo_->Check(Payer(), 1) ? imgGoldPriceButton : imgUnavailableButton;
  btnBackImage->SetSprite(back);
}

// Anew whenever the list is opened, since the upgrades beside it raise the earning.
void ItemShopUnitDunmarrows::ShowEarning() {
  const Params line = EarningLine(unitData_);
  // An existing line is initialized again with the new values, so there is never a second one
  // under the placer.
  if (earningView_) return earningView_->Initialize(line);
  earningView_ = ExtensionMethods::Create<IUIItem>(UIItemType::ItemEarningView, charactersPlacer, line);
}

void ItemShopUnitDunmarrows::OnBuyClick() {
  if (!priceInfo_->Check(Payer(), 1)) return;
  // With no free slot for the unit, the shop is told through its delegate and no purchase is
  // requested.
  if (!dataSlots_->GetFree()) return onShowDelegate_.call();
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy,
                           {ReferenceType::Units, unitData_->ReferenceId()});
  // Fetches the price again after the request, so the button doesn't keep the one from before it.
  UpdateItem();
}

void ItemShopUnitDunmarrows::Describe(engine::Type& type) {
  using Item = ItemShopUnitDunmarrows;
  type.Field("unitName", &Item::unitName);
  type.Field("levelText", &Item::levelText);
  type.Field("unitIcon", &Item::unitIcon);
  type.Field("backImage", &Item::backImage);
  type.Field("btnBackImage", &Item::btnBackImage);
  type.Field("imageRequirement", &Item::imageRequirement);
  type.Field("charactersPlacer", &Item::charactersPlacer);
  type.Field("buyButtonPlacer", &Item::buyButtonPlacer);
  type.Field("buttonBuy", &Item::buttonBuy);
  type.Field("imgGoldPriceButton", &Item::imgGoldPriceButton);
  type.Field("imgGemPriceButton", &Item::imgGemPriceButton);
  type.Field("imgADSPriceButton", &Item::imgADSPriceButton);
  type.Field("imgUnavailableButton", &Item::imgUnavailableButton);
}
ENGINE_TYPE(ItemShopUnitDunmarrows)

}  // namespace Morvik
