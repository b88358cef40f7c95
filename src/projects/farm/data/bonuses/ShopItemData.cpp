/*
 * Wraps a grade of a bonus, an action or a time warp as one kind of offer, so that the shop can
 * show and sell it without asking which it is. Each constructor keeps its record twice, under its
 * own type and as data_, from which name and icon are read, and ends with SetPrice, which looks up
 * the resource that pays. Buy leaves the payment to the wrapped record and then counts and
 * announces the purchase.
 */
#include "projects/farm/data/bonuses/ShopItemData.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/offers/DataAction.h"
#include "economy/resources/DataResource.h"
#include "economy/timers/DataTimeWarp.h"
#include "engine/objects/Text.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/bonuses/DataBonusFarm.h"
#include "projects/farm/data/plants/DataPlant.h"
#include "projects/farm/data/plots/DataSlotFarm.h"
#include "ui/pages/Page.h"

namespace Morvik {

ShopItemData::ShopItemData(DataBonusFarm* bonus, ReferenceBonusGrade* grade)
    : bonus_(bonus), grade_(grade), data_(bonus), id_(bonus->ReferenceId() + "_" + grade->Id()) {
  if (DataSlotFarm* plot = bonus->Plot()) plant_ = plot->DataPlant();
  SetPrice(grade->price);
}

ShopItemData::ShopItemData(DataAction* action)
    : action_(action), data_(action), id_("action_" + action->ReferenceId()) {
  SetPrice(As<ReferencePriceResource>(action->Reference()->Price()));
}

ShopItemData::ShopItemData(DataTimeWarp* timeWarp)
    : timeWarp_(timeWarp), data_(timeWarp), id_("timeWarp_" + timeWarp->ReferenceId()) {
  SetPrice(timeWarp->Reference()->price);
}

void ShopItemData::SetPrice(ReferencePriceResource* price) {
  price_ = price;
  if (price) resource_ = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, price->ResourceId());
  // Stores the first answer, so that an offer which is affordable from the start doesn't count as
  // newly affordable.
  enoughMoneyPrevious_ = EnoughMoney();
}

std::string ShopItemData::ResourceID() { return bonus_ ? price_->ResourceId() : ""; }

std::string ShopItemData::Name() {
  auto* reference = As<ReferenceName>(data_->Reference());
  return reference ? reference->name : "";
}

std::string ShopItemData::Icon() {
  auto* reference = As<ReferenceIcon>(data_->Reference());
  const std::string icon = reference ? reference->Icon() : "";
  // The plant on the plot lends its icon only when the record has none of its own.
  return icon.empty() && plant_ && plant_->Reference() ? plant_->Reference()->Icon() : icon;
}

bool ShopItemData::EnoughMoney() { return resource_ && price_ && price_->Amount() <= resource_->Value(); }

// Each call replaces the remembered answer. With a price of 100 and 50 owned it is false; at 120
// it is true once, then false until the amount has been seen below 100 again.
bool ShopItemData::JustGotMoney() {
  const bool enough = EnoughMoney();
  return !std::exchange(enoughMoneyPrevious_, enough) && enough;
}

bool ShopItemData::Buy(IPayer* payer, bool confirmed) {
  const std::string currency = resource_ ? resource_->ReferenceId() : "";
  // Nothing is paid yet: the confirm page gets this offer, and the caller is told that it wasn't
  // bought.
  if (!confirmed && currency == "resources.gems") {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::PurchaseConfirm, Page::Shop, this});
    return false;
  }
  const bool isBought = bonus_    ? bonus_->Buy(payer)
                        : action_ ? action_->Buy(payer)
                                  : timeWarp_ && timeWarp_->Buy(payer);
  if (!isBought) return false;

  const char* counterId = currency == "resources.gold"    ? "resources.shopGold"
                          : currency == "resources.seeds" ? "resources.shopSeeds"
                                                          : nullptr;
  // Purchases in other currencies, such as gems, have no counter but are announced all the same.
  if (counterId) {
    if (auto* counter = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, counterId))
      counter->Increment(1);
  }
  ExtensionsBase::Reaction(StaticType::UI, Message::NewPopup, {PopupType::Purchase, currency});
  return true;
}

}  // namespace Morvik
