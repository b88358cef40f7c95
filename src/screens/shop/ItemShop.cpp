/*
 * Draws the card of a shop entry and turns clicks into messages that carry the card itself.
 * Initialize sets the place, title and picture, while the state is drawn separately by
 * SetShopItemStateIcon, which clears the old marks first and can be called again whenever the
 * entry changes. OnClick tells single from double clicks with a timed routine, and shares clicked_
 * with it.
 */
#include "screens/shop/ItemShop.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfile.h"
#include "economy/offers/IShopEntity.h"
#include "economy/offers/ItemShopState.h"
#include "economy/resources/Cost.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "screens/shop/ShopEntries.h"
#include "ui/pages/IUI.h"

namespace Morvik {

void ItemShop::Initialize(const Params& parameters) {
  // The place and the subscriber are set before the entry is checked, so a card without an entry
  // still has both.
  Move(parameters.Get<int32_t>());
  if (IUI* ui = UI()) AddSubscriber(ui);
  auto* entry = parameters.Get<IShopEntity>();
  if (!entry) return;
  SetID(ShopEntries::IdOf(entry));
  itemType_ = entry->ItemShopType();
  ExtensionMethods::SafeSetText(title, ExtensionMethods::Translate(entry->Title()));
  ExtensionMethods::SafeSetSprite(icon, ShopEntries::Picture(entry));
}

// What it shows

void ItemShop::ResetIcons() {
  // The border goes too, so SetCurrentBorder has to be called after a redraw. The mark for new
  // entries is not in this list; only ResetNewStatus hides it.
  for (engine::SceneObject* mark : {lockedIcon, selectedIcon, boughtIcon, noMoneyIcon, buyIcon, borderIcon})
    ExtensionMethods::SafeSetGOstate(mark, false);
  ExtensionMethods::SafeSetText(price, "");
  ExtensionMethods::SafeSetGOstate(buyButton, false);
}

void ItemShop::SetShopItemStateIcon(IShopEntity* entry) {
  ResetIcons();
  if (!entry) return;
  if (entry->IsNew()) ExtensionMethods::SafeSetGOstate(newIcon, true);
  switch (entry->State()) {
    case ItemShopState::Locked:
      ExtensionMethods::SafeSetGOstate(lockedIcon, true);
      ExtensionMethods::SafeSetText(level, std::to_string(entry->Level()));
      // A locked entry shows its price as well, but ShowPrice never makes it affordable.
      return ShowPrice(entry);
    case ItemShopState::Priced:
      return ShowPrice(entry);
    case ItemShopState::Selected:
      return ExtensionMethods::SafeSetGOstate(selectedIcon, true);
    case ItemShopState::Available:
      ExtensionMethods::SafeSetText(price, ExtensionMethods::Translate("iSelect"));
      return ExtensionMethods::SafeSetGOstate(boughtIcon, true);
  }
}

void ItemShop::ShowPrice(IShopEntity* entry) {
  IProfile* profile = OptionalServices::ShooterProfile();
  Cost* cost = entry->Cost();
  // Having exactly the price is enough: 300 credits buy a Priced entry that costs 300, and 299 do
  // not. Without a profile nothing is affordable.
  const bool affordable = entry->State() == ItemShopState::Priced && profile &&
                          profile->Credits() >= cost->GetCost(ValutaName::Credits);
  if (buyButton) {
    // ResetIcons has hidden the button, so it must be activated again here, even when it cannot be
    // pressed.
    buyButton->object->SetActive(true);
    buyButton->SetEnabled(affordable);
    buyButton->interactable = affordable;
  }
  ExtensionMethods::SafeSetText(
      price, engine::Text::Format("{0} {1}", cost->ToString(), ExtensionMethods::Translate("iui")));
  ExtensionMethods::SafeSetGOstate(affordable ? buyIcon : noMoneyIcon, true);
}

void ItemShop::SetCurrentBorder(bool bordered) { ExtensionMethods::SafeSetGOstate(borderIcon, bordered); }

void ItemShop::ResetNewStatus() { ExtensionMethods::SafeSetGOstate(newIcon, false); }

// What the player does

void ItemShop::OnClick() {
  // Copied first, because a listener to ItemDoubleClick may disable the card, and that clears
  // clicked_. With a wait of 0.5 seconds, clicks at 0 and 0.3 make a double click; a click at 0.7
  // instead would count as a first one. Each click also sends ItemShopClick.
  const bool isSecond = clicked_;
  if (isSecond) Event(Message::ItemDoubleClick, {this});
  if (isSecond || !object->IsActive()) {
    // Without the stop, the wait from a click at 0 would still end at 0.5 and cut short a new
    // first click made at 0.4.
    wait_.Stop();
    clicked_ = false;
  } else {
    Start(AwaitSecondClick(), &wait_);
  }
  Event(Message::ItemShopClick, {this});
}

Routine ItemShop::AwaitSecondClick() {
  clicked_ = true;
  co_await Seconds(doubleClickTime);
  clicked_ = false;
}

void ItemShop::Buy() { Event(Message::ItemShopBuy, {this}); }

void ItemShop::Select() { Event(Message::ItemShopSelect, {this}); }

void ItemShop::Describe(engine::Type& type) {
  type.Field("title", &ItemShop::title);
  type.Field("icon", &ItemShop::icon);
  type.Field("lockedIcon", &ItemShop::lockedIcon);
  type.Field("selectedIcon", &ItemShop::selectedIcon);
  type.Field("borderIcon", &ItemShop::borderIcon);
  type.Field("newIcon", &ItemShop::newIcon);
  type.Field("price", &ItemShop::price);
  type.Field("noMoneyIcon", &ItemShop::noMoneyIcon);
  type.Field("buyIcon", &ItemShop::buyIcon);
  type.Field("buyButton", &ItemShop::buyButton);
  type.Field("boughtIcon", &ItemShop::boughtIcon);
  type.Field("level", &ItemShop::level);
  type.Field("doubleClickTime", &ItemShop::doubleClickTime);
  // Nothing in this class attaches these three to a button, so a rename must keep the registered
  // names in step with whatever calls them.
  type.Method("OnClick", &ItemShop::OnClick);
  type.Method("Buy", &ItemShop::Buy);
  type.Method("Select", &ItemShop::Select);
}
ENGINE_TYPE(ItemShop)

}  // namespace Morvik
