/*
 * Shows one item record and lets the player press or drag it. UpdateItem binds the record and
 * subscribes to its changes, and UpdateItemState redraws all that depends on grade, amount and
 * cards. A press opens a blueprint's panel or, for an item, a description that closes by itself. A
 * drag tells the slots through the drag-and-drop service before the controller takes the element
 * over. The linked and blueprint flags decide which of these parts apply, so they are set before
 * anything is drawn.
 */
#include "projects/skelvane/screens/workshop/ItemInventory.h"

#include <string>
#include <vector>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "data/references/ReferenceIcon.h"
#include "data/references/ReferenceType.h"
#include "economy/prices/ReferencePriceCard.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Color.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "media/tweens/TweenExtensions.h"
#include "projects/skelvane/data/abilities/AbilityType.h"
#include "projects/skelvane/data/abilities/DataAbilityBase.h"
#include "projects/skelvane/screens/workshop/DroppedItem.h"
#include "projects/skelvane/screens/workshop/InventorySlotBase.h"
#include "projects/skelvane/screens/workshop/ItemInventoryWorkShopSlot.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/UIItemType.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/PanelType.h"
#include "world/input/DraggableObjectType.h"
#include "world/input/IDragAndDropController.h"
#include "world/input/IDraggableObject.h"
#include "world/input/IDroppableObject.h"

