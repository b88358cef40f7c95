/*
 * Fills a shelf with the visible objects of one group and sells the picked one. AfterShow creates
 * the items once, then sorts them and selects the current one at each showing. Selecting sends
 * ItemClick, which Reaction turns into the new dataUnit_. SetupCurrentPurchase moves the
 * subscriptions to that record, and from then on a change in it or in the resource of its price
 * runs UpdateInfo, which refreshes the name, the informer and the purchase controls.
 */
#include "projects/crowd/screens/shop/WindowObjectsCrowdShop.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ToggleGroup.h"
#include "projects/crowd/data/objects/DataObjectCrowd.h"
#include "projects/crowd/screens/shop/ItemObjectCrowd.h"
#include "projects/crowd/screens/shop/ItemSkinInformer.h"
#include "screens/rewards/ItemPriceView.h"
#include "services/ads/RequestADSType.h"
#include "ui/lists/DragSnapper.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void WindowObjectsCrowdShop::WhenCreated() {
  Window::WhenCreated();
  UTExtensions::SafeSetPress(purchaseButtonMoney, this, &WindowObjectsCrowdShop::OnPurchaseMoneyClick);
}

DataObjectsCrowd* WindowObjectsCrowdShop::Objects() {
  // A failed lookup is tried again at the next call; a found collection is kept, so a later change
  // of refType has no effect on it.
  if (!dataObjects_) dataObjects_ = GetDatas<DataObjectsCrowd>(refType);
  return dataObjects_;
}

void WindowObjectsCrowdShop::Reaction(Message message, const Params& parameters) {
  if (message == Message::ItemClick) {
    // Clicks on objects of another type are dropped, and no ItemClick reaches the base class.
    if (parameters.Get<ReferenceType>() == refType) SetupCurrentPurchase(parameters.Get<DataObjectCrowd>());
    return;
  }
  Window::Reaction(message, parameters);
}

// Whatever parameters the caller gives, the base class gets an empty set.
void WindowObjectsCrowdShop::Close(float timeout, const Params&) { Window::Close(timeout, {}); }

void WindowObjectsCrowdShop::AfterShow(const Params& parameters) {
  Window::AfterShow(parameters);
  // isFilled_ stays false here, so the next showing tries again to fill the shelf.
  if (!Objects()) return;
  if (!isFilled_) MakeItems();
  isFilled_ = true;
  // Sorting comes before selecting, because SelectCurrent may fall back on the first child of
  // root.
  UpdateItemsOrders();
  SelectCurrent();
}

void WindowObjectsCrowdShop::AfterHide(const Params& parameters) {
  Window::AfterHide(parameters);
  // A hide before firstHideComplete is set asks for no ad.
  if (firstHideComplete)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestADS,
                             {RequestADSType::Interstitial, std::string("skins")});
}

// The shelf

void WindowObjectsCrowdShop::MakeItems() {
  for (DataObjectCrowd* object : Objects()->GetItems(group)) {
    // Visibility is judged only when the shelf is filled. A hidden object has no entry in items_,
    // so each lookup there has to allow for a miss.
    if (object->Visible(Payer()))
      items_.set(object->Id(), ExtensionMethods::Create<UI::ItemObjectCrowd>(UIItemType::ItemObject, root,
                                                                             {object, skinsToggleGroup}));
  }
  if (dragger) dragger->SetItemCount(static_cast<int32_t>(items_.size()));
}

// What the player has comes first.
void WindowObjectsCrowdShop::UpdateItemsOrders() {
  // Sorts a copy, so the order in the collection stays as it is.
  Records sorted = Objects()->GetItems(group);
  // Availability outweighs Order: an available object with Order 9 stands before a locked one with
  // Order 1. Objects equal in both keep the collection's order, thanks to the stable sort.
  std::stable_sort(sorted.begin(), sorted.end(), [](const auto& a, const auto& b) {
    const bool has = a->Available(Payer());
    if (has != b->Available(Payer())) return has;
    return a->Reference()->Order() < b->Reference()->Order();
  });
  int32_t place = 0;
  for (DataObjectCrowd* object : sorted) {
    const auto* item = items_.find(object->Id());
    if (item && *item) (*item)->transform->SetSiblingIndex(place);
    place++;
  }
}

void WindowObjectsCrowdShop::SelectCurrent() {
  DataObjectCrowd* current = Objects()->GetCurrent(group);
  // The current object may have no item, as hidden ones get none; the first child is then picked
  // instead.
  const auto* item = current ? items_.find(current->Id()) : nullptr;
  if (item && *item) return (*item)->Select(true);
  // Nothing of this kind is in use.
  if (root->ChildCount()) root->Child(0)->object->Get<UI::ItemObjectCrowd>()->Select(true);
}

