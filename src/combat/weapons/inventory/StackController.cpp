/*
 * Loads the player's row of weapon IDs when it is first asked for, saves changes slot by slot, and
 * takes from it a second row for battle that is used up from the front. Messages come in through
 * Reaction, which passes them to the methods that change one row or the other; StackChange and
 * StackWeaponTaken carry the results out. The battle's row is a list of its own but shares its
 * StackItem objects with the player's row: a new weaponId written into an item shows in both,
 * while a new item put into a slot does not.
 */
#include "combat/weapons/inventory/StackController.h"

#include <algorithm>

#include "combat/weapons/inventory/StackItem.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/IStatic.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfile.h"
#include "data/saves/SaveInt.h"
#include "data/saves/SaveKey.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "ui/pages/IUI.h"

namespace Morvik {

using engine::Log;
using engine::Text;

namespace {

constexpr int32_t noWeapon = -1;
constexpr int32_t hidingPhase = 3;

// The key has two levels, the slot and below it the weapon. The weapon's number is the value when
// this is saved, and the fallback for a slot without a save when it is loaded.
SaveInt* SlotSave(int32_t slotId, int32_t weaponId) {
  auto* save = New<SaveInt>(SaveKey::Slot, slotId);
  save->SetDepth(New<SaveInt>(SaveKey::Weapon, weaponId));
  return save;
}

int32_t LoadSlot(int32_t slotId, int32_t missing) { return SlotSave(slotId, missing)->Load().Get<int32_t>(); }

// The list may be shorter than the row: with two start items, slot 2 begins empty.
int32_t StartItem(const std::vector<int32_t>& items, int32_t slotId) {
  return slotId < std::ssize(items) ? items[slotId] : noWeapon;
}

}  // namespace

void StackController::WhenCreated() {
  if (!WasEverSaved()) {
    // WasEverSaved has by now loaded the row with the start items as fallbacks, so a weapon that
    // got its slot that way is found by Contains and not added again.
    for (int32_t weaponId : startItems) AddNewWeapon(weaponId);
  }
  object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void StackController::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::ScenesManager, this);
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
}

// The player's row

StackController::Stack& StackController::StackBase() {
  // An empty row counts as not yet loaded, so as long as there is no profile each call tries
  // again.
  if (!stackBase_.empty()) return stackBase_;
  auto* profile = OptionalServices::ShooterProfile();
  for (int32_t slot = 0; profile && slot < profile->Slots(); slot++) {
    const int32_t weaponId = LoadSlot(slot, StartItem(startItems, slot));
    stackBase_.emplace_back(New<StackItem>(weaponId));
    Log::Info(Text::Format("[Stack Controller] Loaded slot number {0} with weapon ID {1}", slot, weaponId),
              this);
  }
  // RefreshDebugValues comes back here through GetWeaponIDList. With an empty row the two would
  // call each other without end.
  if (!stackBase_.empty()) RefreshDebugValues();
  return stackBase_;
}

bool StackController::WasEverSaved() {
  for (int32_t slot = 0; HasSlot(slot); slot++) {
    // INT32_MIN tells a slot without a save from one that was saved as empty, which gives -1.
    if (LoadSlot(slot, INT32_MIN) != INT32_MIN) return true;
  }
  return false;
}

// The first match counts, so a search for -1 finds the first empty slot, as AddNewWeapon needs.
// HasSlot loads the row before it is indexed.
int32_t StackController::GetSlotID(int32_t weaponId) {
  for (int32_t slot = 0; HasSlot(slot); slot++) {
    if (stackBase_[slot]->weaponId == weaponId) return slot;
  }
  return -1;
}

int32_t StackController::GetWeaponID(int32_t slotId) {
  if (HasSlot(slotId)) return stackBase_[slotId]->weaponId;
  Log::Info(Text::Format("[Stack Controller] Slot Id is {0} not valid to Stack count {1}", slotId,
                         StackBase().size()),
            this);
  return noWeapon;
}

std::vector<int32_t> StackController::GetWeaponIDList() {
  std::vector<int32_t> ids;
  for (StackItem* item : StackBase()) ids.push_back(item->weaponId);
  return ids;
}

// Clears the weapon out of the row first and fills the target last, because the target may itself
// be one of the slots cleared. Moving weapon 7 from slot 0 to slot 2 saves -1 for slot 0, then 7
// for slot 2. With -1 as the weapon the loop is skipped and just the target is emptied.
void StackController::AddToStack(int32_t weaponId, int32_t slotId) {
  if (!HasSlot(slotId)) return;
  for (int32_t slot = 0; weaponId != noWeapon && HasSlot(slot); slot++) {
    int32_t& held = stackBase_[slot]->weaponId;
    // A deselected slot is empty in memory only: the next launch would find the weapon in both.
    const bool wasDeselected = held == noWeapon && LoadSlot(slot, StartItem(startItems, slot)) == weaponId;
    if (held != weaponId && !wasDeselected) continue;
    held = noWeapon;
    SlotSave(slot, noWeapon)->Save();
  }
  // The list got one entry for each slot when the row was loaded, which is what at() relies on.
  debugWeaponID.at(slotId) = weaponId;
  // A new item, not a new ID in the old one, so a battle's row that holds the old item is not
  // changed by this.
  stackBase_[slotId] = New<StackItem>(weaponId);
  SlotSave(slotId, weaponId)->Save();
}

