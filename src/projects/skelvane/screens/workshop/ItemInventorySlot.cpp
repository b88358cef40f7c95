/*
 * Binds a character's inventory slot to the shared slot behaviour. Initialize takes the slot's
 * record and the character, and a change of that character leads to UpdateSlotState, which picks
 * the locked, empty or filled look. The character's level decides whether the slot is unlocked.
 * Presses and drops on a locked slot end in a warning, while an item dropped on an unlocked one
 * goes to the base class, which calls SetItem here.
 */
#include "projects/skelvane/screens/workshop/ItemInventorySlot.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/references/ReferenceType.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataInventorySlot.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/screens/workshop/InventorySlotBase.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/PanelType.h"
#include "world/input/IDraggableObject.h"

namespace Morvik {

void ItemInventorySlot::Initialize(const Params& parameters) {
  if (const auto index = parameters.Get<int32_t>(); index >= 0) SetID(index);
  slot_ = parameters.Get<DataInventorySlot>();
  // The handler moves only when the character changes, so initializing again with the same one
  // doesn't add it twice.
  if (auto* unit = parameters.Get<DataUnitSkelvane>(); unit != unit_) {
    if (unit_) unit_->OnChangedItem.Remove(this, &ItemInventorySlot::UpdateSlotState);
    unit_ = unit;
    if (unit) unit->OnChangedItem.Add(this, &ItemInventorySlot::UpdateSlotState);
  }
  if (slot_) {
    // Levels are counted from 0 in the reference and shown from 1: a stored 4 appears as 5,
    // followed by the translated label.
    ExtensionMethods::SafeSetText(
        lockedLevelText, engine::ToText(slot_->Reference()->level + 1) + ExtensionMethods::Translate(lvlKey));
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  }
  // Last, because it reads both the slot and the character set above.
  UpdateSlotState();
}

DataAbilityBase* ItemInventorySlot::Item() { return slot_ ? slot_->Item() : nullptr; }

// Without a slot or a character it counts as locked.
bool ItemInventorySlot::IsUnlocked() { return slot_ && unit_ && slot_->GetAvailable(unit_->Level); }

void ItemInventorySlot::SetItem(DataAbilityBase* newAbility) {
  if (slot_) slot_->SetItem(newAbility ? newAbility->ReferenceId() : "");
  UpdateSlotState();
}

void ItemInventorySlot::UpdateSlotState() {
  // The lock depends on a character's level, so the current one stands in when none was given.
  if (!unit_) unit_ = GetDatas<DataUnitsSkelvane>(ReferenceType::Units)->GetCurrent(-1);
  // An item that has been used up leaves the slot. This comes before the item is read below, so
  // the slot is drawn as empty or locked at once.
  if (Item() && Item()->Amount->current <= 0) slot_->SetItem("");
  DataAbilityBase* item = Item();
  // Exactly one of the three places is shown. An item goes before the lock, so a filled slot shows
  // its item even if the level doesn't allow the slot.
  ExtensionMethods::SafeSetGOstate(lockedPlace, !item && !IsUnlocked());
  ExtensionMethods::SafeSetGOstate(emptyPlace, !item && IsUnlocked());
  ExtensionMethods::SafeSetGOstate(filledPlace, item != nullptr);
  if (item) ShowItem(item);
  UTExtensions::SafeSetState(slotButton, slot_ != nullptr);
}

void ItemInventorySlot::OnClickSlot() {
  // A locked slot sends SlotClick from WarnLocked with true, an unlocked one with false.
  if (!IsUnlocked()) return WarnLocked();
  ExtensionsBase::Reaction(StaticType::UI, Message::SlotClick, {false});
}

void ItemInventorySlot::OnDropObject(IDraggableObject* draggableObject) {
  auto* dragged = As<ItemInventory>(draggableObject);
  if (!dragged || !IsUnlocked()) return WarnLocked();
  // Accept reads the record's id without a check of its own, so an element without a record must
  // be stopped here.
  if (dragged->Data()) Accept(dragged);
}

void ItemInventorySlot::WarnLocked() {
  // Names the level as the label does, one above the stored value; without a slot it names level
  // 1.
  const std::string message = engine::Text::Format(ExtensionMethods::Translate(requireLevelKey),
                                                   slot_ ? slot_->Reference()->level + 1 : 1);
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel,
                           {PanelType::Info, requireCaptionKey, message, requireButtonLabel});
  ExtensionsBase::Reaction(StaticType::UI, Message::SlotClick, {true});
}

// The two steps take turns, each after a pause of 3 to less than 8 seconds. If the view lacks one
// of them, PlayIdle starts nothing and the chain ends there.
void ItemInventorySlot::OnIdleEnds(UIAnimationEvent event) {
  if (event == UIAnimationEvent::Custom1) PlayIdle(UIAnimationEvent::Custom2, 3, 5);
  if (event == UIAnimationEvent::Custom2) PlayIdle(UIAnimationEvent::Custom1, 3, 5);
}

void ItemInventorySlot::Describe(engine::Type& type) {
  type.Field("requireCaptionKey", &ItemInventorySlot::requireCaptionKey);
  type.Field("requireLevelKey", &ItemInventorySlot::requireLevelKey);
  type.Field("requireButtonLabel", &ItemInventorySlot::requireButtonLabel);
}
ENGINE_TYPE(ItemInventorySlot)
ENGINE_TYPE(ItemInventoryStorageSlot)

}  // namespace Morvik
