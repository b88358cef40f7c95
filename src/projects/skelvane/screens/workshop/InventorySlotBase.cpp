/*
 * Holds what the slots share: showing one item, lighting up as a target during a drag, and
 * settling who keeps an item after a drop. Derived classes store the item and say through
 * IsInWorkshop which kind of slot they are. A drag makes its messages reach Reaction, which
 * switches the drop marker. A drop that passes the derived class's checks goes to Accept, which
 * swaps, stores and then sends DragItemDroped, and OnDropped clears the item from the other slots
 * of that kind.
 */
#include "projects/skelvane/screens/workshop/InventorySlotBase.h"

#include <string>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/messages/Subscriber.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/workshop/DroppedItem.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTAnimation.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "world/input/IDroppableObject.h"

namespace Morvik {

void InventorySlotBase::WhenStarted() {
  UTExtensions::SafeSetPress(slotButton, this, &InventorySlotBase::OnClickSlot);
  ExtensionsBase::AddSubscriber(StaticType::DragAndDropController, this);
  UTExtensions::SafeSetComplete(view, this, [this](UTView*, UIAnimationEvent event) { OnIdleEnds(event); });
  // Starts the idle chain; each further step comes from OnIdleEnds, which the completion handler
  // above calls.
  PlayIdle(UIAnimationEvent::Custom1, 0, 1);
}

std::string InventorySlotBase::Description() {
  return "[" + engine::ToText(ItemType()) + "] " + object->name;
}

void InventorySlotBase::PlayIdle(UIAnimationEvent event, int32_t pause, int32_t spread) {
  // A step that takes no time would end at once, and begin the next without end.
  UTAnimation* set = view ? view->GetSet(event) : nullptr;
  if (!set || set->TotalTime() <= 0) return;
  // With a pause of 3 and a spread of 5 the step begins after at least 3 and less than 8 seconds.
  set->delay = static_cast<float>(pause + ExtensionMethods::GetRnd(spread));
  view->PlayAnimation(event);
}

void InventorySlotBase::ShowItem(DataAbilityBase* item) {
  // The values are read by ItemInventory::Initialize: the record, linked as true, and index 0.
  ItemInventory* linked = filledItem_.Show(0, filledPlace, {item, true, 0});
  // An element that already belongs to this slot has been placed before, so only a new one needs
  // its slot and its position.
  if (!linked || linked->Slot() == this) return;
  linked->SetSlot(this);
  // First among its siblings, so that whatever else lies in `filledPlace` is drawn over the item.
  linked->transform->SetSiblingIndex(0);
}

void InventorySlotBase::Reaction(Message message, const Params& parameters) {
  if (message == Message::DragUnitStart) {
    // A locked slot shows neither place, so it isn't marked as a target.
    const auto isShown = [](engine::Rectangle* place) { return place && place->object->IsActiveSelf(); };
    ExtensionMethods::SafeSetGOstate(dropPlace, isShown(emptyPlace) || isShown(filledPlace));
  }
  // Both messages put the marker out, whichever of them comes first.
  if (message == Message::DragUnitEnd || message == Message::DragItemDroped)
    ExtensionMethods::SafeSetGOstate(dropPlace, false);
  if (message == Message::DragItemDroped) OnDropped(DroppedItem::Read(parameters));
}

void InventorySlotBase::OnDropped(const DroppedItem& dropped) {
  // The slot that took the item must ignore its own message, or it would empty itself at once.
  // Slots of the other kind keep theirs, so one item can be in a character's slot and in the
  // workshop.
  if (dropped.inWorkshop != IsInWorkshop() || dropped.receiver == InstanceId()) return;
  if (Item() && Item()->ReferenceId() == dropped.itemId) SetItem(nullptr);
}

void InventorySlotBase::OnDrop() { DroppedItem::DropOn(this); }

// Say A holds a sword and B a bow, and the sword is dragged from A to B, both of one kind. A gets
// the bow, B gets the sword, and then the message goes out. A no longer holds the sword, so it
// keeps the bow. If B was empty there is no swap, and the message is what empties A.
void InventorySlotBase::Accept(ItemInventory* dragged) {
  DataAbilityBase* item = dragged->Data();  // the swap gives the dragged element another record
  if (item == Item()) return;               // put back where it was: what is made there goes on
  InventorySlotBase* source = dragged->Slot();
  // Only slots of the same kind swap. An item from a list has no slot to give the old one to, so
  // here it is simply replaced.
  if (source && source->IsInWorkshop() == IsInWorkshop() && Item() && Item() != item) source->SetItem(Item());
  SetItem(item);
  // Sent after both slots have their new items; earlier, the source would still hold the dragged
  // item and be emptied by it.
  DroppedItem{.itemId = item->ReferenceId(), .receiver = InstanceId(), .inWorkshop = IsInWorkshop()}.Send();
  ExtensionMethods::SafePlay(soundOnDrop);
}

void InventorySlotBase::Check(engine::Faults& faults) {
  // Sibling positions can be compared only under the same parent, so other layouts pass unchecked.
  if (dropPlace && filledPlace && dropPlace->Parent() == filledPlace->Parent() &&
      dropPlace->SiblingIndex() < filledPlace->SiblingIndex())
    faults.push_back("A slot's dropPlace must come after its filledPlace, or the item takes the drop");
}

void InventorySlotBase::Describe(engine::Type& type) {
  type.Field("dropPlace", &InventorySlotBase::dropPlace);
  type.Field("lockedPlace", &InventorySlotBase::lockedPlace);
  type.Field("emptyPlace", &InventorySlotBase::emptyPlace);
  type.Field("filledPlace", &InventorySlotBase::filledPlace);
  type.Field("lockedLevelText", &InventorySlotBase::lockedLevelText);
  type.Field("lvlKey", &InventorySlotBase::lvlKey);
  type.Field("slotButton", &InventorySlotBase::slotButton);
  type.Field("view", &InventorySlotBase::view);
  type.Field("soundOnDrop", &InventorySlotBase::soundOnDrop);
  type.Method("OnDrop", &InventorySlotBase::OnDrop);
  type.Rule<&InventorySlotBase::Check>();
}
ENGINE_TYPE(InventorySlotBase)

}  // namespace Morvik
