/*
 * Keeps a button, its price text and its currency icon up to date by asking the offer in each
 * frame. Offer looks the offer up by actionId and keeps it once found; CanBuy and ShowPrice build
 * on that. The purchase itself waits for OnTweenComplete and opens a page only if it succeeds.
 */
#include "screens/wallet/UIButtonBuy.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceCollection.h"
#include "economy/offers/DataAction.h"
#include "economy/prices/IPrice.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void UIButtonBuy::EachFrame() {
  UIButtonBase::EachFrame();
  if (button) button->interactable = CanBuy();
  // ShowPrice uses offer_ unchecked, so it may run only after Offer has found one.
  if (Offer()) ShowPrice();
}

void UIButtonBuy::OnTweenComplete() {
  // CanBuy comes first, as it finds the offer that Buy needs and checks it once more at this
  // moment. If either refuses, the base class isn't told and no page opens.
  if (!CanBuy() || !offer_->Buy(Payer())) return;
  UIButtonBase::OnTweenComplete();
  if (pageOnBought != Page::None)
    UI()->Reaction(Message::RequestPage, {pageOnBought, UI()->CurrentPage(), offer_.Get()});
}

DataAction* UIButtonBuy::Offer() {
  if (offer_) return offer_;
  IProfileCommon* profile = OptionalServices::Profile();
  DataCollection* offers = profile ? profile->DoGetDatas(ReferenceType::Actions) : nullptr;
  // A failed search isn't remembered, so the next frame tries again, for example once the profile
  // is there.
  if (offers) offer_ = As<DataAction>(offers->Find(actionId));
  return offer_;
}

bool UIButtonBuy::CanBuy() {
  // The offer must be open, which HasWarning answers with true, and its price payable once.
  return Offer() && offer_->HasWarning(Payer()) && offer_->Reference()->Price()->Check(Payer(), 1);
}

void UIButtonBuy::ShowPrice() {
  IPrice* price = offer_->Reference()->Price();
  const double amount = price->GetAmount(Payer(), 1);
  // The exchange stores the new amount and returns the last one, so text and icon are only set on
  // a change. As it starts at -1, even a price of 0 is drawn the first time.
  if (std::exchange(shownAmount_, amount) == amount) return;
  ExtensionMethods::SafeSetText(amountText, price->GetAmountString(Payer()));
  // A price without a sprite leaves the icon as it is.
  if (engine::Sprite* currency = icon ? price->GetSprite({}) : nullptr) icon->SetSprite(currency);
}

void UIButtonBuy::Check(engine::Faults& faults) {
  if (actionId.empty()) return;  // the template of the kit
  auto* offers = ExtensionsBase::GetRefs<ReferenceCollection>(ReferenceType::Actions);
  if (!offers || !offers->Find(actionId))
    faults.push_back(engine::Text::Format("There is no offer \"{0}\"", actionId));
}

void UIButtonBuy::Describe(engine::Type& type) {
  type.Field("actionId", &UIButtonBuy::actionId);
  type.Field("amountText", &UIButtonBuy::amountText);
  type.Field("icon", &UIButtonBuy::icon);
  type.Field("pageOnBought", &UIButtonBuy::pageOnBought);
  type.Rule<&UIButtonBuy::Check>();
}
ENGINE_TYPE(UIButtonBuy)

}  // namespace Morvik
