/*
 * Shows one gift as either a button or a countdown, with HasWarning deciding: true means that it
 * can be taken now. Initialize binds the card to a gift and redraws it when the gift changes.
 * While the gift is locked and the card active, UpdateItem and RefreshLater keep each other going
 * once a second. A press buys the gift, and the report waits for its OnFinal.
 */
#include "projects/skelvane/screens/shop/ItemShopGiftSkelvane.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/IRequirement.h"
#include "economy/offers/DataAction.h"
#include "economy/prices/IPrice.h"
#include "economy/prices/Reports.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/ColorGetter.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"

namespace Morvik {

void ItemShopGiftSkelvane::Initialize(const Params& parameters) {
  SetIndex(std::max(0, parameters.Get<int32_t>()));
  // The old gift is let go before the new one is stored, so the card listens to one gift at a
  // time, and binding the same gift again doesn't add a second handler.
  if (offer) offer->OnChangedItem.Remove(this, &ItemShopGiftSkelvane::UpdateItem);
  offer = parameters.Get<DataAction>();
  if (offer) offer->OnChangedItem.Add(this, &ItemShopGiftSkelvane::UpdateItem);
  UpdateItem();
}

void ItemShopGiftSkelvane::WhenEnabled() {
  transform->SetSiblingIndex(ExtensionMethods::GetRandom(static_cast<int32_t>(transform->Children().size())));
  if (offer) offer->SetAlerted(!offer->HasWarning(Payer()));  // which renders it
  // For a gift that can be taken, HasWarning is true, so Alerted was just set to false and the
  // mark is shown.
  ExtensionMethods::SafeSetGOstate(warningPlace, offer && !offer->Alerted());
  ItemShopBase::WhenEnabled();
}

void ItemShopGiftSkelvane::UpdateItem() {
  if (!offer) return;
  if (IRequirement* cooldown = offer->Reference()->Requirement())
    ExtensionMethods::SafeSetText(timeLeftText, cooldown->Text(Payer(), true));
  const bool isAvailable = offer->HasWarning(Payer());
  ExtensionMethods::SafeSetGOstate(timerPlace, !isAvailable);
  ExtensionMethods::SafeSetGOstate(getLabelPlace, isAvailable);
  ExtensionMethods::SafeSetColor(buttonBG, isAvailable ? getColor : timerColor);
  UTExtensions::SafeSetInteractable(button, isAvailable);
  // Changes of the gift also lead here, so a pending refresh is dropped first; otherwise each call
  // would add another countdown beside it.
  timerPlay_.Stop();
  if (!isAvailable && object->IsActive()) Start(RefreshLater(), &timerPlay_);
}

Routine ItemShopGiftSkelvane::RefreshLater() {
  co_await Seconds(1);
  // The handle still points to this very routine. UpdateItem stops whatever timerPlay_ holds, so
  // without the reset it would stop its own caller.
  timerPlay_ = {};
  UpdateItem();
}

void ItemShopGiftSkelvane::Hide() {
  if (!view || !object->IsActive()) return;
  view->StopCyclicAnimations();
  view->PlayAnimation(UIAnimationEvent::Close);
}

void ItemShopGiftSkelvane::OnClick() {
  // The second press of a double tap finds the next gift, whose cooldown has just begun.
  if (!offer || !offer->HasWarning(Payer())) return;
  // By the time the gift is granted, the shop has put the next one into this item.
  DataAction* gift = offer;
  // A handler from an earlier press is still there if that purchase hasn't reached OnFinal.
  // Removing it first keeps it to one report.
  gift->OnFinal.Remove(this, &ItemShopGiftSkelvane::ReportGift);
  gift->OnFinal.Add(this, &ItemShopGiftSkelvane::ReportGift);
  gift->Buy(Payer());
}

void ItemShopGiftSkelvane::ReportGift(DataAction* gift) {
  gift->OnFinal.Remove(this, &ItemShopGiftSkelvane::ReportGift);
  IPrice* reward = gift->Reference()->Reward();
  Reports::SendEvent("get_gift", {{"item_id", gift->ReferenceId()},
                                  {"value", engine::Maths::ToInt32(reward->Amount())},
                                  {"resource", reward->ResourceId()}});
}

void ItemShopGiftSkelvane::Describe(engine::Type& type) {
  type.Field("getColor", &ItemShopGiftSkelvane::getColor);
  type.Field("timerColor", &ItemShopGiftSkelvane::timerColor);
  type.Field("timeLeftText", &ItemShopGiftSkelvane::timeLeftText);
  type.Field("timerPlace", &ItemShopGiftSkelvane::timerPlace);
  type.Field("getLabelPlace", &ItemShopGiftSkelvane::getLabelPlace);
}
ENGINE_TYPE(ItemShopGiftSkelvane)

}  // namespace Morvik