void StackController::AddNewWeapon(int32_t weaponId) {
  if (StackBase().empty() || Contains(weaponId)) return;
  // A full row gives -1, which becomes slot 0. Weapon 7 goes into slot 1 of the row 4, -1, 9, but
  // over the 4 in the row 4, 2, 9.
  const int32_t slot = std::max(GetSlotID(noWeapon), 0);
  AddToStack(weaponId, slot);
  Event(Message::StackChange, {WeaponSlot::Primary, slot, weaponId});
  Log::Info(Text::Format("[StackController] add to stack from shop {0} to slot {1}", weaponId, slot), this);
}

void StackController::DeselectSlot(int32_t slotId) {
  if (!HasSlot(slotId)) return;
  // The save keeps the weapon; AddToStack recognises this state by comparing the two.
  stackBase_[slotId]->weaponId = noWeapon;
  Log::Info(Text::Format("[Stack Controller] Deselected slot number {0} to weapon ID -1", slotId), this);
}

void StackController::Sell(int32_t weaponId) {
  const int32_t slot = GetSlotID(weaponId);
  if (slot < 0) return;
  // Unlike DeselectSlot this goes through AddToStack, so the empty slot is saved too.
  AddToStack(noWeapon, slot);
  Log::Info(Text::Format("[Stack Controller] Sell item and set ID -1 to slot {0}", slot), this);
}

// The battle's row

StackController::Stack StackController::NormaliseStack(const Stack& list) {
  // Stops at the first empty place, whatever follows it: 4, 9, -1, 2 gives 4, 9. A row without an
  // empty place is copied whole.
  return {list.begin(),
          std::ranges::find_if(list, [](StackItem* item) { return item->weaponId == noWeapon; })};
}

void StackController::Refresh() {
  stackBattle_ = NormaliseStack();
  TellTaken(0);
}

void StackController::AddToBattleStack(int32_t weaponId) {
  stackBattle_.emplace(stackBattle_.begin(), New<StackItem>(weaponId));
  TellTaken(0);
}

void StackController::TellTaken(int32_t place) {
  const int32_t weaponId = place < std::ssize(stackBattle_) ? stackBattle_[place]->weaponId : noWeapon;
  Event(Message::StackWeaponTaken, {WeaponSlot::Primary, weaponId, stackBattle_});
}

// Messages

void StackController::Reaction(Message message, const Params& parameters) {
  const auto number = [&](int32_t n = 0) { return parameters.Get<int32_t>(n); };
  switch (message) {
    case Message::GamePhase:
      if (refreshOnHiding && number() == hidingPhase) Refresh();
      return;
    case Message::LevelLoaded:
      return Refresh();
    case Message::WeaponChase:
      if (parameters.Get<WeaponSlot>() == WeaponSlot::Primary) AddToStack(number(), number(1));
      return;
    case Message::AddToStackNew:
      if (!parameters.Get<bool>() || parameters.Get<ItemShopType>() != ItemShopType::ItemPrimary) return;
      Log::Info(Text::Format("[StackController] add to stack from shop {0}", number()), this);
      return AddNewWeapon(number());
    case Message::SetWeapon:
      LogReaction(message, parameters);
      // TellTaken checks only the upper end, so a negative place has to be stopped here.
      if (number() >= 0 && number() < std::ssize(stackBattle_)) TellTaken(number());
      return;
    case Message::SetStackElements:
      // False asks and true answers under the same message, so its own answer does not set off
      // another.
      if (!parameters.Get<bool>()) Event(message, {true, GetWeaponIDList()});
      return;
    case Message::WeaponDropped:
      LogReaction(message, parameters);
      // Erasing from an empty vector is undefined. The event goes out either way, with -1 once
      // nothing is left.
      if (!stackBattle_.empty()) stackBattle_.erase(stackBattle_.begin());
      return TellTaken(0);
    case Message::DeselectSlot:
      return DeselectSlot(number());
    case Message::RefreshDebug:
      return RefreshDebugValues();
    case Message::EntitySell:
      return Sell(number());
    default:
      return;
  }
}

void StackController::LogReaction(Message message, const Params& parameters) {
  Log::Info(Text::Format("{0}: reaction on {1}; parameters: {2}; Stack: {3}", object->name, message,
                         ExtensionMethods::ToStringDebug(parameters), stackBattle_.size()),
            this);
}

void StackController::Describe(engine::Type& type) {
  type.Field("refreshOnHiding", &StackController::refreshOnHiding);
  type.Field("startItems", &StackController::startItems);
  type.Field("debugWeaponID", &StackController::debugWeaponID);
}
ENGINE_TYPE(StackController)

}  // namespace Morvik
