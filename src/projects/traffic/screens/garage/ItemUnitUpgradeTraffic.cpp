/*
 * Shows one stat of a car, with its present and next value, its price and a row of grade marks,
 * and raises it for money or an advert. Initialize hands the record to UpdateData, which
 * subscribes to the record and to the money, remembers the grade and draws the row. Changes of the
 * record then run UpdateState, and changes of the money run UpdatePrice. The buttons go through
 * CanRaise to LevelUp, whose callbacks end in OnRaised or in an offer or warning. Which place is
 * visible also serves as state, since Upgraded and Upgrade read it.
 */
#include "projects/traffic/screens/garage/ItemUnitUpgradeTraffic.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/AdvertRefusal.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/screens/garage/ItemPlacerTraffic.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::TRAFFIC {
namespace {

// A grade holds a single stat.
Setting* StatOf(ReferenceUnitGradeTraffic* grade) {
  // Null stands for a missing grade or one without settings, and callers then leave their picture
  // or text as it was.
  return grade && !grade->settings->list.empty() ? grade->settings->list.front().Get() : nullptr;
}

// A place that is not assigned counts as not shown.
bool IsShown(const engine::Component* place) { return place && place->object->IsActiveSelf(); }

}  // namespace

void ItemUnitUpgradeTraffic::WhenStarted() {
  UTExtensions::SafeSetPress(buttonPriceBuy, this, &ItemUnitUpgradeTraffic::OnPriceBuy);
  UTExtensions::SafeSetPress(buttonADSBuy, this, &ItemUnitUpgradeTraffic::OnADSBuy);
  UTExtensions::SafeSetComplete(view, this, &ItemUnitUpgradeTraffic::OnViewComplete);
}

void ItemUnitUpgradeTraffic::WhenDisabled() { UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate); }

void ItemUnitUpgradeTraffic::Initialize(const Params& parameters) {
  auto* setting = parameters.Get<DataSettingTraffic>();
  auto* car = parameters.Get<DataUnitTraffic>();
  if (!setting || !car) return;
  // Records and cars are compared by id, so another object for the same stat and car counts as the
  // same. With the flag true the row then stays untouched and goes on showing that it has been
  // raised.
  const bool isSame = settingData_ && unitData_ && settingData_->ReferenceId() == setting->ReferenceId() &&
                      unitData_->ReferenceId() == car->ReferenceId();
  if (!isSame || !parameters.Get<bool>()) UpdateData(setting, car);
}

void ItemUnitUpgradeTraffic::UpdateData(DataSettingTraffic* newData, DataUnitTraffic* newUnitData) {
  SetSubscription(false, nullptr);
  SetSubscription(true, newData);
  unitData_ = newUnitData;
  // UpdateButtonState measures against this, so it must be set before UpdateState runs. Setting it
  // anew is what puts the next grade on sale after a raise.
  lastGrade_ = newData->Grade;
  if (view) view->index = transform->SiblingIndex();
  if (Setting* stat = StatOf(newData->CurrentGrade()))
    ExtensionMethods::SafeSetSprite(imageCharIcon, stat->Icon());
  ExtensionMethods::SafeSetText(textCharName,
                                ExtensionMethods::Translate(newData->Reference()->GetString({"name"})));
  UpdateState();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Open);
}

void ItemUnitUpgradeTraffic::SetSubscription(bool state, DataSettingTraffic* newData) {
  // The old handlers come off while the pointers still lead to the objects they were added to.
  // With state false both pointers end up null, whatever newData is.
  if (settingData_) settingData_->OnChangedItem.Remove(this, &ItemUnitUpgradeTraffic::UpdateState);
  if (money_) money_->OnChangedItem.Remove(this, &ItemUnitUpgradeTraffic::UpdatePrice);
  settingData_ = state ? newData : nullptr;
  // The money is that of the next grade at this moment. A raise alone does not change which money
  // is followed.
  money_ = settingData_ ? settingData_->NextGrade()->price->GetData(Payer()) : nullptr;
  if (settingData_) settingData_->OnChangedItem.Add(this, &ItemUnitUpgradeTraffic::UpdateState);
  if (money_) money_->OnChangedItem.Add(this, &ItemUnitUpgradeTraffic::UpdatePrice);
}

// What it shows

