/*
 * Fills the shop with its offers and one gift, picks the tab to open, and leads from a finished
 * purchase to the page of its reward. Each showing passes through UpdateData, which settles the
 * gift, builds the offers' cards if there are none yet and refreshes the warnings on the tabs.
 * currentGift_ and the saved id together hold the gift until it is taken; its OnFinal clears both
 * and draws the next. A loop running once a second keeps the warnings right while the window is on
 * screen.
 */
#include "projects/skelvane/screens/shop/WindowShopSkelvane.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/records/DataCollection.h"
#include "data/references/ReferenceType.h"
#include "data/values/DataString.h"
#include "economy/offers/DataAction.h"
#include "economy/offers/ReferenceActionBase.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/layout/Rectangle.h"
#include "projects/skelvane/screens/shop/ItemShopGiftSkelvane.h"
#include "projects/skelvane/screens/shop/ItemShopSkelvane.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/windows/TabNavigator.h"

namespace Morvik {

void WindowShopSkelvane::WhenCreated() {
  WindowSkelvane::WhenCreated();
  // The place is drawn once, on creation, so the gift stays on the same tab for the life of the
  // window. With no places to choose from, UpdateGift shows no gift.
  if (!giftPlaces.empty()) giftPlacer_ = ExtensionMethods::GetRnd(giftPlaces).container;
}

void WindowShopSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  if (tabNavigator) {
    tabNavigator->Init(UI());
    tabNavigator->OnSelect.Add(this, &WindowShopSkelvane::OnChangeTabPage);
  }
  for (GetterBool& entry : softActions) {
    // An entry whose data can't be found is passed over, here and wherever these lists are walked.
    if (auto* offer = entry.Data.GetData<DataAction>())
      offer->OnFinal.Add(this, &WindowShopSkelvane::OnActionComplete);
  }
  for (ReferenceGetter& entry : giftActionDatas) {
    if (auto* gift = entry.GetData<DataAction>())
      gift->OnFinal.Add(this, &WindowShopSkelvane::OnActionGiftComplete);
  }
  if (DataCollection* actions = GetDatas(ReferenceType::Actions))
    actions->OnChangedCollection.Add(this, &WindowShopSkelvane::UpdateTabWarnings);
}

void WindowShopSkelvane::Reaction(Message message, const Params& parameters) {
  // Axis messages stop here and don't reach the base class either.
  if (message == Message::Axis) return;
  WindowSkelvane::Reaction(message, parameters);
  // The shop is already open, so a request for it comes down to a change of tab, chosen by the
  // string sent along.
  if (message == Message::RequestPage && onScreen && parameters.Get<Page>() == FirstPage())
    TrySwitchPage(parameters.Get<std::string>());
  if (message != Message::TranslateAll) return;
  for (ItemShopSkelvane* item : softItems_) item->Localize();
}

void WindowShopSkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  UpdateData();
  TrySwitchPage(parameters.Get<std::string>());
}

void WindowShopSkelvane::ProcessClose(const Params& parameters) {
  // The cards are reset before the base class goes on with closing, because SetAnimationState
  // ignores a card that is no longer active.
  if (view) {
    for (ItemShopSkelvane* item : softItems_) item->SetAnimationState(UIAnimationEvent::Actuate);
    view->PlayAnimation(UIAnimationEvent::Actuate);
  }
  WindowSkelvane::ProcessClose(parameters);
}

void WindowShopSkelvane::UpdateData() {
  // The gift goes first, since UpdateTabWarnings reads the currentGift_ chosen there.
  UpdateGift();
  UpdateSoftItems();
  UpdateTabWarnings();
}

// Offers and tabs

void WindowShopSkelvane::UpdateSoftItems() {
  // The cards are built once and kept for later showings, redrawing themselves when something
  // changes. If none could be created, the next showing tries again.
  if (!softItems_.empty()) return;
  for (GetterBool& entry : softActions) {
    auto* offer = entry.Data.GetData<DataAction>();
    if (!offer) continue;
    // The index counts the cards made, not the entries: if the second of three offers is missing,
    // the other two get 0 and 1.
    const auto index = static_cast<int32_t>(softItems_.size());
    if (auto* item = ExtensionMethods::Create<ItemShopSkelvane>(UIItemType::ItemShop, softItemsPlace,
                                                                {offer, index, entry.isSurv, false}))
      softItems_.push_back(item);
  }
}

void WindowShopSkelvane::TrySwitchPage(const std::string& resourceID) {
  if (!tabNavigator) return;
  const auto sells = [&](GetterBool& entry) {
    // A request may name the offer itself or what it gives, so both ids are compared.
    auto* offer = entry.Data.GetRef<ReferenceActionBase>();
    return offer && (offer->Id() == resourceID || offer->Reward()->ResourceId() == resourceID);
  };
  const bool isSold = !resourceID.empty() && std::ranges::any_of(softActions, sells);
  const bool isUnsold = !resourceID.empty() && resourceID == unsoldResourceId;
  // An offer that matches wins over unsoldResourceId, and a request that fits neither, or an empty
  // one, returns to the last tab. Raising OnSelect also runs OnChangeTabPage, which this window
  // has added to it.
  tabNavigator->OnSelect(isSold ? softTabId : isUnsold ? unsoldTabId : tabNavigator->LastTab());
}

