/*
 * Fills the workshop window with slots, blueprints and one gift, and turns messages, drops and
 * clicks into changes of them. AfterShow draws all three and starts a loop that keeps the collect
 * button up to date, while changes of the collection come in through OnChangedCollection. The rows
 * are reused: each update numbers what it shows from zero and hands the first unused number to
 * HideFrom. The gift is remembered by its id, and another draw is made once its state differs from
 * the one last shown.
 */
#include "projects/skelvane/screens/workshop/WindowWorkshopSkelvane.h"

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "data/records/Data.h"
#include "data/references/ReferenceGetter.h"
#include "data/references/ReferenceType.h"
#include "data/requirements/IRequirement.h"
#include "data/values/DataString.h"
#include "economy/offers/DataAction.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/characters/DataUnitsSkelvane.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "projects/skelvane/screens/frame/ReusedItems.h"
#include "projects/skelvane/screens/frame/TopmostEscape.h"
#include "projects/skelvane/screens/frame/WindowSkelvane.h"
#include "projects/skelvane/screens/workshop/DroppedItem.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "projects/skelvane/screens/workshop/ItemInventoryGift.h"
#include "projects/skelvane/screens/workshop/ItemInventoryWorkShopSlot.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/PanelType.h"
#include "world/input/IDraggableObject.h"
#include "world/input/IDroppableObject.h"

namespace Morvik {

void WindowWorkshopSkelvane::WhenStarted() {
  WindowSkelvane::WhenStarted();
  ExtensionsBase::AddSubscriber(StaticType::DragAndDropController, this);
  UTExtensions::SafeSetPress(toStoreButton, this, &WindowWorkshopSkelvane::OnStoreClick);
  if (Workshop()) Workshop()->OnChangedCollection.Add(this, &WindowWorkshopSkelvane::UpdateWorkshopSlots);
}

// While a panel is open, Escape is the panel's.
void WindowWorkshopSkelvane::EachFrame() {
  if (escape_.IsReleased(FirstPage())) WindowSkelvane::EachFrame();
}

void WindowWorkshopSkelvane::AfterShow(const Params& parameters) {
  WindowSkelvane::AfterShow(parameters);
  UpdateStorageItems();
  UpdateWorkshopSlots();
  UpdateGiftItem();
  // Stopped first, or showing the window again would leave two loops running.
  watching_.Stop();
  Start(WatchProduction(), &watching_);
}

void WindowWorkshopSkelvane::Reaction(Message message, const Params& parameters) {
  WindowSkelvane::Reaction(message, parameters);
  switch (message) {
    case Message::NextItem:
      return CallNextBlueprint(parameters.Get<std::string>(), parameters.Get<bool>());
    case Message::DragUnitStart:
      // The bool decides, so this message can hide the drop place as well as show it.
      return ExtensionMethods::SafeSetGOstate(dropPlace, parameters.Get<bool>());
    case Message::DragUnitEnd:
    case Message::DragItemDroped:
      return ExtensionMethods::SafeSetGOstate(dropPlace, false);
    case Message::PanelHidden:
      // Other panels send this message too, but only the gift's can have changed the gift.
      if (parameters.Get<PanelType>() == PanelType::InventoryGift) OnGiftPanelHidden();
      return;
    default:
      return;
  }
}

DataWorkshopSlots* WindowWorkshopSkelvane::Workshop() {
  // Looked up until it is found and then kept. It can still be null, so callers test the result.
  if (!workshop_) workshop_ = GetDatas<DataWorkshopSlots>(ReferenceType::Workshop);
  return workshop_;
}

// The blueprints

void WindowWorkshopSkelvane::UpdateStorageItems() {
  auto* units = GetDatas<DataUnitsSkelvane>(ReferenceType::Units);
  if (!units) return;
  const bool isHunter = units->Team() == HuntTeams::hunter;
  ExtensionMethods::SafeSetText(
      blueprintsCaption,
      ExtensionMethods::Translate(isHunter ? "workshop_blueprints_hunter" : "workshop_blueprints_survivor"));
  // Counts the rows in use. Three blueprints take 0 to 2, and HideFrom gets 3, so rows left from a
  // longer list don't stay.
  int32_t index = 0;
  for (DataAbilityBase* item : ItemInventory::ItemsOfTeam(units->Team())) {
    item->TimeOutCheck();  // or a blueprint that has opened meanwhile couldn't be dragged
    blueprints_.Show(index, blueprintsPlace, {item, index, false, true});
    index++;
  }
  blueprints_.HideFrom(index);
}

void WindowWorkshopSkelvane::CallNextBlueprint(const std::string& blueprintId, bool reverce) {
  const std::vector<Ref<ItemInventory>>& all = blueprints_.All();
  const auto found = std::ranges::find_if(all, [&](ItemInventory* item) {
    return item && item->Data() && item->Data()->ReferenceId() == blueprintId;
  });
  if (found == all.end()) return;
  // Wraps round at both ends. Of four, the one after index 3 is (3 + 1) % 4 = 0, and the one
  // before index 0 is (0 + 3) % 4 = 3. Adding size - 1 instead of taking 1 away keeps the unsigned
  // sum from falling below zero.
  ItemInventory* next = all[(found - all.begin() + (reverce ? all.size() - 1 : 1)) % all.size()];
  // A neighbour without data is not skipped: no panel is opened then.
  if (next && next->Data())
    ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::Blueprint, next->Data()});
}

// The slots

