/*
 * Shows one workshop slot from its record and turns clicks and drops into requests to change what
 * it makes. CurrentState reduces the record to one state, and UpdateSlotState picks the visible
 * parts, colours and texts from it. The record's change event calls that same redraw, while a loop
 * refreshes the running times every second. A dropped item has to pass CanAccept, and WorkLostFor
 * then decides whether it goes straight to Accept or first to a question for the player. The slot
 * copes with having no record and counts as locked then.
 */
#include "projects/skelvane/screens/workshop/ItemInventoryWorkShopSlot.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/ReferencePriceTime.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "media/colors/ColorGetter.h"
#include "online/backend/BackendBoxes.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/data/workshop/DataWorkshopSlot.h"
#include "projects/skelvane/screens/workshop/InventorySlotBase.h"
#include "projects/skelvane/screens/workshop/ItemInventory.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"
#include "ui/windows/PanelType.h"
#include "world/input/IDraggableObject.h"

namespace Morvik {

void ItemInventoryWorkShopSlot::WhenEnabled() { Start(Tick()); }

void ItemInventoryWorkShopSlot::Initialize(const Params& parameters) {
  // A negative index leaves the present ID alone.
  if (const auto index = parameters.Get<int32_t>(); index >= 0) SetID(index);
  // The handler moves only when the record differs. A repeated call with the same record would
  // otherwise add it twice, and a record left behind would go on redrawing this slot.
  if (auto* data = parameters.Get<DataWorkshopSlot>(); data != data_) {
    if (data_) data_->OnChangedItem.Remove(this, &ItemInventoryWorkShopSlot::UpdateSlotState);
    data_ = data;
    if (data) data->OnChangedItem.Add(this, &ItemInventoryWorkShopSlot::UpdateSlotState);
  }
  if (data_) {
    // The level counts from zero in the data and from one on screen, so a stored 4 is shown as 5.
    ExtensionMethods::SafeSetText(lockedLevelText,
                                  engine::ToText(data_->Reference()->requirement->level + 1) + " " +
                                      ExtensionMethods::Translate(lvlKey));
    UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  }
  // Runs without a record too, and then shows the slot as locked.
  UpdateSlotState();
}

DataWorkshopSlot* ItemInventoryWorkShopSlot::Data() const { return data_; }

DataAbilityBase* ItemInventoryWorkShopSlot::Item() { return data_ ? data_->Item() : nullptr; }

void ItemInventoryWorkShopSlot::SetItem(DataAbilityBase* newAbility) {
  if (!data_) return;
  // The backend credits them when it hears of the new item.
  if (data_->Crafted()->current > 0) data_->Collect();
  // The record takes an ID and not the item itself, so a null item is passed on as an empty one.
  data_->SetItem(newAbility ? newAbility->ReferenceId() : "");
}

// What it shows

ItemInventoryWorkShopSlot::State ItemInventoryWorkShopSlot::CurrentState() {
  // The order of the tests decides. A missing record ends here, so the lines below may use data_
  // freely. A running upgrade comes before the grade, so a slot with grade -1 and an upgrade under
  // way is Upgrading and not NotBuilt. It also hides an item that is still set.
  if (!data_ || !data_->GetAvailable(Payer())) return State::Locked;
  if (data_->LevelUpProcess) return State::Upgrading;
  if (data_->Grade < 0) return State::NotBuilt;
  return Item() ? State::Producing : State::Empty;
}

void ItemInventoryWorkShopSlot::UpdateSlotState() {
  // Comes before the state is read, so that whatever the check changes in the record already
  // counts in this redraw.
  if (data_) data_->TimeOutCheck();
  const State state = CurrentState();
  ExtensionMethods::SafeSetGOstate(lockedPlace, state == State::Locked);
  ExtensionMethods::SafeSetGOstate(buyPlace, state == State::NotBuilt);
  ExtensionMethods::SafeSetGOstate(emptyPlace, state == State::Empty);
  // Empty implies a record, so data_ is read here only when there is one.
  ExtensionMethods::SafeSetGOstate(upgradeLabel, state == State::Empty && !data_->MaxGrade());
  ExtensionMethods::SafeSetGOstate(filledPlace, state == State::Producing);
  ExtensionMethods::SafeSetGOstate(upgradePlace, state == State::Upgrading);
  if (state == State::Producing) ShowItem(Item());
  UpdateColors(state);
  UpdateTexts();
  UTExtensions::SafeSetState(slotButton, state != State::Locked);
}

// A state without a case here would keep the colours of the state before it.
void ItemInventoryWorkShopSlot::UpdateColors(State state) {
  const auto paint = [this](ColorGetter* background, ColorGetter* border) {
    ExtensionMethods::SafeSetColor(imageBG, background);
    ExtensionMethods::SafeSetColor(imageBorder, border);
  };
  switch (state) {
    case State::Locked:
      return paint(colorLockedBG, colorLockedBorder);
    case State::NotBuilt:
      return paint(colorOpenBG, colorOpenBorder);
    case State::Empty:
      return paint(colorEmptyBG, colorEmptyBorder);
    case State::Producing:
      return paint(colorFilledBG, colorFilledBorder);
    case State::Upgrading:
      return paint(colorUpgradeBG, colorUpgradeBorder);
  }
}

void ItemInventoryWorkShopSlot::UpdateTexts() {
  // An item implies a record, so one test covers both. With 3 pieces made of at most 5 the amount
  // reads "3/5" beside the time to the next piece. Once the count has peaked, the ready text
  // replaces that time.
  if (Item()) {
    Clamper* crafted = data_->Crafted();
    ExtensionMethods::SafeSetText(textProcessingAmount,
                                  engine::Text::Format("{0}/{1}", crafted->current, crafted->max));
    ExtensionMethods::SafeSetText(
        textProcessingLeft, crafted->Peaked() ? ExtensionMethods::Translate(readyKey)
                                              : ExtensionMethods::ToTimeFull(data_->LeftTimeToNextItem()));
  }
  // Stands apart from the item's texts, since a slot can hold an item while it is upgraded. The
  // time left is held at zero, so a timer that has just run out never shows a negative time.
  if (data_ && data_->LevelUpProcess)
    ExtensionMethods::SafeSetText(
        textUpgradeTimeLeft, data_->MaxGrade() ? "Max"
                                               : ExtensionMethods::ToTimeFull(
                                                     std::max(data_->NextGrade()->priceTime->Left(), 0.0)));
}

// Waits before its first refresh and has no end of its own. It renews only the texts itself; parts
// and colours change through UpdateSlotState.
Routine ItemInventoryWorkShopSlot::Tick() {
  while (true) {
    co_await Seconds(1);
    if (data_) data_->TimeOutCheck();
    UpdateTexts();
  }
}

// What the player does

void ItemInventoryWorkShopSlot::OnClickSlot() {
  // The state is not tested here, because UpdateSlotState has switched the button off for a locked
  // slot.
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::Workshop, Data()});
}

