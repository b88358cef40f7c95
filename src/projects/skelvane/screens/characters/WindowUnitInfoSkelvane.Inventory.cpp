#include "projects/skelvane/screens/characters/WindowUnitInfoSkelvane.h"

#include <algorithm>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/records/Data.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataInventorySlot.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/screens/workshop/DroppedItem.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "projects/skelvane/screens/workshop/ItemInventorySlot.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/TabNavigator.h"
#include "world/input/IDraggableObject.h"

namespace Morvik {

void WindowUnitInfoSkelvane::UpdateSlots() {
  if (!showedUnit_) return;
  int32_t index = 0;
  for (DataInventorySlot* slot : showedUnit_->Inventory->ItemsOf<DataInventorySlot>()) {
    if (DataAbilityBase* item = slot->Item(); item && item->Amount->current <= 0) outOfItems_ = showedUnit_;
  }
  for (Data* slot : showedUnit_->Inventory->ItemsSorted()) {
    slots_.Show(index, inventorySlotsPlace, {slot, showedUnit_.Get(), index});
    index++;
  }
  slots_.HideFrom(index);
  UpdatePackMarks();
}

void WindowUnitInfoSkelvane::UpdatePackMarks() {
  if (!showedUnit_) return;
  std::vector<DataAbilityBase*> packed;
  bool hasRoom = false;
  for (DataInventorySlot* slot : showedUnit_->Inventory->ItemsOf<DataInventorySlot>()) {
    packed.push_back(slot->Item());
    hasRoom |= !slot->Item() && slot->GetAvailable(showedUnit_->Level);
  }
  hasRoom &= showedUnit_->Available(Payer());
  for (ItemInventory* item : storageItems_.All()) {
    if (item) item->ShowPacked(std::ranges::count(packed, item->Data()) > 0);
  }
  const auto isLeftBehind = [&](DataAbilityBase* item) {
    return item->Amount->current > 0 && std::ranges::count(packed, item) == 0;
  };
  const bool isOut = outOfItems_ && outOfItems_ == showedUnit_;
  ExtensionMethods::SafeSetGOstate(
      unpackedMark,
      hasRoom && (isOut || std::ranges::any_of(ItemInventory::ItemsOfTeam(showedUnit_->Reference()->team),
                                               isLeftBehind)));
}

void WindowUnitInfoSkelvane::UpdateStorageItems() {
  int32_t owned = 0;
  for (DataAbilityBase* item : ItemInventory::ItemsOfTeam(Units()->Team())) {
    if (item->Amount->current <= 0) continue;
    storageItems_.Show(owned, storagePlace, {item, owned, false, false});
    owned++;
  }
  storageItems_.HideFrom(owned);
  UpdatePackMarks();
  ExtensionMethods::SafeSetGOstate(emptyStorageHintPlace, owned == 0);
  UTExtensions::SafeAnimate(viewEmptyStorage,
                            owned == 0 ? UIAnimationEvent::Open : UIAnimationEvent::Actuate);
}

void WindowUnitInfoSkelvane::OnSlotClick(bool wasLocked) {
  if (wasLocked) {
    UTExtensions::SafeAnimate(viewInformer, UIAnimationEvent::Custom1);
  } else {
    tabNavigator->OnSelect(inventoryTabId);
  }
}

void WindowUnitInfoSkelvane::OnInventoryDrop() { DroppedItem::DropOn(this); }

void WindowUnitInfoSkelvane::OnDropObject(IDraggableObject* draggableObject) {
  auto* item = As<ItemInventory>(draggableObject);
  if (!item || !item->Data()) return;
  DroppedItem{.itemId = item->Data()->ReferenceId(), .inWorkshop = false}.Send();
  ExtensionMethods::SafePlay(dropSound);
}

}  // namespace Morvik