void WindowWorkshopSkelvane::UpdateWorkshopSlots() {
  // A slot that ends its upgrade while it is refreshed announces a change of the workshop.
  if (!onScreen || !Workshop() || std::exchange(isUpdatingSlots_, true)) return;
  // From here on isUpdatingSlots_ is set, and a call that comes in from Show returns at the guard.
  // The exchange stands last in that condition, so a call that ends because the window is off
  // screen doesn't leave the flag set.
  int32_t index = 0;
  for (Data* slot : Workshop()->ItemsSorted()) {
    slots_.Show(index, workshopSlotsPlace, {slot, index});
    index++;
  }
  slots_.HideFrom(index);
  UpdateStoreButton();
  // Has to be reached after each refresh, or no later one would get past the guard. An early
  // return above would need to reset it too.
  isUpdatingSlots_ = false;
}

void WindowWorkshopSkelvane::UpdateStoreButton() {
  UTExtensions::SafeSetInteractable(toStoreButton, Workshop() && Workshop()->HasItems());
}

// No record announces that a piece is finished.
Routine WindowWorkshopSkelvane::WatchProduction() {
  while (true) {
    // Waits first, as AfterShow has just drawn the button.
    co_await Seconds(1);
    UpdateStoreButton();
  }
}

void WindowWorkshopSkelvane::OnStoreClick() {
  // The button may lag behind the workshop by up to a second, so the items are checked again.
  if (Workshop() && Workshop()->HasItems()) Workshop()->Collect();
}

void WindowWorkshopSkelvane::OnInventoryDrop() { DroppedItem::DropOn(this); }

void WindowWorkshopSkelvane::OnDropObject(IDraggableObject* draggableObject) {
  // Something else that was dragged here, or a row without data, is ignored without a sound.
  auto* item = As<ItemInventory>(draggableObject);
  if (!item || !item->Data()) return;
  DroppedItem{.itemId = item->Data()->ReferenceId(), .inWorkshop = true}.Send();
  ExtensionMethods::SafePlay(soundOnDrop);
}

// The gift

DataString* WindowWorkshopSkelvane::LastGiftId() {
  // Null when no reference is set up. The gift then works without being remembered.
  return stringsLastGiftId.IsEmpty() ? nullptr : stringsLastGiftId.GetData<DataString>();
}

// Returns the remembered gift if it is still in the list, and otherwise draws one and remembers
// that. The list must not be empty, which UpdateGiftItem makes sure of.
DataAction* WindowWorkshopSkelvane::ChooseGift() {
  DataString* remembered = LastGiftId();
  for (ReferenceGetter& gift : giftsData) {
    if (remembered && gift.ReferenceId() == remembered->Value()) return gift.GetData<DataAction>();
  }
  // Draws from the whole list, so the gift that was just taken can come up again.
  ReferenceGetter& drawn = giftsData[ExtensionMethods::GetRnd(static_cast<int32_t>(giftsData.size()))];
  if (remembered) remembered->Set(drawn.ReferenceId());
  return drawn.GetData<DataAction>();
}

void WindowWorkshopSkelvane::UpdateGiftItem() {
  if (giftsData.empty()) return;
  if (!gift_) gift_ = ChooseGift();
  if (!gift_ || !gift_->Reference()) return;
  // OnGiftPanelHidden compares with this value, so it has to be noted at each drawing.
  lastState_ = gift_->HasWarning(Payer());
  if (itemGift) itemGift->Initialize({gift_.Get()});
}

void WindowWorkshopSkelvane::OnGiftPanelHidden() {
  // A gift that is missing gets one more try before the log reports it.
  if (!gift_) UpdateGiftItem();
  if (!gift_) return DebugTools::Log(DebugSubject::DEV3, "{0} Current Gift is Null", Description());
  if (!gift_->Reference())
    return DebugTools::Log(DebugSubject::DEV1, "{0} Current Gift Reference is Null! Gift Id = {1}",
                           Description(), gift_->Id());
  if (!gift_->Reference()->Requirement())
    return DebugTools::Log(DebugSubject::DEV1,
                           "{0} Current Gift Reference Requirement is Null! Gift Id = {1}", Description(),
                           gift_->Id());
  // A gift that was ready when drawn and isn't ready now gives true against false, and is
  // replaced.
  if (gift_->HasWarning(Payer()) != lastState_) {
    // Both have to go: with gift_ alone cleared, ChooseGift would find the old id and return the
    // same gift.
    gift_ = nullptr;
    if (DataString* remembered = LastGiftId()) remembered->Set(std::string());
  }
  // Also runs when the gift stays, to draw it again and note its state.
  UpdateGiftItem();
}

void WindowWorkshopSkelvane::Describe(engine::Type& type) {
  type.Field("workshopSlotsPlace", &WindowWorkshopSkelvane::workshopSlotsPlace);
  type.Field("blueprintsPlace", &WindowWorkshopSkelvane::blueprintsPlace);
  type.Field("blueprintsCaption", &WindowWorkshopSkelvane::blueprintsCaption);
  type.Field("dropPlace", &WindowWorkshopSkelvane::dropPlace);
  type.Field("soundOnDrop", &WindowWorkshopSkelvane::soundOnDrop);
  type.Field("toStoreButton", &WindowWorkshopSkelvane::toStoreButton);
  type.Field("itemGift", &WindowWorkshopSkelvane::itemGift);
  type.Field("giftsData", &WindowWorkshopSkelvane::giftsData);
  type.Field("stringsLastGiftId", &WindowWorkshopSkelvane::stringsLastGiftId);
  type.Method("OnInventoryDrop", &WindowWorkshopSkelvane::OnInventoryDrop);
}
ENGINE_TYPE(WindowWorkshopSkelvane)

}  // namespace Morvik