void ItemInventoryWorkShopSlot::OnDropObject(IDraggableObject* draggableObject) {
  // Whatever is not an ItemInventory becomes null here, which CanAccept turns down.
  auto* dragged = As<ItemInventory>(draggableObject);
  if (!CanAccept(dragged)) return;
  if (DataAbilityBase* unfinished = WorkLostFor(dragged->Data())) {
    AskBeforeLosing(unfinished, dragged);
  } else {
    Accept(dragged);
  }
}

bool ItemInventoryWorkShopSlot::CanAccept(ItemInventory* dragged) {
  // The item's grade must be 0 or more, so one that is not opened yet is refused. So is any item
  // while this slot is locked, not built or upgrading.
  const State state = CurrentState();
  return dragged && dragged->Data() && dragged->Data()->Grade >= 0 &&
         (state == State::Empty || state == State::Producing);
}

// What this slot makes ends, and what another slot makes begins anew here.
DataAbilityBase* ItemInventoryWorkShopSlot::WorkLostFor(DataAbilityBase* item) {
  constexpr double worthAQuestion = 10;  // seconds
  // Dropping the item that is already made here interrupts nothing.
  if (item == Item()) return nullptr;
  // Looks through all slots, because the item may be in production in another one. If that slot
  // began 25 seconds ago and this one 4 seconds ago, the other slot's work is returned. Exactly 10
  // seconds raises no question. When both would lose work, the first in the list is the one named.
  for (DataWorkshopSlot* slot :
       GetDatas<DataWorkshopSlots>(ReferenceType::Workshop)->ItemsOf<DataWorkshopSlot>()) {
    if ((slot == data_ || slot->Item() == item) && slot->SecondsBegun() > worthAQuestion) return slot->Item();
  }
  return nullptr;
}

