/*
 * Shows with a toggle whether one place on the track is taken, and accepts units that are dropped
 * on it. OnDrop hands this item to the drag and drop controller; OnDropObject then only changes
 * the state of the unit's slot and creates nothing itself.
 */
#include "projects/merge/track/ItemSpawnDunmarrows.h"

#include "engine/objects/Type.h"
#include "engine/ui/widgets/Toggle.h"
#include "projects/merge/board/ItemUnitDunmarrows.h"
#include "projects/merge/data/board/DataSlots.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

void ItemSpawnDunmarrows::SetActive(bool active) { toggle->SetValue(active); }

bool ItemSpawnDunmarrows::CheckAvailable() {
  // Fetched when first needed and then kept. While the slots can't be had, the answer is false and
  // the next call tries again.
  if (!dataSlots_) dataSlots_ = GetDatas<DataSlots>(ReferenceType::Slots);
  return dataSlots_ && dataSlots_->HasFreeWay();
}

void ItemSpawnDunmarrows::OnDrop() { DragAndDrop()->DropObject(this); }

void ItemSpawnDunmarrows::OnDropObject(IDraggableObject* draggableObject) {
  auto* unit = As<ItemUnitDunmarrows>(draggableObject);
  // Anything but a unit is ignored, and so is a unit when no way is free: its slot keeps its
  // state.
  if (unit && CheckAvailable()) unit->DataSlot()->SetState(UnitState::Busy);
}

void ItemSpawnDunmarrows::Describe(engine::Type& type) {
  type.Field("toggle", &ItemSpawnDunmarrows::toggle);
  type.Method("OnDrop", &ItemSpawnDunmarrows::OnDrop);
}
ENGINE_TYPE(ItemSpawnDunmarrows)

}  // namespace Morvik
