/*
 * Shows the grade of one upgradable entity and sells its next grade, for a resource or for an
 * advert. UpdateState does the redrawing: it runs at the start, on enabling, when the subscribed
 * resource changes, after a translation and after an upgrade. A press goes to OnUpgrade, which
 * either completes at once or hands over to the advert price, whose result comes back in AfterPay.
 * Both ways of paying meet in CompleteUpgrade.
 */
#include "projects/crowd/corvandel/ButtonUpgradeObjectCorvan.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "projects/crowd/data/grades/DataObjectGrade.h"
#include "screens/pieces/AdvertWait.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI {

DataObjectGrade* ButtonUpgradeObjectCorvan::Entity() { return dataEntity.GetData<DataObjectGrade>(); }

void ButtonUpgradeObjectCorvan::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  UTExtensions::SafeSetPress(buttonUpgrade, this, &ButtonUpgradeObjectCorvan::OnUpgrade);
  ReferenceGrade* grade = Entity() ? Entity()->CurrentGrade() : nullptr;
  if (grade && grade->price)
    ExtensionMethods::SafeSubscribe(grade->price->resource, this, &ButtonUpgradeObjectCorvan::UpdateState);
  UpdateState();
  // The wait display follows the same price object that OnUpgrade pays with.
  if (adsWait) adsWait->Follow(adsPrice);
}

// The caption was written as finished text, so a change of language needs it written again.
void ButtonUpgradeObjectCorvan::Reaction(Message message, const Params&) {
  if (message != Message::TranslateAll) return;
  UpdateState();
  if (adsWait) adsWait->Update();
}

void ButtonUpgradeObjectCorvan::UpdateState() {
  DataObjectGrade* entity = Entity();
  if (!entity) return;
  const bool isLast = entity->MaxLevel();
  ExtensionMethods::SafeSetGOstate(upgradeButtonsPlace, !isLast);
  ExtensionMethods::SafeSetGOstate(maxGradePlace, isLast);
  // Grades count from zero, so grade 0 is shown as 1.
  ExtensionMethods::SafeSetText(levelText, engine::ToText(entity->Grade() + 1));
  // At the last grade the buttons are already hidden and there is no next price to show.
  if (isLast) return;
  ExtensionMethods::SafeSetText(captionText, entity->Description());
  ReferenceGrade* next = entity->NextGrade();
  if (!next) return;
  const bool canPay = next->price->Check(Payer(), 1);
  // OnUpgrade does not look at adsOnDisable itself. Without that flag it is the disabled button
  // that keeps a player who can't pay from reaching the advert.
  UTExtensions::SafeSetInteractable(buttonUpgrade, canPay || adsOnDisable);
  if (price) {
    price->UpdateItem(next->price);
    const float alpha = canPay ? 1 : 0.4f;  // pale until he has saved enough
    ExtensionMethods::SafeSetAlpha(price->icon, alpha);
    ExtensionMethods::SafeSetAlpha(price->amount, alpha);
  }
  // With adverts on offer, just one of the two places is seen, whichever way of paying a press
  // would take.
  if (!adsOnDisable) return;
  ExtensionMethods::SafeSetGOstate(pricePlace, canPay);
  ExtensionMethods::SafeSetGOstate(adsPlace, !canPay);
}

void ButtonUpgradeObjectCorvan::OnUpgrade() {
  DataObjectGrade* entity = Entity();
  ReferenceGrade* next = entity && !entity->MaxLevel() ? entity->NextGrade() : nullptr;
  if (!next) return;
  // Checked again at the press, as this decides between the price and the advert.
  if (next->price->Check(Payer(), 1)) return CompleteUpgrade();
  adsPrice->Pay(Payer(), {this, &ButtonUpgradeObjectCorvan::AfterPay}, 1);
}

// A failed advert leaves the grade as it was and only shows the warning for messageTime.
void ButtonUpgradeObjectCorvan::AfterPay(bool result) {
  if (result) return CompleteUpgrade();
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning,
                           {ExtensionMethods::Translate(adsNoAvailableKey), messageTime});
}

// Checks no payment itself, so it may be called only once the price or the advert is settled. The
// refresh has to follow the upgrade, or the old level and price would stay on show.
void ButtonUpgradeObjectCorvan::CompleteUpgrade() {
  Entity()->InstantUpgrade(Payer());
  UpdateState();
  ExtensionMethods::SafePlay(completeUpgradeSound);
}

void ButtonUpgradeObjectCorvan::Describe(engine::Type& type) {
  type.Field("dataEntity", &ButtonUpgradeObjectCorvan::dataEntity);
  type.Field("upgradeButtonsPlace", &ButtonUpgradeObjectCorvan::upgradeButtonsPlace);
  type.Field("maxGradePlace", &ButtonUpgradeObjectCorvan::maxGradePlace);
  type.Field("levelText", &ButtonUpgradeObjectCorvan::levelText);
  type.Field("buttonUpgrade", &ButtonUpgradeObjectCorvan::buttonUpgrade);
  type.Field("captionText", &ButtonUpgradeObjectCorvan::captionText);
  type.Field("price", &ButtonUpgradeObjectCorvan::price);
  type.Field("pricePlace", &ButtonUpgradeObjectCorvan::pricePlace);
  type.Field("adsPlace", &ButtonUpgradeObjectCorvan::adsPlace);
  type.Field("adsWait", &ButtonUpgradeObjectCorvan::adsWait);
  type.Field("adsOnDisable", &ButtonUpgradeObjectCorvan::adsOnDisable);
  type.Field("adsPrice", &ButtonUpgradeObjectCorvan::adsPrice);
  type.Field("completeUpgradeSound", &ButtonUpgradeObjectCorvan::completeUpgradeSound);
  type.Field("adsNoAvailableKey", &ButtonUpgradeObjectCorvan::adsNoAvailableKey);
  type.Field("messageTime", &ButtonUpgradeObjectCorvan::messageTime);
}
ENGINE_TYPE(ButtonUpgradeObjectCorvan)

}  // namespace Morvik::UI
