/*
 * Shows the slots of the character and the stored items of his team, and handles what is dropped
 * on the page. Both lists reuse their views from index 0 and hide the rest. A drop passes through
 * DroppedItem, which calls OnDropObject here, and from there the item's id is sent on.
 */
#include "projects/skelvane/screens/characters/WindowUnitInfoSkelvane.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "data/records/Data.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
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
  for (Data* slot : showedUnit_->Inventory->ItemsSorted()) {
    slots_.Show(index, inventorySlotsPlace, {slot, showedUnit_.Get(), index});
    index++;
  }
  slots_.HideFrom(index);
}

void WindowUnitInfoSkelvane::UpdateStorageItems() {
  int32_t owned = 0;
  for (DataAbilityBase* item : ItemInventory::ItemsOfTeam(Units()->Team())) {
    // Used-up items take no row, so the index counts rows and not items: amounts of 2, 0 and 1
    // fill rows 0 and 1, and the hiding starts at 2.
    if (item->Amount->current <= 0) continue;
    storageItems_.Show(owned, storagePlace, {item, owned, false, false});
    owned++;
  }
  storageItems_.HideFrom(owned);
  ExtensionMethods::SafeSetGOstate(emptyStorageHintPlace, owned == 0);
  UTExtensions::SafeAnimate(viewEmptyStorage,
                            owned == 0 ? UIAnimationEvent::Open : UIAnimationEvent::Actuate);
}

void WindowUnitInfoSkelvane::OnSlotClick(bool wasLocked) {
  if (wasLocked) {
    // A locked slot only plays this animation and leaves the open tab as it is.
    UTExtensions::SafeAnimate(viewInformer, UIAnimationEvent::Custom1);
  } else {
    tabNavigator->OnSelect(inventoryTabId);
  }
}

void WindowUnitInfoSkelvane::OnInventoryDrop() { DroppedItem::DropOn(this); }

void WindowUnitInfoSkelvane::OnDropObject(IDraggableObject* draggableObject) {
  auto* item = As<ItemInventory>(draggableObject);
  // Other draggable objects, and inventory views without data, are ignored without a sound.
  if (!item || !item->Data()) return;
  DroppedItem{.itemId = item->Data()->ReferenceId(), .inWorkshop = false}.Send();
  ExtensionMethods::SafePlay(dropSound);
}

}  // namespace Morvik