namespace Morvik {

std::vector<Ref<DataAbilityBase>> ItemInventory::ItemsOfTeam(int64_t team) {
  std::vector<Ref<DataAbilityBase>> items =
      GetDatas<DataAbilitiesBase>(ReferenceType::Abilities)->GetByTeamAndType(AbilityType::Item, team);
  // Erases from the local list only; the records stay in the collection.
  std::erase_if(items, [](DataAbilityBase* item) { return !item->Reference()->draw; });
  return items;
}

std::string ItemInventory::CardsText(DataAbilityBase* item) {
  return item->MaxGrade() ? "Max" : item->NextGrade()->priceCards->GetAmountString(Payer());
}

// With 10 cards needed and a delta of 6, the share is (10 - 6) / 10 = 0.4. A price of zero counts
// as complete, which also avoids dividing by it.
float ItemInventory::CardsShare(DataAbilityBase* item) {
  ReferencePriceCard* cards = item->NextGrade()->priceCards;
  const double needed = cards->GetAmount(Payer(), 1);
  return item->MaxGrade() || needed <= 0 ? 1
                                         : static_cast<float>((needed - cards->GetDelta(Payer())) / needed);
}

void ItemInventory::WhenStarted() {
  UTExtensions::SafeSetComplete(button, this, &ItemInventory::OnClickButtonAbility);
}

// Otherwise the description would still be open when the element is shown again.
void ItemInventory::WhenDisabled() { HideDescriptor(); }

DataAbilityBase* ItemInventory::Data() const { return data_; }

InventorySlotBase* ItemInventory::Slot() const { return slot_; }

void ItemInventory::SetSlot(InventorySlotBase* slot) { slot_ = slot; }

engine::Sprite* ItemInventory::Sprite() { return ReferenceIcon::Load<engine::Sprite>(iconPath_); }

// A grade below 0 means that the blueprint hasn't been opened. Without a record it is false, so
// callers may ask before they check `data_`.
bool ItemInventory::IsUnopenedBlueprint() const { return isBlueprint_ && data_ && data_->Grade < 0; }

// What it shows

void ItemInventory::Initialize(const Params& parameters) {
  // A negative index leaves the element's id as it was.
  if (const auto index = parameters.Get<int32_t>(); index >= 0) SetID(index);
  // The bools are read in order, linked first and blueprint second.
  UpdateItem(parameters.Get<DataAbilityBase>(), parameters.Get<bool>(), parameters.Get<bool>(1));
}

void ItemInventory::UpdateItem(DataAbilityBase* data, bool isLink, bool isBlueprint) {
  isLink_ = isLink;
  isBlueprint_ = isBlueprint;
  // A linked copy shows neither the amount nor the blueprint's part; otherwise exactly one of the
  // two is on.
  ExtensionMethods::SafeSetGOstate(amountPlace, !isLink && !isBlueprint);
  ExtensionMethods::SafeSetGOstate(blueprintPlace, isBlueprint && !isLink);
  // Elements are reused, so the subscription moves from the old record to the new one. The same
  // record again changes nothing here, and so isn't subscribed to twice.
  if (data != data_) {
    if (data_) data_->OnChangedItem.Remove(this, &ItemInventory::UpdateItemState);
    data_ = data;
    if (data) data->OnChangedItem.Add(this, &ItemInventory::UpdateItemState);
    // An open description belongs to the record that was just replaced.
    HideDescriptor();
  }
  iconPath_ = data ? data->Reference()->GetIcon() : "";
  // With no record, the texts and pictures stay as they were; only the places, the flags and the
  // icon path have changed.
  if (!data) return;

  const std::string name = ExtensionMethods::Translate(data->Reference()->GetString({"name"}));
  ExtensionMethods::SafeSetText(descriptionHeader, name);
  ExtensionMethods::SafeSetText(blueprintName, name);
  ExtensionMethods::SafeSetText(descriptionText,
                                ExtensionMethods::Translate(data->Reference()->GetString({"info"})));
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UpdateItemState();
}

// Needs a record: UpdateItem calls it after its null check, and the subscription ends when the
// record is taken away.
void ItemInventory::UpdateItemState() {
  const bool isPlan = IsUnopenedBlueprint() && !isLink_;
  ExtensionMethods::SafeSetSprite(itemBG, isPlan ? blueprintBack : commonBack);
  ExtensionMethods::SafeSetColor(itemBG, isPlan ? blueprintColorBG : commonColorBG);
  // Unlike the background and the lock, the icon doesn't depend on the link: a linked blueprint
  // that isn't opened shows its blueprint picture too.
  ExtensionMethods::SafeSetSprite(
      icon, IsUnopenedBlueprint() ? data_->Reference()->GetIcon({"blueprint"}) : iconPath_);
  ExtensionMethods::SafeSetGOstate(lockPlace, isPlan);
  const bool canGrow = isBlueprint_ && data_->TakesUpgrade();
  // The next grade's price is asked for only when the item can take an upgrade.
  ExtensionMethods::SafeSetGOstate(enoughPlace, canGrow && data_->NextGrade()->priceCards->Check(Payer(), 1));
  if (iconFiller) iconFiller->SetEnabled(isBlueprint_);
  ExtensionMethods::SafeSetSprite(iconFiller, iconPath_);
  // Up to grade 0 the fill follows the cards, so 4 of 10 fill it to 0.4; from grade 1 on it is
  // full.
  ExtensionMethods::SafeSetFill(iconFiller, data_->Grade <= 0 ? CardsShare(data_) : 1);
  ExtensionMethods::SafeSetText(textAmount, engine::ToText(data_->Amount->current));
  ExtensionMethods::SafeSetText(textBlueprintsAmount, CardsText(data_));
}

// A press

void ItemInventory::OnClickButtonAbility() {
  // The press itself only starts the tween; what it does is in OnPressed, which the tween gets as
  // its callback.
  TweenExtensions::TweenScale(transform, {this, &ItemInventory::OnPressed});
}

void ItemInventory::OnPressed() {
  if (isBlueprint_) {
    // A linked blueprint does nothing on a press.
    if (!isLink_) ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::Blueprint, data_});
  } else if (object->IsActive()) {
    // A second press starts the full reading time again. Without the stop, the first routine would
    // close the description early.
    describing_.Stop();
    Start(ShowDescriptor(), &describing_);
  }
}

Routine ItemInventory::ShowDescriptor() {
  const size_t length = descriptionText ? engine::Text::Length(descriptionText->Text()) : 0;
  ExtensionMethods::SafeSetGOstate(descriptor, true);
  // A text of 50 characters at 0.1 seconds each stays for 5 seconds. The length is that of the
  // text on screen, after translation.
  co_await Seconds(descriptionsTxtTimeCoef * static_cast<float>(length));
  ExtensionMethods::SafeSetGOstate(descriptor, false);
}

void ItemInventory::HideDescriptor() {
  // Stopped first, so that a waiting routine can't close a description that is opened later.
  describing_.Stop();
  ExtensionMethods::SafeSetGOstate(descriptor, false);
}

// Drag and drop