void ItemUnitUpgradeTraffic::UpdateState() {
  // A hidden row skips the work, and WhenEnabled catches up by calling this again.
  if (!settingData_ || !object->IsActive()) return;
  const auto show = [](ReferenceUnitGradeTraffic* grade, engine::TextGraphic* text,
                       engine::TextGraphic* copy) {
    Setting* stat = StatOf(grade);
    if (!stat) return;
    const std::string value = Value(stat->value->current).ToText();
    ExtensionMethods::SafeSetText(text, value);
    ExtensionMethods::SafeSetText(copy, value);
  };
  show(settingData_->CurrentGrade(), textCurValue, textCurValueAdditional);
  show(settingData_->NextGrade(), textNextValue, textNextValueAdditional);
  UpdateButtonState();
  UpdatePlacers();
}

void ItemUnitUpgradeTraffic::UpdateButtonState() {
  const bool isLast = settingData_->MaxGrade();
  // A record that came at grade 2 and now stands at 3 is done, and nothing is on sale until
  // UpdateData sets lastGrade_ to 3. The last grade outranks this, so exactly one of the four
  // places is switched on.
  const bool isDone = lastGrade_ < settingData_->Grade;
  const bool isOpen = !isLast && !isDone;
  // The next grade is looked at only while the row is open. byADSRequest_ stays out of this flag,
  // so the price of a grade for money is still kept up to date below while the advert place covers
  // for it.
  const bool isForAdvert = isOpen && settingData_->NextGrade()->buyByADS;
  ExtensionMethods::SafeSetGOstate(maxGradePlace, isLast);
  ExtensionMethods::SafeSetGOstate(upgradeReadyPlace, isDone && !isLast);
  ExtensionMethods::SafeSetGOstate(priceBuyPlace, isOpen && !isForAdvert && !byADSRequest_);
  ExtensionMethods::SafeSetGOstate(aDSBuyPlace, isOpen && (isForAdvert || byADSRequest_));
  ExtensionMethods::SafeSetGOstate(arrowPlace, !isLast);
  ExtensionMethods::SafeSetGOstate(textNextValue, !isLast);
  if (isOpen && !isForAdvert) UpdatePrice();
}

void ItemUnitUpgradeTraffic::UpdatePrice() {
  IPrice* price = settingData_->NextGrade()->price;
  ExtensionMethods::SafeSetText(textPriceValue, price->GetAmountString(Payer()));
  const bool isPayable = price->Check(Payer(), 1);
  auto* key = buttonPriceBuy ? buttonPriceBuy->object->Get<engine::Image>() : nullptr;
  // Null takes the override away, so the button shows its own picture again. The button is not
  // disabled when the price is too high, because that press leads to the offer in OnAfterPricePay.
  if (key) key->SetOverrideSprite(isPayable ? nullptr : spriteTooDear.Get());
  ExtensionMethods::SafeSetGOstate(offerMark, !isPayable);
}

void ItemUnitUpgradeTraffic::UpdatePlacers() {
  if (!itemsPlacersPlace) return;
  const size_t count = settingData_->Reference()->Grades()->items.size();
  const auto reached = static_cast<size_t>(settingData_->CurrentGrade()->level);
  // The list grows but does not shrink. After a stat with 5 grades, one with 3 reuses marks 0 to 2
  // and switches 3 and 4 off.
  if (itemsPlacer_.size() < count) itemsPlacer_.resize(count);
  for (size_t i = 0; i < itemsPlacer_.size(); i++) {
    Ref<ItemPlacerTraffic>& mark = itemsPlacer_[i];
    if (i < count && !mark)
      mark = ExtensionMethods::Create<ItemPlacerTraffic>(UIItemType::ItemPlacer, itemsPlacersPlace,
                                                         {static_cast<int32_t>(i)});
    if (!mark) continue;
    mark->object->SetActive(i < count);
    if (i >= count) continue;
    // Levels count from 0. At level 2 of 5 grades, marks 0 to 2 are on, 0 and 1 play Click, 2
    // plays Custom1, and 3 and 4 are off without an animation.
    mark->SetState(i <= reached);
    if (i <= reached) mark->Animate(i < reached ? UIAnimationEvent::Click : UIAnimationEvent::Custom1);
  }
}

// Reads what UpdateButtonState last switched on, not the grades, so it is only as fresh as the
// last UpdateState on an active row.
bool ItemUnitUpgradeTraffic::Upgraded() const { return IsShown(maxGradePlace) || IsShown(upgradeReadyPlace); }

void ItemUnitUpgradeTraffic::OnViewComplete(UTView* source, UIAnimationEvent event) {
  if (event == UIAnimationEvent::Click || event == UIAnimationEvent::Open)
    source->PlayAnimation(UIAnimationEvent::Hold);
}

// Raising it

