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
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/samples/arena/lobby/ProfileArena.h"
#include "screens/messages/ItemOperationType.h"
#include "screens/messages/ShopOperation.h"
#include "screens/shop/IItemShop.h"
#include "screens/shop/ShopEntries.h"
#include "screens/shop/ShopPayloads.h"

namespace Morvik::Samples {

namespace {

bool IsOwned(IShopEntity* entry) {
  return entry && (entry->State() == ItemShopState::Available || entry->State() == ItemShopState::Selected);
}

int32_t LastSlot(IStackController* stack) { return static_cast<int32_t>(stack->StackBase().size()) - 1; }

}  // namespace

void WindowShopArena::WhenStarted() {
  WindowShop::WhenStarted();
  if (sellButton) sellButton->clicked.Add(this, &WindowShopArena::OnSell);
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
      if (parameters.Get<MessageType>() == MessageType::Request)
        OnSlotChosen(parameters.Get<int32_t>(), parameters.Get<IShopEntity>());
      return;
    case Message::ItemShopOperation:  // the controller is older than this window, and has heard it before
      if (const auto answer = ShopOperation::Read(parameters); answer.isAccepted)
        AfterOperation(answer.entry, answer.operation);
      return;
    case Message::ItemChange:
    case Message::CancelPage:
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
  for (const Card& card : std::exchange(cards_, {})) card.item->DestroySelf();
  for (ShopEntity* entry : ExtensionMethods::Convert<ShopEntity>(entries)) {
    const auto place = static_cast<int32_t>(cards_.size());
    auto* item = ExtensionMethods::Create<IItemShop>(entry->ItemType(), itemsParent, {place, entry});
    if (!item) continue;
    if (const auto* profile = ProfileArena::Current();
        entry->State() == ItemShopState::Locked && profile && entry->Level() <= profile->Level()) {
      // Saved only once he has looked at it: until then it is new at each start.
      entry->SetDefaultState(ItemShopState::Priced);
      entry->SetIsNew(true);
    }
    item->SetName(entry->icon);
    cards_.push_back({entry, item});
  }
  // A request would raise a warning of what is new, which the page of the lobby hides at once. The hint tells
  // it.
  Event(Message::RefreshShopItemStats, {MessageType::Answer});
}

void WindowShopArena::Refresh() {
  for (const Card& card : cards_) {
    card.item->SetShopItemStateIcon(card.entry);
    card.item->SetCurrentBorder(card.entry == chosen_);
  }
  if (auto* profile = ProfileArena::Current()) {
    ExtensionMethods::SafeSetText(credits, ExtensionMethods::FormatNumber(profile->Credits()));
    const auto next = std::ranges::upper_bound(profile->levels, profile->Experience());
    const std::string amount = ExtensionMethods::FormatNumber(profile->Experience());
    ExtensionMethods::SafeSetText(
        experience,
        engine::Text::Format(
            ExtensionMethods::Translate("lobby_experience"), profile->Level(),
            next == profile->levels.end() ? amount : amount + "/" + ExtensionMethods::FormatNumber(*next)));
  }
  const bool canSell = IsOwned(chosen_);
  constexpr float besideButton = 610, alone = 832;
  if (hint) As<engine::Rectangle>(hint->transform)->SetWidth(canSell ? besideButton : alone);
  ExtensionMethods::SafeSetText(hint, Hint());
  ExtensionMethods::SafeSetGOstate(sellButton, canSell);
}

std::string WindowShopArena::Hint() const {
  const auto text = [](const std::string& key) { return ExtensionMethods::Translate(key); };
  // A weapon that he has goes into the slot at once. Of the others he first wants to know what they do.
  if (isSlotWaiting_ && (!chosen_ || IsOwned(chosen_))) return text("shop_hint_slot");
  if (!chosen_) {
    const auto fresh = std::ranges::find_if(cards_, [](const Card& card) { return card.entry->IsNew(); });
    if (fresh != cards_.end())
      return engine::Text::Format(text("shop_hint_new"), fresh->entry->Level(), text(fresh->entry->title));
    IStackController* stack = OptionalServices::StackController();
    const auto carried = stack ? std::ssize(stack->NormaliseStack()) : 0;
    const bool isEachSlotOpen = carried > 0 && carried >= LastSlot(stack);
    return text(carried == 0 ? "shop_hint_first" : isEachSlotOpen ? "shop_hint_open" : "shop_hint");
  }
  const ItemShopState state = chosen_->State();
  if (state == ItemShopState::Locked) return engine::Text::Format(text("shop_hint_locked"), chosen_->Level());
  auto* profile = ProfileArena::Current();
  const int32_t missing = profile ? chosen_->Credits() - profile->Credits() : 0;
  const std::string about = text(chosen_->description);
  return state == ItemShopState::Priced && missing > 0
             ? engine::Text::Format(text("shop_hint_short"), missing, about)
             : about;
}

// What the player does

void WindowShopArena::OnCard(Message message, IItemShop* item) {
  const auto card = std::ranges::find_if(cards_, [&](const Card& one) { return one.item == item; });
  if (card == cards_.end()) return;
  ShopEntity* entry = chosen_ = card->entry;
  if (entry->IsNew()) entry->Save();
  entry->SetIsNew(false);
  item->ResetNewStatus();
  const bool onlyLooks = message == Message::ItemShopClick;
  if (IsOwned(entry) && (isSlotWaiting_ || !onlyLooks)) {
    // Only a slot that was clicked names the weapon that goes.
    const bool isPushedIn = !isSlotWaiting_ && entry->State() == ItemShopState::Available && Displaced();
    if (isPushedIn) {
      Ask(entry, ItemOperationType::Set);
    } else {
      Equip(entry);
    }
  } else if (entry->IsBuyAvailable() && !onlyLooks) {
    // A new weapon replaces another one only when no slot is free.
    IStackController* stack = OptionalServices::StackController();
    if (stack && stack->GetSlotID(ShopEntries::nothing) >= 0) Event(Message::ItemChange, {});
    Ask(entry, ItemOperationType::Buy);
  }
  Refresh();
}

void WindowShopArena::OnSlotChosen(int32_t slot, IShopEntity* held) {
  Event(Message::ItemChange, {});  // a slot that was clicked before gives up
  isSlotWaiting_ = true;
  waitingSlot_ = slot;
  // The sell button is for what the slot holds, not for a card that was clicked before.
  const auto card = std::ranges::find_if(cards_, [&](const Card& one) { return one.entry == held; });
  chosen_ = card == cards_.end() ? nullptr : card->entry;
  Refresh();
}

void WindowShopArena::OnSell() {
  if (IsOwned(chosen_)) Ask(chosen_, ItemOperationType::Sell);
}

// The weapon that a new one would put out of the stack, or none while a slot is free.
IShopEntity* WindowShopArena::Displaced() {
  IStackController* stack = OptionalServices::StackController();
  if (!stack || stack->GetSlotID(ShopEntries::nothing) >= 0) return nullptr;
  const int32_t id = stack->GetWeaponID(isSlotWaiting_ ? waitingSlot_ : LastSlot(stack));
  const auto card =
      std::ranges::find_if(cards_, [&](const Card& one) { return ShopEntries::IdOf(one.entry) == id; });
  return card == cards_.end() ? nullptr : card->entry;
}

void WindowShopArena::Ask(ShopEntity* entry, ItemOperationType operation) {
  asked_ = entry;
  const bool buys = operation == ItemOperationType::Buy, sells = operation == ItemOperationType::Sell;
  const std::string key = buys ? "shop_buy_question" : sells ? "shop_sell_question" : "shop_take_question";
  std::string question =
      engine::Text::Format(ExtensionMethods::Translate(key), buys ? entry->Credits() : entry->Refund());
  // The window of the question hides what the shop tells about the weapon.
  if (buys) question += "\n<color=#b9c2f5>" + ExtensionMethods::Translate(entry->description) + "</color>";
  if (IShopEntity* other = sells ? nullptr : Displaced())
    question += "\n" + engine::Text::Format(ExtensionMethods::Translate("shop_buy_displaces"),
                                            ExtensionMethods::Translate(As<ShopEntity>(other)->title));
  Event(Message::ItemShopOperation,
        ShopOperation::Question(ExtensionMethods::Translate(entry->title), question, entry, operation));
}

void WindowShopArena::AfterOperation(IShopEntity* entry, ItemOperationType operation) {
  IStackController* stack = OptionalServices::StackController();
  if (!entry || !stack) return;
  const bool isAnswered = std::exchange(asked_, nullptr) == entry;  // and not told by Equip
  if (isAnswered && operation != ItemOperationType::Sell && entry->State() == ItemShopState::Available)
    Equip(entry);
  CloseGaps();
}

// The stack

void WindowShopArena::Equip(IShopEntity* entry) {
  const int32_t id = ShopEntries::IdOf(entry);
  if (isSlotWaiting_) return EquipChosenSlot(entry);
  if (IStackController* stack = OptionalServices::StackController();
      stack && stack->GetSlotID(ShopEntries::nothing) < 0 && stack->GetSlotID(id) < 0) {
    // The first slot's weapon, with which he begins each battle, stays.
    Event(Message::WeaponChase, {id, ItemShopType::ItemPrimary, WeaponSlot::Primary, LastSlot(stack)});
  } else {
    Event(Message::AddToStackNew, ShopPayloads::StackGets(entry));
  }
  Event(Message::ItemShopOperation, ShopOperation::Answer(entry, ItemOperationType::Set, true));
}

// The weapon that was there moves to a free slot: to that of the other one, if he carried both.
void WindowShopArena::EquipChosenSlot(IShopEntity* entry) {
  std::vector<IShopEntity*> carried;
  for (const Card& card : cards_) {
    if (card.entry != entry && card.entry->State() == ItemShopState::Selected) carried.push_back(card.entry);
  }
  entry->Deselect();  // no slot takes what another one holds
  Event(Message::SelectItem, ShopPayloads::SlotGets(entry));
  const auto displaced =
      std::ranges::find(carried, ItemShopState::Available, [](IShopEntity* one) { return one->State(); });
  IStackController* stack = OptionalServices::StackController();
  // Before the answer, which closes the gap: the weapons behind it would move up.
  if (displaced != carried.end() && stack && stack->GetSlotID(ShopEntries::nothing) >= 0) Equip(*displaced);
  Event(Message::ItemShopOperation, ShopOperation::Answer(entry, ItemOperationType::Set, true));
}

// What stands behind an empty slot would stay at home.
void WindowShopArena::CloseGaps() {
  IStackController* stack = OptionalServices::StackController();
  for (int32_t slot = 0, free = 0; slot < std::ssize(stack->StackBase()); slot++) {
    const int32_t id = stack->GetWeaponID(slot);
    if (id == ShopEntries::nothing) continue;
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
