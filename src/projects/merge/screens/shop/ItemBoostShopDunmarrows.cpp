/*
 * Shows one grade of a bonus with its icon, text and price, and sends a purchase request when its
 * button is pressed. The grade is fixed in Initialize, while UpdateItem renews whatever depends on
 * the price. It subscribes to no data, so it refreshes itself only at the start and after its own
 * click.
 */
#include "projects/merge/screens/shop/ItemBoostShopDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/ReferenceBonusGrade.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/screens/pieces/PriceViews.h"
#include "screens/rewards/ItemPriceView.h"
#include "screens/wallet/PayableButton.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

// The parameters must hold a grade, which is used unchecked here and in the later calls.
void ItemBoostShopDunmarrows::Initialize(const Params& parameters) {
  bonusData_ = parameters.Get<ReferenceBonusGrade>();
  UTExtensions::SafeSetPress(buttonBuy, this, &ItemBoostShopDunmarrows::OnBuyClick);
  ExtensionMethods::SafeSetSprite(unitIcon, bonusData_->Icon());
  ExtensionMethods::SafeSetText(descriptionText, ExtensionMethods::Translate(bonusData_->Description()));
  UpdateItem();
}

void ItemBoostShopDunmarrows::UpdateItem() {
  ReferencePrice* price = bonusData_->price;
  // A grade without a price can't be bought here: its button is hidden and the name, which comes
  // from the price, is left as it was.
  ExtensionMethods::SafeSetGOstate(buttonBuy, price);
  if (!price) return;
  ExtensionMethods::SafeSetText(unitName, ExtensionMethods::Translate(price->TextLeft()));
  PriceViews::Renew(buttonBuyItem_, UIItemType::ItemPriceView, buttonContextPlacer, {price, Payer()});
  PayableButton::SetPrice(buttonBuy, price);
}

void ItemBoostShopDunmarrows::OnBuyClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy,
                           {ReferenceType::PermatentBonuses, bonusData_->Id()});
  // Needed because no change event reaches this item; the price view would otherwise keep showing
  // the state before the click.
  UpdateItem();
}

void ItemBoostShopDunmarrows::Describe(engine::Type& type) {
  using Item = ItemBoostShopDunmarrows;
  type.Field("unitName", &Item::unitName);
  type.Field("descriptionText", &Item::descriptionText);
  type.Field("unitIcon", &Item::unitIcon);
  type.Field("buttonBuy", &Item::buttonBuy);
  type.Field("buttonContextPlacer", &Item::buttonContextPlacer);
}
ENGINE_TYPE(ItemBoostShopDunmarrows)

}  // namespace Morvik