// The picked one

void WindowObjectsCrowdShop::SetupCurrentPurchase(DataObjectCrowd* object) {
  // One constant serves both adding and removing, so that the removal names exactly the handler
  // that was added.
  constexpr auto update = &WindowObjectsCrowdShop::UpdateInfo;
  // The old record has to be released before dataUnit_ changes, since its price resource is
  // reached through it. Picking the same object twice removes and adds the handlers again, which
  // leaves one subscription and not two.
  if (dataUnit_) {
    dataUnit_->OnChangedItem.Remove(this, update);
    ExtensionMethods::SafeUnsubscribe(dataUnit_->Reference()->priceResource->resource, this, update);
  }
  dataUnit_ = object;
  if (dataUnit_) {
    dataUnit_->OnChangedItem.Add(this, update);
    // The player's amount of the resource can change while the object stays picked, and the buy
    // button has to follow.
    ExtensionMethods::SafeSubscribe(dataUnit_->Reference()->priceResource->resource, this, update);
  }
  UpdateInfo();
}

void WindowObjectsCrowdShop::UpdateInfo() {
  if (!dataUnit_ || !dataUnit_->Reference()) return;
  ExtensionMethods::SafeSetText(skinNameText, ExtensionMethods::Translate(dataUnit_->Reference()->Name()));
  if (skinInformer_) {
    // Only the record is passed on; the informer got the collection when it was created and keeps
    // it.
    skinInformer_->UpdateItem(dataUnit_);
  } else {
    skinInformer_ = ExtensionMethods::Create<CROWD::ItemSkinInformer>(
        UIItemType::ItemSkinInformer, skinInformerPlacer, {dataUnit_, Objects()});
  }
  ShowPurchase();
}

void WindowObjectsCrowdShop::ShowPurchase() {
  // Relies on UpdateInfo having checked both the record and its reference.
  ReferenceObjectCrowd* reference = dataUnit_->Reference();
  // For an object that is available or can't be bought, all three containers below are hidden
  // together, and the price isn't touched.
  const bool isForSale = !dataUnit_->Available(Payer()) && reference->CanBuy();
  ExtensionMethods::SafeSetGOstate(purchaseButtonParent, isForSale);
  ExtensionMethods::SafeSetGOstate(adsButtonParent, isForSale);
  ExtensionMethods::SafeSetGOstate(buttonsParent, isForSale);
  if (!isForSale) return;
  // When the check of the price fails, the button stays visible but can't be pressed.
  UTExtensions::SafeSetInteractable(purchaseButtonMoney, reference->priceResource->Check(Payer(), 1));
  // One price view serves each object picked in turn; it is created at the first one for sale.
  if (itemPrice_) return itemPrice_->UpdateItem(reference->priceResource);
  itemPrice_ = ExtensionMethods::Create<ItemPriceView>(UIItemType::ItemPriceView, priceParent,
                                                       {reference->priceResource});
}

// Redraws nothing itself: the window follows the purchase through the subscriptions made in
// SetupCurrentPurchase.
void WindowObjectsCrowdShop::OnPurchaseMoneyClick() {
  // The first of two quick clicks has bought it already.
  if (dataUnit_ && !dataUnit_->Bought()) dataUnit_->Buy(Payer());
}

void WindowObjectsCrowdShop::Describe(engine::Type& type) {
  type.Field("dragger", &WindowObjectsCrowdShop::dragger);
  type.Field("purchaseButtonMoney", &WindowObjectsCrowdShop::purchaseButtonMoney);
  type.Field("priceParent", &WindowObjectsCrowdShop::priceParent);
  type.Field("purchaseButtonParent", &WindowObjectsCrowdShop::purchaseButtonParent);
  type.Field("buttonsParent", &WindowObjectsCrowdShop::buttonsParent);
  type.Field("adsButtonParent", &WindowObjectsCrowdShop::adsButtonParent);
  type.Field("skinInformerPlacer", &WindowObjectsCrowdShop::skinInformerPlacer);
  type.Field("root", &WindowObjectsCrowdShop::root);
  type.Field("skinsToggleGroup", &WindowObjectsCrowdShop::skinsToggleGroup);
  type.Field("skinNameText", &WindowObjectsCrowdShop::skinNameText);
  type.Field("refType", &WindowObjectsCrowdShop::refType);
  type.Field("group", &WindowObjectsCrowdShop::group);
}
ENGINE_TYPE(WindowObjectsCrowdShop)

}  // namespace Morvik