void WindowShopSkelvane::OnChangeTabPage(const std::string& id) {
  ExtensionMethods::SafeSetGOstate(notifyPlace, std::ranges::count(notifyShowTabs, id) > 0);
  UpdateTabWarnings();
}

void WindowShopSkelvane::OnActionComplete(DataAction* action) {
  // An advert may end when the player has long gone on to a match.
  if (onScreen)
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                             {Page::PurchaseBought, FirstPage(), action->Reference()->Reward()});
}

// The gift

void WindowShopSkelvane::UpdateGift() {
  // A gift already chosen is kept from one showing to the next; only after it has been taken is
  // another one looked for.
  if (!currentGift_) currentGift_ = ChooseGift();
  if (!currentGift_ || !giftPlacer_) return;
  if (giftItem_) {
    giftItem_->Initialize({currentGift_.Get()});
  } else {
    giftItem_ = ExtensionMethods::Create<ItemShopGiftSkelvane>(UIItemType::ItemShopGift, giftPlacer_,
                                                               {currentGift_.Get()});
  }
  // This runs on each showing and after each gift, so the old loop is stopped before a new one
  // starts. If a gift is completed while the window is inactive, no loop starts until the next
  // showing.
  giftUpdatePlay_.Stop();
  if (object->IsActive()) Start(WatchGift(), &giftUpdatePlay_);
}

// The one whose id is saved, else a new one.
DataAction* WindowShopSkelvane::ChooseGift() {
  auto* saved = stringsCurrentGiftId.GetData<DataString>();
  std::vector<DataAction*> gifts;
  for (ReferenceGetter& entry : giftActionDatas) {
    auto* gift = entry.GetData<DataAction>();
    // A saved id that fits none of the gifts falls through to the random choice below, which
    // overwrites it.
    if (gift && saved && gift->ReferenceId() == saved->Value()) return gift;
    if (gift) gifts.push_back(gift);
  }
  if (gifts.empty()) return nullptr;
  DataAction* gift = ExtensionMethods::GetRnd(gifts);
  // Only a newly drawn gift has its alert cleared; one found by its saved id is returned with its
  // state untouched.
  gift->SetAlerted(false);
  if (saved) saved->Set(gift->ReferenceId());
  return gift;
}

// No record tells when the cooldown ends.
Routine WindowShopSkelvane::WatchGift() {
  // The loop ends by itself at the first check after the window has left the screen.
  while (onScreen) {
    UpdateTabWarnings();
    co_await Seconds(1);
  }
}

void WindowShopSkelvane::UpdateTabWarnings() {
  const bool isDue = currentGift_ && currentGift_->HasWarning(Payer());
  // All places are visited, not just the chosen one, so that the other marks are put out. Without
  // a current gift they all go dark.
  for (const GiftPlace& place : giftPlaces)
    ExtensionMethods::SafeSetGOstate(place.warning, isDue && place.container == giftPlacer_);
}

void WindowShopSkelvane::OnActionGiftComplete(DataAction* gift) {
  OnActionComplete(gift);
  // Both the pointer and the saved id must be cleared before UpdateGift: with the pointer it would
  // keep the gift just taken, and with the id ChooseGift would find it again.
  currentGift_ = nullptr;
  if (auto* saved = stringsCurrentGiftId.GetData<DataString>()) saved->Set(std::string());
  UpdateGift();
}

void GetterBool::Describe(engine::Type& type) {
  type.Field("Data", &GetterBool::Data);
  type.Field("isSurv", &GetterBool::isSurv);
}

void GiftPlace::Describe(engine::Type& type) {
  type.Field("container", &GiftPlace::container);
  type.Field("warning", &GiftPlace::warning);
}

// The chosen place, the cards and the current gift are left out, as they are worked out while the
// window runs.
void WindowShopSkelvane::Describe(engine::Type& type) {
  type.Field("tabNavigator", &WindowShopSkelvane::tabNavigator);
  type.Field("softTabId", &WindowShopSkelvane::softTabId);
  type.Field("unsoldResourceId", &WindowShopSkelvane::unsoldResourceId);
  type.Field("unsoldTabId", &WindowShopSkelvane::unsoldTabId);
  type.Field("softActions", &WindowShopSkelvane::softActions);
  type.Field("softItemsPlace", &WindowShopSkelvane::softItemsPlace);
  type.Field("giftActionDatas", &WindowShopSkelvane::giftActionDatas);
  type.Field("stringsCurrentGiftId", &WindowShopSkelvane::stringsCurrentGiftId);
  type.Field("giftPlaces", &WindowShopSkelvane::giftPlaces);
  type.Field("notifyShowTabs", &WindowShopSkelvane::notifyShowTabs);
  type.Field("notifyPlace", &WindowShopSkelvane::notifyPlace);
}
ENGINE_TYPE(WindowShopSkelvane)

}  // namespace Morvik
