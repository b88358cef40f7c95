/*
 * Draws one offer of the shop and sells it. Initialize stores the offer and renders it through
 * UpdateItem, which runs again when either currency changes or the language does, so it has to
 * stay repeatable. A press tries to buy: success reports both sides of the trade, and a refusal
 * opens the box about the missing currency. The page that follows a purchase is not opened here
 * but by the window, which listens to the offer's OnFinal.
 */
#include "projects/skelvane/screens/shop/ItemShopSkelvane.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceName.h"
#include "economy/offers/DataAction.h"
#include "economy/offers/ReferenceActionBase.h"
#include "economy/prices/IPrice.h"
#include "economy/prices/Reports.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/ColorGetter.h"
#include "projects/skelvane/data/workshop/MissingResourceBox.h"
#include "ui/pages/IUI.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

void ItemShopSkelvane::Initialize(const Params& parameters) {
  SetIndex(std::max(0, parameters.Get<int32_t>()));
  offer = parameters.Get<DataAction>();
  ExtensionMethods::SafeSetColor(buttonBG, colorAction);
  UpdateItem();
  // UpdateItem doesn't touch hotEffect, so it is switched off here, once for each offer.
  ExtensionMethods::SafeSetGOstate(hotEffect, false);
}

void ItemShopSkelvane::WhenStarted() {
  // The price text is made for the payer, so the card is drawn again when either of his currencies
  // changes.
  ExtensionMethods::SafeSubscribe(hardResource, this, &ItemShopSkelvane::UpdateItem);
  ExtensionMethods::SafeSubscribe(softResource, this, &ItemShopSkelvane::UpdateItem);
}

void ItemShopSkelvane::UpdateItem() {
  // A change of currency or language can arrive before the card has an offer; the widgets then
  // stay as they are.
  if (!offer) return;
  ReferenceActionBase* reference = offer->Reference();
  ExtensionMethods::SafeSetGOstate(multirewardCaptionPlace, false);
  ExtensionMethods::SafeSetGOstate(bestsellerPlace, false);
  ExtensionMethods::SafeSetSprite(icon, reference->GetIcon());
  if (changingBGSprites) {
    // The parity of ID() chooses: 0 and 2 take the even sprite, 1 and 3 the odd one.
    ExtensionMethods::SafeSetSprite(imageBG, ID() % 2 == 0 ? evenBGSprite.Get() : oddBGSprite.Get());
  } else {
    ExtensionMethods::SafeSetSprite(imageBG, reference->GetIcon({"bg"}));
  }
  ExtensionMethods::SafeSetText(priceAmountText, reference->Price()->GetAmountString(Payer()));
  ExtensionMethods::SafeSetSprite(priceValutaIcon, reference->Price()->GetIcon({}));
  ExtensionMethods::SafeSetGOstate(priceValutaIconPlace, true);
  ExtensionMethods::SafeSetText(resourceAmount, engine::ToText(reference->Reward()->Amount()));
  // The name is translated at the moment of drawing, which is why a change of language needs a
  // whole UpdateItem.
  ExtensionMethods::SafeSetText(resourceNameText,
                                ExtensionMethods::Translate(reference->GetString({"name"})));
}

void ItemShopSkelvane::Localize() {
  UpdateItem();
  // UpdateItem leaves warningPlace alone, so it is put out separately.
  ExtensionMethods::SafeSetGOstate(warningPlace, false);
}

void ItemShopSkelvane::OnClick() {
  // A purchase leads to the page of its reward, so the second press of a double tap finds the shop closed.
  if (!offer || UI()->CurrentPage() == Page::PurchaseBought) return;
  // The result of Buy picks the branch, while the click event below is sent after both. A press
  // that was turned away above sends nothing.
  if (offer->Buy(Payer())) {
    ReportPurchase();
  } else {
    WarnOfMissingMoney();
  }
  Reports::SendEvent("item_shop_click", {{"item_id", offer->ReferenceId()}, {"type", "action"}});
}

void ItemShopSkelvane::ReportPurchase() {
  Reports::SendCurrency("soft_currency", "iap", offer->ReferenceId(), offer->Reference()->Reward()->Amount());
  // The sign gives the direction: an offer of 1000 for a price of 50 reports 1000 gained and -50
  // spent.
  Reports::SendCurrency("hard_currency", "iap", offer->ReferenceId(), -offer->Reference()->Price()->Amount());
}

void ItemShopSkelvane::WarnOfMissingMoney() {
  // The shortfall is worked out for the current payer at the time of the press, and the box gets
  // it along with the hard currency's reference.
  const double missing = offer->Reference()->Price()->GetDelta(Payer());
  MessageBoxParams* box = MissingResourceBox::For(hardResource.GetRef<ReferenceName>(), missing,
                                                  noResourceCaptionKey, noResourceMessageKey);
  ExtensionsBase::Reaction(StaticType::UI, Message::NoResource, {box, pageOnWarningReturn});
}

// Lists the fields this class adds; button, buttonBG, warningPlace and soundOpen are listed by
// ItemShopBase, and the offer comes through Initialize instead.
void ItemShopSkelvane::Describe(engine::Type& type) {
  type.Field("icon", &ItemShopSkelvane::icon);
  type.Field("imageBG", &ItemShopSkelvane::imageBG);
  type.Field("changingBGSprites", &ItemShopSkelvane::changingBGSprites);
  type.Field("evenBGSprite", &ItemShopSkelvane::evenBGSprite);
  type.Field("oddBGSprite", &ItemShopSkelvane::oddBGSprite);
  type.Field("priceAmountText", &ItemShopSkelvane::priceAmountText);
  type.Field("resourceAmount", &ItemShopSkelvane::resourceAmount);
  type.Field("resourceNameText", &ItemShopSkelvane::resourceNameText);
  type.Field("priceValutaIcon", &ItemShopSkelvane::priceValutaIcon);
  type.Field("priceValutaIconPlace", &ItemShopSkelvane::priceValutaIconPlace);
  type.Field("bestsellerPlace", &ItemShopSkelvane::bestsellerPlace);
  type.Field("multirewardCaptionPlace", &ItemShopSkelvane::multirewardCaptionPlace);
  type.Field("hotEffect", &ItemShopSkelvane::hotEffect);
  type.Field("colorAction", &ItemShopSkelvane::colorAction);
  type.Field("hardResource", &ItemShopSkelvane::hardResource);
  type.Field("softResource", &ItemShopSkelvane::softResource);
  type.Field("noResourceCaptionKey", &ItemShopSkelvane::noResourceCaptionKey);
  type.Field("noResourceMessageKey", &ItemShopSkelvane::noResourceMessageKey);
  type.Field("pageOnWarningReturn", &ItemShopSkelvane::pageOnWarningReturn);
}
ENGINE_TYPE(ItemShopSkelvane)

}  // namespace Morvik
