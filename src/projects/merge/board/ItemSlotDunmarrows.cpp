/*
 * Keeps the view of one board slot in step with its data. Each change reported by the DataSlot
 * runs OnChangeItem, which refreshes or replaces the unit's view and tells the UI when no slot is
 * free. Drops write to the data slots alone, and the views follow from those changes. Initialize
 * has to come first, since it sets the slot that the other methods read.
 */
#include "projects/merge/board/ItemSlotDunmarrows.h"

#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/LayoutSize.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/board/ItemUnitDunmarrows.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "world/input/DraggableObjectType.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {

// Null when the slot shows no unit, and also for a moment while ShowUnit replaces the old view.
ItemUnitDunmarrows* ItemSlotDunmarrows::Unit() const { return unit_; }

// Values are looked up by type, and the index counts within that type: integer 0 is the width, 1
// the height, 2 the drawing order.
void ItemSlotDunmarrows::Initialize(const Params& parameters) {
  if (layoutElement) {
    layoutElement->SetPreferred(
        {static_cast<float>(parameters.Get<int32_t>()), static_cast<float>(parameters.Get<int32_t>(1))});
  }
  canvasLayer = parameters.Get<int32_t>(2);
  dataSlot_ = parameters.Get<Morvik::DataSlot>();
  ExtensionMethods::SafeSetGOstate(normalSlot, true);
  ExtensionMethods::SafeSetGOstate(addSlot, false);
  if (!dataSlot_) return;
  dataSlot_->OnChangedItem.Add(this, &ItemSlotDunmarrows::OnChangeItem);
  // The slot may hold a unit already, so it is shown without waiting for the first change.
  OnChangeItem();
  object->name = "Slot[" + dataSlot_->Id() + "]";
}

// The unit gets the new layer too, because its box was created with the old one.
void ItemSlotDunmarrows::MoveTo(engine::Transform* row, int32_t width, int32_t height, int32_t layer) {
  transform->SetParent(row, false);
  if (layoutElement) layoutElement->SetPreferred({static_cast<float>(width), static_cast<float>(height)});
  canvasLayer = layer;
  if (unit_) unit_->SetLayer(layer);
}

// Runs on each change of the slot, so NoMoreSlots may be sent repeatedly while the board stays
// full.
void ItemSlotDunmarrows::OnChangeItem() {
  ShowUnit();
  const bool isOnTrack = !dataSlot_->IsEmpty() && dataSlot_->State == UnitState::Busy;
  ExtensionMethods::SafeSetAlpha(canvasGroup, isOnTrack ? 0.3f : 1);
  auto* slots = GetDatas<DataSlots>(ReferenceType::Slots);
  if (slots && !slots->GetFree()) ExtensionsBase::Reaction(StaticType::UI, Message::NoMoreSlots, {});
}

// The same kind of unit keeps its view and is only refreshed, for instance when its state turns to
// Busy. Another kind needs a new view, as the template depends on the unit.
void ItemSlotDunmarrows::ShowUnit() {
  if (unit_ && unit_->UnitId() == dataSlot_->UnitId) return unit_->UpdateInfo();
  // Its end may change the slot once more.
  if (ItemUnitDunmarrows* old = std::exchange(unit_, nullptr)) old->DestroySelf();
  // If ending the old view put a unit into this slot, a nested call has already made the new view.
  // A second one here would cover it.
  DataUnitMerge* unit = unit_ ? nullptr : dataSlot_->DataUnit();
  if (!unit) return;
  unit_ = ExtensionMethods::Create<ItemUnitDunmarrows>(unit->Reference()->itemType, unitRoot,
                                                       {canvasLayer, dataSlot_});
}

void ItemSlotDunmarrows::DestroySelf() {
  if (unit_) unit_->StopTweens();
  ListItem::DestroySelf();
}

void ItemSlotDunmarrows::OnDrop() {
  if (auto* service = DragAndDrop()) service->DropObject(this);
}

// Takes a unit only into an empty slot and only from step 15 on. A unit dropped back on its own
// slot changes nothing, since that slot isn't empty.
void ItemSlotDunmarrows::OnDropObject(IDraggableObject* draggableObject) {
  constexpr int64_t lastStepWithoutMoves = 14;
  auto* dragged = As<ItemUnitDunmarrows>(draggableObject);
  Morvik::DataTutorial* tutorial = DataTutorial();
  if (!dragged || dragged->Type() != DraggableObjectType::Unit || !dataSlot_ || !dataSlot_->IsEmpty()) return;
  if (tutorial && tutorial->Step() <= lastStepWithoutMoves) return;
  // The target is filled before the source is cleared, because the id is read from the source.
  // Clearing it first would lose the id.
  Ref<Morvik::DataSlot> from = dragged->DataSlot();
  dataSlot_->SetUnit(from->UnitId, UnitAction::Moved);
  from->SetUnit("", UnitAction::Removed);
  DebugTools::Log(this, DebugSubject::PROG, "score: {0}  amount: {1}", dataSlot_->Score(),
                  dataSlot_->AmountString());
  PlaySound(soundPutUnitToSlot);
}

void ItemSlotDunmarrows::Describe(engine::Type& type) {
  type.Field("layoutElement", &ItemSlotDunmarrows::layoutElement);
  type.Field("normalSlot", &ItemSlotDunmarrows::normalSlot);
  type.Field("addSlot", &ItemSlotDunmarrows::addSlot);
  type.Field("unitRoot", &ItemSlotDunmarrows::unitRoot);
  type.Field("soundPutUnitToSlot", &ItemSlotDunmarrows::soundPutUnitToSlot);
  type.Field("canvasGroup", &ItemSlotDunmarrows::canvasGroup);
  type.Field("button", &ItemSlotDunmarrows::button);
  type.Field("canvasLayer", &ItemSlotDunmarrows::canvasLayer);
  type.Method("OnDrop", &ItemSlotDunmarrows::OnDrop);
}
ENGINE_TYPE(ItemSlotDunmarrows)

}  // namespace Morvik
