/*
 * Shows one permanent bonus with the icon, name, level and description of its current grade, and
 * requests the shop page on a click. Initialize binds the record and draws it, and later changes
 * of the record come back through UpdateItem. A click starts a scale tween first, and
 * OnButtonClick runs as the callback handed to that tween.
 */
#include "projects/merge/screens/career/ItemEquipmentDunmarrows.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/tweens/TweenExtensions.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

std::string ItemEquipmentDunmarrows::Description() { return "ItemEquipmentIcon" + engine::ToText(ID()); }

void ItemEquipmentDunmarrows::WhenStarted() { AddSubscriber(UI()); }

void ItemEquipmentDunmarrows::WhenDestroyed() {
  if (bonusData_) bonusData_->OnChangedItem.RemoveAll(this);
}

void ItemEquipmentDunmarrows::Initialize(const Params& parameters) {
  bonusData_ = parameters.Get<DataPermanentBonus>();
  SetID(parameters.Get<int32_t>());
  // A null record is allowed: the item is then an empty slot with nothing to follow.
  if (bonusData_) bonusData_->OnChangedItem.Add(this, &ItemEquipmentDunmarrows::UpdateItem);
  UpdateItem();
  if (button) button->clicked.Add(this, &ItemEquipmentDunmarrows::TweenOnClickButton);
}

void ItemEquipmentDunmarrows::UpdateItem() {
  // At step 32 the button is still off, from 33 on it works. It also stays off without a bonus or
  // a tutorial record.
  constexpr int64_t lastStepWithoutShop = 32;
  const Morvik::DataTutorial* tutorial = DataTutorial();
  if (button) button->interactable = bonusData_ && tutorial && tutorial->Step() > lastStepWithoutShop;
  // Stands after the button's state, so that an empty slot is switched off as well.
  if (!bonusData_) return ExtensionMethods::SafeSetSprite(icon, emptySprite);
  ReferenceBonusGrade* grade = bonusData_->CurrentGrade();
  // Without a current grade the icon and the texts keep what they showed before.
  if (!grade) return;
  ExtensionMethods::SafeSetSprite(icon, grade->Icon());
  ExtensionMethods::SafeSetText(captionText, ExtensionMethods::Translate(grade->Name()));
  ExtensionMethods::SafeSetText(
      levelText, "(" + ExtensionMethods::Translate("c_lv") + engine::ToText(grade->level) + ")");
  ExtensionMethods::SafeSetText(descriptionText, ExtensionMethods::Translate(grade->Description()));
}

void ItemEquipmentDunmarrows::TweenOnClickButton() {
  // The button needs no check, as this handler is attached only where one exists.
  TweenExtensions::TweenScale(button->transform, {this, &ItemEquipmentDunmarrows::OnButtonClick});
}

void ItemEquipmentDunmarrows::OnButtonClick() {
  constexpr int32_t tabOfUpgrades = 1;
  Event(Message::RequestPage, {Page::Shop, tabOfUpgrades});
}

void ItemEquipmentDunmarrows::Describe(engine::Type& type) {
  type.Field("icon", &ItemEquipmentDunmarrows::icon);
  type.Field("button", &ItemEquipmentDunmarrows::button);
  type.Field("captionText", &ItemEquipmentDunmarrows::captionText);
  type.Field("levelText", &ItemEquipmentDunmarrows::levelText);
  type.Field("descriptionText", &ItemEquipmentDunmarrows::descriptionText);
  type.Field("emptySprite", &ItemEquipmentDunmarrows::emptySprite);
}
ENGINE_TYPE(ItemEquipmentDunmarrows)

}  // namespace Morvik