void ItemInventoryWorkShopSlot::AskBeforeLosing(DataAbilityBase* unfinished, ItemInventory* dragged) {
  constexpr float secondsInBox = 10;
  // The question names the item whose work would be lost, which need not be the one dropped.
  const std::string name = ExtensionMethods::Translate(unfinished->Reference()->GetString({"name"}));
  MessageBoxParams* box = BackendBoxes::Question(
      engine::Text::Format(ExtensionMethods::Translate("workshop_lose"), name), secondsInBox);
  // The answer comes later, when the slot may have changed state or the dragged view may show
  // another item. So the drop is tested again, and the item must still be the one the question was
  // about.
  const auto accept = [this, dragged = Link<ItemInventory>(dragged),
                       item = Ref<DataAbilityBase>(dragged->Data())] {
    if (CanAccept(dragged) && dragged->Data() == item) Accept(dragged);
  };
  // Hooked up before the box is sent off to be shown. No other button gets a handler here.
  box->buttons[0]->OnClick().Add(this, accept);
  ExtensionsBase::Reaction(StaticType::UI, Message::Alert, {box});
}

// The end of Custom1 starts it again, which keeps the idle animation going. Other events do
// nothing.
void ItemInventoryWorkShopSlot::OnIdleEnds(UIAnimationEvent event) {
  if (event == UIAnimationEvent::Custom1) PlayIdle(UIAnimationEvent::Custom1, 5, 3);
}

// Names the fields this class adds. Inherited ones used above, such as lockedPlace, are not
// repeated here.
void ItemInventoryWorkShopSlot::Describe(engine::Type& type) {
  type.Field("buyPlace", &ItemInventoryWorkShopSlot::buyPlace);
  type.Field("upgradeLabel", &ItemInventoryWorkShopSlot::upgradeLabel);
  type.Field("upgradePlace", &ItemInventoryWorkShopSlot::upgradePlace);
  type.Field("imageBG", &ItemInventoryWorkShopSlot::imageBG);
  type.Field("imageBorder", &ItemInventoryWorkShopSlot::imageBorder);
  type.Field("colorLockedBG", &ItemInventoryWorkShopSlot::colorLockedBG);
  type.Field("colorLockedBorder", &ItemInventoryWorkShopSlot::colorLockedBorder);
  type.Field("colorOpenBG", &ItemInventoryWorkShopSlot::colorOpenBG);
  type.Field("colorOpenBorder", &ItemInventoryWorkShopSlot::colorOpenBorder);
  type.Field("colorEmptyBG", &ItemInventoryWorkShopSlot::colorEmptyBG);
  type.Field("colorEmptyBorder", &ItemInventoryWorkShopSlot::colorEmptyBorder);
  type.Field("colorFilledBG", &ItemInventoryWorkShopSlot::colorFilledBG);
  type.Field("colorFilledBorder", &ItemInventoryWorkShopSlot::colorFilledBorder);
  type.Field("colorUpgradeBG", &ItemInventoryWorkShopSlot::colorUpgradeBG);
  type.Field("colorUpgradeBorder", &ItemInventoryWorkShopSlot::colorUpgradeBorder);
  type.Field("textProcessingAmount", &ItemInventoryWorkShopSlot::textProcessingAmount);
  type.Field("textProcessingLeft", &ItemInventoryWorkShopSlot::textProcessingLeft);
  type.Field("textUpgradeTimeLeft", &ItemInventoryWorkShopSlot::textUpgradeTimeLeft);
  type.Field("readyKey", &ItemInventoryWorkShopSlot::readyKey);
}
ENGINE_TYPE(ItemInventoryWorkShopSlot)

}  // namespace Morvik
