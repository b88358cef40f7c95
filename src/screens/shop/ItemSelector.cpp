/*
 * Keeps one slot in step with what the player holds, and lets him choose another entry for it. At
 * the start it takes the held entry from the profile or the weapon stack. A click sends
 * SelectItem, the answer is passed on as ItemChange, and OnItemChange takes the entry through
 * SetActiveElement and SendChangingEvent, which tells the subscribers. Changes of the stack go to
 * FollowStack instead, which only updates the display. The kind, slot and number must be set
 * before WhenStarted, which looks things up by them.
 */
#include "screens/shop/ItemSelector.h"

#include "combat/weapons/IStackController.h"
#include "combat/weapons/inventory/StackItem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/MessageType.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfile.h"
#include "economy/offers/IShopEntity.h"
#include "economy/offers/ItemShopState.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "screens/shop/ShopEntries.h"
#include "screens/shop/ShopPayloads.h"
#include "ui/pages/IUI.h"
#include "world/flow/IEntitiesContainer.h"

namespace Morvik {

// The index of Get counts within one type: the three flags are bool 0, 1 and 2, although other
// values come before them.
void ItemSelector::Initialize(const Params& parameters) {
  slotID = parameters.Get<int32_t>();
  itemType = parameters.Get<ItemShopType>();
  slot = parameters.Get<WeaponSlot>();
  allowEmptyElements = parameters.Get<bool>(0);
  isStacked = parameters.Get<bool>(1);
  ExtensionMethods::SafeSetGOstate(indexTitle, parameters.Get<bool>(2));
}

void ItemSelector::WhenStarted() {
  if (!IsPlaying()) return;
  if (IEntitiesContainer* catalogue = OptionalServices::Entities()) {
    entities_ = catalogue->ShopEntities();
    // Filters this selector's own list; the catalogue keeps its entries.
    std::erase_if(*entities_, [&](IShopEntity* entry) { return entry->ItemShopType() != itemType; });
  }
  // Needs entities_ to be filled, as SetActiveElement refuses to work without it.
  SetActiveElement(HeldId());
  ExtensionMethods::SafeSetText(indexTitle, std::to_string(slotID));
  SetActiveSelection(false);
  if (IUI* ui = UI()) {
    ui->AddSubscriber(this);
    AddSubscriber(ui);
  }
  // The button must be found before AfterShow, because ShowLock sets whether it can be pressed.
  button_ = object->Get<engine::Button>();
  if (button_) button_->clicked.Add(this, &ItemSelector::OnClick);
  AfterShow();
}

void ItemSelector::AfterShow() {
  CheckSlots();
  SetActiveSelection(false);
}

// A stacked selector reads the place slotID of the stack, any other reads the weapon slot of the
// profile. With a StackBase of 4, the numbers 0 to 3 ask the stack, while -1 and 4 give `nothing`.
int32_t ItemSelector::HeldId() const {
  if (!isStacked) {
    IProfile* profile = OptionalServices::ShooterProfile();
    return profile ? profile->GetWeaponIdInSlot(slot) : ShopEntries::nothing;
  }
  IStackController* stack = OptionalServices::StackController();
  const bool isInStack = stack && slotID >= 0 && slotID < std::ssize(stack->StackBase());
  return isInStack ? stack->GetWeaponID(slotID) : ShopEntries::nothing;
}

// Choosing

void ItemSelector::OnClick() {
  Event(Message::SelectItem, ShopPayloads::SlotAsks(itemType, slotID, allowEmptyElements, current_));
  SetActiveSelection(true);
}

void ItemSelector::Reaction(Message heard, const Params& parameters) {
  switch (heard) {
    case Message::SelectItem:
      // The question in OnClick goes out under the same message, so anything but an answer is
      // ignored.
      if (parameters.Get<MessageType>() == MessageType::Answer) OnAnswer(parameters);
      return;
    case Message::ItemChange:
      return OnItemChange(parameters.Get<IShopEntity>());
    case Message::CancelPage:
      return SetActiveSelection(false);
    case Message::StackChange:
      // The payload has two integers: the first is the place that changed, the second the id of
      // its new entry.
      if (parameters.Get<WeaponSlot>() != slot || parameters.Get<int32_t>() != slotID || !entities_) return;
      return Event(Message::ItemChange,
                   {OptionalServices::Entities()->GetShopEntityByID(parameters.Get<int32_t>(1)), slotID});
    case Message::WeaponChase:
    case Message::DeselectSlot:
    case Message::EntitySell:
    case Message::RefreshShopItemStats:
      return FollowStack();
    case Message::TranslateAll:
      return ShowEntry();
    default:
      return;
  }
}

// Does not take the entry itself but sends ItemChange for it. An empty entry passes only while
// this selector is the active selection, since its kind alone does not tell which slot is meant.
void ItemSelector::OnAnswer(const Params& parameters) {
  auto* entry = parameters.Get<IShopEntity>();
  if (!entry) return;
  const ItemShopType kind = entry->ItemShopType();
  if (kind != itemType && !(isActiveSelection_ && kind == ItemShopType::ItemEmpty)) return;
  // A stacked selector at place 2 that is not active sends 0, unless the answer carries true;
  // then, or when it is active, it sends 2.
  const bool namesItself = isActiveSelection_ || !isStacked || parameters.Get<bool>();
  Event(Message::ItemChange, {entry, namesItself ? slotID : 0});
}

// Only the active selector takes the entry, and only if it is Available. Whatever comes in, the
// selection ends here, because AfterShow clears it.
void ItemSelector::OnItemChange(IShopEntity* entry) {
  if (entry && isActiveSelection_ && entry->State() == ItemShopState::Available &&
      (entry->ItemShopType() == itemType || entry->ItemShopType() == ItemShopType::ItemEmpty)) {
    SetActiveElement(ShopEntries::IdOf(entry));
  }
  FollowStack();
  AfterShow();
}

void ItemSelector::SetActiveElement(int32_t id) {
  if (!entities_)
    return engine::Log::Info("[Window select item] It is have not entities for set active operation!", this);
  // Searches the whole catalogue rather than entities_, so an empty entry, which is of another
  // kind, can be found as well.
  if (IShopEntity* entry = OptionalServices::Entities()->GetShopEntityByID(id))
    return SendChangingEvent(entry);
  engine::Log::Error(engine::Text::Format("[Window select item] There is no entry with the id {0}", id),
                     this);
}

void ItemSelector::SendChangingEvent(IShopEntity* entry) {
  if (current_) {
    // The old entry is deselected before the new one is selected, so taking the same entry again
    // leaves it selected.
    current_->Deselect();
    if (slot == WeaponSlot::Primary) Event(Message::DeselectSlot, {slotID});
  }
  current_ = entry;
  entry->Select();
  Event(message, {ShopEntries::IdOf(entry), entry->ItemShopType(), slot, slotID});
  ShowEntry();
}

// What it shows

// A sale, or another slot that takes its weapon, changes the stack without this selector.
void ItemSelector::FollowStack() {
  if (!isStacked || !entities_) return;
  if (const int32_t id = HeldId(); id != ShopEntries::IdOf(current_)) {
    // Neither selects, deselects nor sends `message`: the stack has already changed, and only the
    // display has to catch up.
    current_ = OptionalServices::Entities()->GetShopEntityByID(id);
    ShowEntry();
  }
  ShowLock();
}

void ItemSelector::ShowEntry() {
  if (!current_) return;
  ExtensionMethods::SafeSetSprite(itemIcon, ShopEntries::Picture(current_));
  ExtensionMethods::SafeSetText(itemTitle, ExtensionMethods::Translate(current_->Title()));
}

void ItemSelector::CheckSlots() {
  if (isStacked && slotID > 0) Event(Message::RefreshDebug, {});
  ShowLock();
}

// With two weapons in the normalised stack, places 1 and 2 are open and 3 is locked, as 2 < 3. A
// place beyond StackBase is locked however many are filled.
bool ItemSelector::IsLocked() const {
  IStackController* stack = OptionalServices::StackController();
  if (!stack || slotID >= std::ssize(stack->StackBase())) return true;
  return std::ssize(stack->NormaliseStack()) < slotID;
}

void ItemSelector::ShowLock() {
  // Place 0 is never locked, and a selector outside the stack has no lock to show.
  if (!isStacked || slotID <= 0) return;
  const bool locked = IsLocked();
  ExtensionMethods::SafeSetGOstate(lockElement, locked);
  ExtensionMethods::SafeSetGOstate(itemIcon, !locked);
  if (button_) button_->interactable = !locked;
}

// The flag and the border change only together here; OnAnswer and OnItemChange decide by the flag.
void ItemSelector::SetActiveSelection(bool active) {
  isActiveSelection_ = active;
  ExtensionMethods::SafeSetGOstate(selectionBorder, active);
}

void ItemSelector::Describe(engine::Type& type) {
  type.Field("itemIcon", &ItemSelector::itemIcon);
  type.Field("indexTitle", &ItemSelector::indexTitle);
  type.Field("itemTitle", &ItemSelector::itemTitle);
  type.Field("lockElement", &ItemSelector::lockElement);
  type.Field("selectionBorder", &ItemSelector::selectionBorder);
  type.Field("itemType", &ItemSelector::itemType);
  type.Field("slot", &ItemSelector::slot);
  type.Field("slotID", &ItemSelector::slotID);
  type.Field("allowEmptyElements", &ItemSelector::allowEmptyElements);
  type.Field("isStacked", &ItemSelector::isStacked);
  type.Field("message", &ItemSelector::message);
  type.Method("CloseWindow", &ItemSelector::CloseWindow);
}
ENGINE_TYPE(ItemSelector)

}  // namespace Morvik