bool ItemUnitUpgradeTraffic::Upgrade() {
  if (!settingData_ || settingData_->MaxGrade()) return false;
  // Must be read before LevelUp, because a raise can change the record and so hide this place
  // through UpdateState.
  const bool isForMoney = IsShown(priceBuyPlace);
  const bool isPaid = settingData_->LevelUp(Payer(), false, {});
  // False therefore means that there is nothing to raise or that a visible money price was not
  // paid. If the price place is hidden, a failed LevelUp still gives true.
  return isPaid || !isForMoney;
}

bool ItemUnitUpgradeTraffic::CanRaise() const {
  // The garage puts the next grade on sale at once, where the second of two quick clicks would buy it.
  constexpr double doubleClick = 0.3;
  // After a raise at 10.0 the next click counts from 10.3 on. The initial -1 lets even a click at
  // time 0 pass, as the difference is then 1.
  return settingData_ && !Upgraded() &&
         engine::Client::Current().clock.RealNowExact() - raisedAt_ >= doubleClick;
}

void ItemUnitUpgradeTraffic::OnPriceBuy() {
  if (!CanRaise()) return;
  // The second argument is false for money here and true for an advert in OnADSBuy.
  settingData_->LevelUp(Payer(), false, {this, &ItemUnitUpgradeTraffic::OnAfterPricePay});
}

void ItemUnitUpgradeTraffic::OnRaised() {
  // Both ways of paying come through here, so a raise by advert holds back quick clicks on the
  // price button too.
  raisedAt_ = engine::Client::Current().clock.RealNowExact();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Click);
}

void ItemUnitUpgradeTraffic::OnAfterPricePay(bool result) {
  if (result) return OnRaised();
  // The offer page gets the car and the record, so that it knows which stat could not be paid for.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::ADSOffer, Page::Upgrade, unitData_, settingData_});
}

void ItemUnitUpgradeTraffic::OnADSBuy() {
  if (!CanRaise()) return;
  settingData_->LevelUp(Payer(), true, {this, &ItemUnitUpgradeTraffic::AfterPay});
}

void ItemUnitUpgradeTraffic::AfterPay(bool result) {
  if (result) return OnRaised();
  // Among grades for money, a clock in place of a price needs a word.
  std::string reason = AdvertRefusal(settingData_->AdvertPrice());
  // An empty reason is not put into the phrase, and a grade sold for money gets the bare reason.
  // The warning is sent in each case.
  if (!reason.empty() && settingData_->NextGrade()->buyByADS)
    reason = engine::Text::Format(ExtensionMethods::Translate("taxi_gift_grade"), reason);
  ExtensionsBase::Reaction(StaticType::UI, Message::Warning, {reason});
}

void ItemUnitUpgradeTraffic::Describe(engine::Type& type) {
  type.Field("imageCharIcon", &ItemUnitUpgradeTraffic::imageCharIcon);
  type.Field("textCharName", &ItemUnitUpgradeTraffic::textCharName);
  type.Field("textCurValue", &ItemUnitUpgradeTraffic::textCurValue);
  type.Field("textNextValue", &ItemUnitUpgradeTraffic::textNextValue);
  type.Field("textCurValueAdditional", &ItemUnitUpgradeTraffic::textCurValueAdditional);
  type.Field("textNextValueAdditional", &ItemUnitUpgradeTraffic::textNextValueAdditional);
  type.Field("arrowPlace", &ItemUnitUpgradeTraffic::arrowPlace);
  type.Field("itemsPlacersPlace", &ItemUnitUpgradeTraffic::itemsPlacersPlace);
  type.Field("buttonPriceBuy", &ItemUnitUpgradeTraffic::buttonPriceBuy);
  type.Field("textPriceValue", &ItemUnitUpgradeTraffic::textPriceValue);
  type.Field("spriteTooDear", &ItemUnitUpgradeTraffic::spriteTooDear);
  type.Field("offerMark", &ItemUnitUpgradeTraffic::offerMark);
  type.Field("buttonADSBuy", &ItemUnitUpgradeTraffic::buttonADSBuy);
  type.Field("maxGradePlace", &ItemUnitUpgradeTraffic::maxGradePlace);
  type.Field("priceBuyPlace", &ItemUnitUpgradeTraffic::priceBuyPlace);
  type.Field("aDSBuyPlace", &ItemUnitUpgradeTraffic::aDSBuyPlace);
  type.Field("upgradeReadyPlace", &ItemUnitUpgradeTraffic::upgradeReadyPlace);
  type.Field("view", &ItemUnitUpgradeTraffic::view);
}
ENGINE_TYPE(ItemUnitUpgradeTraffic)

}  // namespace Morvik::UI::TRAFFIC
