/*
 * Runs the shop as a loop of messages: the catalogue fills the cards, a click chooses an entry,
 * and depending on the click and the entry's state the window equips it or asks a question.
 * Nothing is bought or sold here; the accepted answer comes back through Reaction, which then
 * tidies the stack. The state shared by all this is the chosen entry and whether a clicked slot is
 * waiting for its weapon. Refresh draws the window from it after a change.
 */
#include "projects/samples/arena/lobby/WindowShopArena.h"

#include <algorithm>
#include <utility>

#include "combat/weapons/IStackController.h"
#include "combat/weapons/inventory/StackItem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/MessageType.h"
#include "core/services/OptionalServices.h"
#include "economy/offers/ShopEntity.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "screens/messages/ItemOperationType.h"
#include "screens/messages/ShopOperation.h"
#include "screens/shop/IItemShop.h"
#include "screens/shop/ShopEntries.h"
#include "screens/shop/ShopPayloads.h"

namespace Morvik::Samples {

namespace {

// Selected means that the weapon is in a slot, Available that it is owned but stays at home. Null
// counts as not owned.
bool IsOwned(IShopEntity* entry) {
  return entry && (entry->State() == ItemShopState::Available || entry->State() == ItemShopState::Selected);
}

}  // namespace

void WindowShopArena::WhenStarted() {
  WindowShop::WhenStarted();
  if (sellButton) sellButton->clicked.Add(this, &WindowShopArena::OnSell);
  // Shows credits, experience and the hint even before the catalogue has come.
  Refresh();
}

void WindowShopArena::Reaction(Message message, const Params& parameters) {
  WindowShop::Reaction(message, parameters);
  switch (message) {
    case Message::EntitiesInited:
      return Fill(parameters.Get<std::vector<Ref<IShopEntity>>>());
    case Message::ItemShopClick:
    case Message::ItemDoubleClick:
    case Message::ItemShopBuy:
    case Message::ItemShopSelect:
      return OnCard(message, parameters.Get<IItemShop>());
    case Message::SelectItem:
      // Only a request comes from a slot that wants a weapon. The window itself sends SelectItem
      // too, in EquipChosenSlot.
      if (parameters.Get<MessageType>() == MessageType::Request) OnSlotChosen();
      return;
    case Message::ItemShopOperation:  // the controller is older than this window, and has heard it before
      // Questions and answers travel as the same message, so only an accepted one may touch the
      // stack.
      if (const auto answer = ShopOperation::Read(parameters); answer.isAccepted)
        AfterOperation(answer.entry, answer.operation);
      return;
    case Message::ItemChange:
    case Message::CancelPage:
      // The slot has its weapon or has given up; the next click on a card only chooses again.
      isSlotWaiting_ = false;
      return Refresh();
    case Message::RefreshShopItemStats:
      return Refresh();
    case Message::TranslateAll:  // a card is named when it is filled
      for (int32_t i = 0; const Card& card : cards_) card.item->Initialize({i++, card.entry});
      return Refresh();
    default:
      return;
  }
}

// What it shows

void WindowShopArena::Fill(const std::vector<Ref<IShopEntity>>& entries) {
  // The list is emptied before the old items are destroyed, so it never holds a card that is going
  // away.
  for (const Card& card : std::exchange(cards_, {})) card.item->DestroySelf();
  for (ShopEntity* entry : ExtensionMethods::Convert<ShopEntity>(entries)) {
    // Counted from the cards, not the entries: if an item cannot be created, the next one takes
    // its place and no gap is left.
    const auto place = static_cast<int32_t>(cards_.size());
    auto* item = ExtensionMethods::Create<IItemShop>(entry->ItemType(), itemsParent, {place, entry});
    if (!item) continue;
    // Locked entries are opened here once the player's level reaches theirs: at level 3, those of
    // levels 1 to 3 open and are marked as new.
    if (const auto* profile = ProfileArena::Current();
        entry->State() == ItemShopState::Locked && profile && entry->Level() <= profile->Level()) {
      entry->Unlock();
      entry->SetIsNew(true);
    }
    item->SetName(entry->icon);
    cards_.push_back({entry, item});
  }
  Event(Message::RefreshShopItemStats, {MessageType::Request});
}

void WindowShopArena::Refresh() {
  for (const Card& card : cards_) {
    // Only reads the window's state, so it may be called after any change and more often than
    // needed.
    card.item->SetShopItemStateIcon(card.entry);
    card.item->SetCurrentBorder(card.entry == chosen_);
  }
  if (auto* profile = ProfileArena::Current()) {
    ExtensionMethods::SafeSetText(credits, ExtensionMethods::FormatNumber(profile->Credits()));
    // Finds the first level that begins above the experience, for which the levels must be in
    // rising order. With 100 and 300, an experience of 100 is shown against 300; from 300 on there
    // is no next level, and the amount stands alone.
    const auto next = std::ranges::upper_bound(profile->levels, profile->Experience());
    const std::string amount = ExtensionMethods::FormatNumber(profile->Experience());
    ExtensionMethods::SafeSetText(
        experience,
        engine::Text::Format(
            ExtensionMethods::Translate("lobby_experience"), profile->Level(),
            next == profile->levels.end() ? amount : amount + "/" + ExtensionMethods::FormatNumber(*next)));
  }
  ExtensionMethods::SafeSetText(hint, ExtensionMethods::Translate(Hint()));
  // Hidden while nothing is chosen, or while the chosen entry is not owned.
  ExtensionMethods::SafeSetGOstate(sellButton, IsOwned(chosen_));
}

std::string WindowShopArena::Hint() const {
  // A waiting slot comes before the description, since the next click on an owned card will fill
  // it.
  if (isSlotWaiting_) return "shop_hint_slot";
  return chosen_ ? chosen_->description : "shop_hint";
}

// What the player does

void WindowShopArena::OnCard(Message message, IItemShop* item) {
  const auto card = std::ranges::find_if(cards_, [&](const Card& one) { return one.item == item; });
  // The item may belong to no card of this window; then nothing changes.
  if (card == cards_.end()) return;
  // Chosen whatever its state, so that the hint can also describe an entry that cannot be bought
  // yet.
  ShopEntity* entry = chosen_ = card->entry;
  entry->SetIsNew(false);
  item->ResetNewStatus();
  const bool onlyLooks = message == Message::ItemShopClick;
  // A single click equips only when a slot is waiting; otherwise it just chooses. A double click
  // equips an owned weapon at once, and asks about one that can be bought.
  if (IsOwned(entry) && (isSlotWaiting_ || !onlyLooks)) {
    Equip(entry);
  } else if (entry->IsBuyAvailable() && !onlyLooks) {
    Ask(entry, ItemOperationType::Buy);
  }
  Refresh();
}

void WindowShopArena::OnSlotChosen() {
  Event(Message::ItemChange, {});  // a slot that was clicked before gives up
  // Set after the message and not before, because ItemChange clears this flag in Reaction.
  isSlotWaiting_ = true;
  Refresh();
}

void WindowShopArena::OnSell() {
  // Checked again at the click, as the entry's state may have changed since the button was shown.
  if (IsOwned(chosen_)) Ask(chosen_, ItemOperationType::Sell);
}

void WindowShopArena::Ask(ShopEntity* entry, ItemOperationType operation) {
  // A purchase names the price, a sale the refund. The entry and the operation go along with the
  // question, so that the answer can tell what it is about.
  const bool buys = operation == ItemOperationType::Buy;
  const std::string question =
      engine::Text::Format(ExtensionMethods::Translate(buys ? "shop_buy_question" : "shop_sell_question"),
                           buys ? entry->Credits() : entry->Refund());
  Event(Message::ItemShopOperation,
        ShopOperation::Question(ExtensionMethods::Translate(entry->title), question, entry, operation));
}

void WindowShopArena::AfterOperation(IShopEntity* entry, ItemOperationType operation) {
  IStackController* stack = OptionalServices::StackController();
  // Past this line CloseGaps may count on a stack.
  if (!entry || !stack) return;
  // Looking for the id of nothing finds an empty slot; a negative result means that the stack is
  // full.
  const bool hasRoom = stack->GetSlotID(ShopEntries::nothing) >= 0;
  // Equip answers with Set, which leads back here through Reaction. As only Buy equips, that ends
  // after one round. With a full stack the new weapon stays at home.
  if (operation == ItemOperationType::Buy && entry->State() == ItemShopState::Available && hasRoom)
    Equip(entry);
  // Needed after a sale as well, which can leave an empty slot in the middle.
  CloseGaps();
}

// The stack

void WindowShopArena::Equip(IShopEntity* entry) {
  // The weapon displaced in EquipChosenSlot also comes through here. It takes the path to a free
  // slot only if the flag is down by then, which ItemChange sees to.
  if (isSlotWaiting_) return EquipChosenSlot(entry);
  Event(Message::AddToStackNew, ShopPayloads::StackGets(entry));
  Event(Message::ItemShopOperation, ShopOperation::Answer(entry, ItemOperationType::Set, true));
}

// The weapon that was there moves to a free slot: to that of the other one, if he carried both.
void WindowShopArena::EquipChosenSlot(IShopEntity* entry) {
  // Noted before anything moves: afterwards a displaced weapon would look like any other that
  // stays at home.
  std::vector<IShopEntity*> carried;
  for (const Card& card : cards_) {
    if (card.entry != entry && card.entry->State() == ItemShopState::Selected) carried.push_back(card.entry);
  }
  entry->Deselect();  // no slot takes what another one holds
  Event(Message::SelectItem, ShopPayloads::SlotGets(entry));
  // Of those carried before, the one now Available has lost its slot. If A and B are carried and C
  // goes into B's slot, B is found; if the slot was empty, none is.
  const auto displaced =
      std::ranges::find(carried, ItemShopState::Available, [](IShopEntity* one) { return one->State(); });
  IStackController* stack = OptionalServices::StackController();
  // Before the answer, which closes the gap: the weapons behind it would move up.
  if (displaced != carried.end() && stack && stack->GetSlotID(ShopEntries::nothing) >= 0) Equip(*displaced);
  // Through Reaction this leads to AfterOperation and so to CloseGaps.
  Event(Message::ItemShopOperation, ShopOperation::Answer(entry, ItemOperationType::Set, true));
}

// What stands behind an empty slot would stay at home.
void WindowShopArena::CloseGaps() {
  IStackController* stack = OptionalServices::StackController();
  // Moves the weapons forward and keeps their order. With 7, nothing and 9 in the slots, 7 stays,
  // the empty slot is passed over, and 9 goes from slot 2 to slot 1.
  for (int32_t slot = 0, free = 0; slot < std::ssize(stack->StackBase()); slot++) {
    const int32_t id = stack->GetWeaponID(slot);
    if (id == ShopEntries::nothing) continue;
    // The free place is never behind the slot, and equal to it as long as there was no gap; then
    // nothing is sent.
    if (free < slot) Event(Message::WeaponChase, {id, ItemShopType::ItemPrimary, WeaponSlot::Primary, free});
    free++;
  }
}

void WindowShopArena::Describe(engine::Type& type) {
  type.Field("itemsParent", &WindowShopArena::itemsParent);
  type.Field("credits", &WindowShopArena::credits);
  type.Field("experience", &WindowShopArena::experience);
  type.Field("hint", &WindowShopArena::hint);
  type.Field("sellButton", &WindowShopArena::sellButton);
}
ENGINE_TYPE(WindowShopArena)

}  // namespace Morvik::Samples
