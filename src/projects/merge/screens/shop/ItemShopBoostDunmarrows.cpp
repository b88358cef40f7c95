/*
 * Shows a time warp with its price and its reward, and buys it on a click. Initialize ties the
 * item to the player's record, whose changes run UpdateItem; this redraws the texts, renews the
 * two price views and sets whether the button can be pressed. A click checks the conditions again,
 * sends the purchase and then asks for the congratulation page.
 */
#include "projects/merge/screens/shop/ItemShopBoostDunmarrows.h"

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/timers/DataTimeWarp.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "screens/rewards/ItemPriceView.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

// The parameters must hold the warp's record. The button gets two handlers, one for the sound and
// one for the purchase.
void ItemShopBoostDunmarrows::Initialize(const Params& parameters) {
  warp_ = parameters.Get<DataTimeWarp>();
  if (buyButton) buyButton->clicked.Add(this, [this] { PlaySound(soundOnBuyClick); });
  UTExtensions::SafeSetPress(buyButton, this, &ItemShopBoostDunmarrows::OnBuyClick);
  warp_->OnChangedItem.Add(this, &ItemShopBoostDunmarrows::UpdateItem);
  UpdateItem();
}

void ItemShopBoostDunmarrows::WhenDestroyed() {
  // The link is still empty if the item is destroyed before Initialize.
  if (warp_) warp_->OnChangedItem.RemoveAll(this);
}

void ItemShopBoostDunmarrows::UpdateItem() {
  ReferenceTimeWarp* warp = warp_->Reference();
  ExtensionMethods::SafeSetSprite(warpIcon, warp->Icon());
  ExtensionMethods::SafeSetText(warpNameText, ExtensionMethods::Translate(warp->Name()));
  ExtensionMethods::SafeSetText(descriptionText, ExtensionMethods::Translate(warp->description));
  // A missing price or reward is logged and the rest of the item is still updated.
  if (warp->price) {
    UpdatePriceView(warp->price, priceViewGemItem_, itemGemPricePlacer, UIItemType::ItemPriceViewBoostShop);
  } else {
    DebugTools::Error(this, DebugSubject::DEV1, "Can not get gem price for {0}! Gem Price is Null",
                      warp_->Id());
  }
  if (warp->reward) {
    UpdatePriceView(warp->reward, priceViewRewardItem_, itemRewardPricePlacer,
                    UIItemType::ItemPriceViewGetBoost);
  } else {
    DebugTools::Error(this, DebugSubject::DEV1, "Can not get gold price for {0}! Reward Price is Null",
                      warp_->Id());
  }
  // A warp that would earn nothing for this payer can't be pressed, even if its price could be
  // paid.
  UTExtensions::SafeSetInteractable(
      buyButton, warp_->Earns(Payer()) && (!warp->price || warp->price->Check(Payer(), 1)));
}

// Takes the view by reference, so that the one made on the first call lands in the caller's field
// and is updated from then on. The placer and kind matter only for that first call.
void ItemShopBoostDunmarrows::UpdatePriceView(IPrice* price, Ref<ItemPriceView>& view,
                                              engine::Transform* placer, UIItemType kind) {
  if (view) return view->UpdateItem(price);
  view = ExtensionMethods::Create<ItemPriceView>(kind, placer, {price, Payer()});
}

void ItemShopBoostDunmarrows::OnBuyClick() {
  ReferenceTimeWarp* warp = warp_->Reference();
  // The item listens to its warp and not to the player's resources, so what UpdateItem found may
  // have changed by the time of the click.
  if (!warp_->Earns(Payer()) || !warp->price->Check(Payer(), 1)) return;
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy, {ReferenceType::TimeWarps, warp->Id()});
  // Sent after the purchase; the page is given the warp's reward to show.
  ExtensionsBase::Reaction(StaticType::UI, Message::SetPage,
                           {Page::CongratulationBoost, warp->reward.Get(), Page::BoostShop});
  UpdateItem();
}

void ItemShopBoostDunmarrows::Describe(engine::Type& type) {
  using Item = ItemShopBoostDunmarrows;
  type.Field("warpNameText", &Item::warpNameText);
  type.Field("descriptionText", &Item::descriptionText);
  type.Field("warpIcon", &Item::warpIcon);
  type.Field("itemGemPricePlacer", &Item::itemGemPricePlacer);
  type.Field("itemRewardPricePlacer", &Item::itemRewardPricePlacer);
  type.Field("buyButton", &Item::buyButton);
  type.Field("soundOnBuyClick", &Item::soundOnBuyClick);
}
ENGINE_TYPE(ItemShopBoostDunmarrows)

}  // namespace Morvik