void ItemInventory::OnStartDrag() {
  if (!data_) {
    // Gives the drag a record and an id to send, such as "id-3" for the element at sibling index
    // 3, since the lines below read `data_`.
    data_ = New<DataAbilityBase>();
    data_->SetReferenceId("id-" + engine::ToText(transform->SiblingIndex()));
  }
  // Leaves before DragUnitStart is sent, so no slot lights up for an item that can't be dragged.
  if (IsUnopenedBlueprint())
    return ExtensionsBase::Reaction(
        StaticType::UI, Message::ShowPanel,
        {PanelType::Info, requireCaptionKey, requireMessageKey, requireButtonLabelKey});
  HideDescriptor();
  // InventorySlotBase::Reaction answers this by showing the drop markers.
  ExtensionsBase::Event(StaticType::DragAndDropController, Message::DragUnitStart,
                        {data_->ReferenceId(), isLink_});
  ExtensionMethods::SafePlay(startDragSound);
  OnStartDragObject();
  DragAndDrop()->StartDragObject(this);
}

void ItemInventory::OnEndDrag() {
  // The alpha is restored before the checks, so the element can't stay dimmed when one of them
  // returns.
  OnEndDragObject();
  // The counterpart of the refusal in OnStartDrag: a drag that was never announced isn't announced
  // as ended.
  if (!data_ || IsUnopenedBlueprint()) return;
  ExtensionsBase::Event(StaticType::DragAndDropController, Message::DragUnitEnd, {data_->ReferenceId()});
  DragAndDrop()->EndDragObject(this);
}

void ItemInventory::OnStartDragObject() { ExtensionMethods::SafeSetAlpha(alpha, dragAlpha); }

void ItemInventory::OnEndDragObject() { ExtensionMethods::SafeSetAlpha(alpha, 1); }

void ItemInventory::OnDrop() {
  DroppedItem::DropOn(this);
  ExtensionMethods::SafePlay(dropSound);
}

// Works only for an element whose slot is the workshop's; in a list or in a character's slot the
// drop changes nothing. The slot takes the dragged record, not the dragged element.
void ItemInventory::OnDropObject(IDraggableObject* draggableObject) {
  auto* slot = As<ItemInventoryWorkShopSlot>(Slot());
  auto* dragged = As<ItemInventory>(draggableObject);
  if (slot && dragged && dragged->Data()) slot->SetItem(dragged->Data());
}

// The names are what the template's values and pointer events are bound by, so renaming one here
// breaks that binding.
void ItemInventory::Describe(engine::Type& type) {
  type.Field("icon", &ItemInventory::icon);
  type.Field("iconFiller", &ItemInventory::iconFiller);
  type.Field("itemBG", &ItemInventory::itemBG);
  type.Field("blueprintBack", &ItemInventory::blueprintBack);
  type.Field("commonBack", &ItemInventory::commonBack);
  type.Field("blueprintColorBG", &ItemInventory::blueprintColorBG);
  type.Field("commonColorBG", &ItemInventory::commonColorBG);
  type.Field("amountPlace", &ItemInventory::amountPlace);
  type.Field("blueprintPlace", &ItemInventory::blueprintPlace);
  type.Field("blueprintName", &ItemInventory::blueprintName);
  type.Field("lockPlace", &ItemInventory::lockPlace);
  type.Field("enoughPlace", &ItemInventory::enoughPlace);
  type.Field("textAmount", &ItemInventory::textAmount);
  type.Field("textBlueprintsAmount", &ItemInventory::textBlueprintsAmount);
  type.Field("button", &ItemInventory::button);
  type.Field("view", &ItemInventory::view);
  type.Field("descriptor", &ItemInventory::descriptor);
  type.Field("descriptionHeader", &ItemInventory::descriptionHeader);
  type.Field("descriptionText", &ItemInventory::descriptionText);
  type.Field("descriptionsTxtTimeCoef", &ItemInventory::descriptionsTxtTimeCoef);
  type.Field("alpha", &ItemInventory::alpha);
  type.Field("dragAlpha", &ItemInventory::dragAlpha);
  type.Field("startDragSound", &ItemInventory::startDragSound);
  type.Field("dropSound", &ItemInventory::dropSound);
  type.Field("requireCaptionKey", &ItemInventory::requireCaptionKey);
  type.Field("requireMessageKey", &ItemInventory::requireMessageKey);
  type.Field("requireButtonLabelKey", &ItemInventory::requireButtonLabelKey);
  type.Method("OnStartDrag", &ItemInventory::OnStartDrag);
  type.Method("OnEndDrag", &ItemInventory::OnEndDrag);
  type.Method("OnDrop", &ItemInventory::OnDrop);
}
ENGINE_TYPE(ItemInventory)

}  // namespace Morvik
