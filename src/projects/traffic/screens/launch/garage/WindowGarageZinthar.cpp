/*
 * Runs the garage window, where the player leafs through the cars, buys one and picks the one to
 * drive. The car looked at is the selected id of the shared collection; UpdateData finds it, keeps
 * it in selectedUnit_ and fills the buttons, stats, price, earnings and preview from it. The
 * buttons change the collection, whose event leads back to UpdateData. DataUnits() makes that
 * subscription on its first successful lookup. Opening and closing the window put the selected id
 * back on the current car.
 */
#include "projects/traffic/screens/launch/garage/WindowGarageZinthar.h"

#include <cmath>

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/profile/IProfileCommon.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/sound/SoundGetter.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "projects/traffic/launch/run/ScoreText.h"
#include "projects/traffic/screens/launch/garage/ItemUnitZinthar.h"
#include "projects/traffic/screens/launch/garage/UnitPreviewVelkarro.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"
#include "world/flow/IGameManager.h"

namespace Morvik::UI::ZINTHAR {

void WindowGarageZinthar::WhenCreated() {
  UTWindow::WhenCreated();
  UTExtensions::SafeSetPress(buttonNextCar, this, &WindowGarageZinthar::OnNextCar);
  UTExtensions::SafeSetPress(buttonPreCar, this, &WindowGarageZinthar::OnPreCar);
  UTExtensions::SafeSetPress(buttonSelect, this, &WindowGarageZinthar::OnSelectCar);
  UTExtensions::SafeSetPress(buttonMode, this, &WindowGarageZinthar::OnMode);
  UTExtensions::SafeSetPress(buttonBuy, this, &WindowGarageZinthar::OnBuyClick);
}

void WindowGarageZinthar::WhenStarted() {
  UTWindow::WhenStarted();
  SelectCurrent();
}

void WindowGarageZinthar::WhenDestroyed() {
  UTWindow::WhenDestroyed();
  if (dataUnits_) dataUnits_->OnChangedCollection.RemoveAll(this);
}

DataUnitsVelkarro* WindowGarageZinthar::DataUnits() {
  if (!dataUnits_) {
    dataUnits_ = GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
    // Tied to the lookup that succeeds, so the handler is added once however often this is called.
    if (dataUnits_) dataUnits_->OnChangedCollection.Add(this, &WindowGarageZinthar::UpdateData);
  }
  return dataUnits_;
}

void WindowGarageZinthar::SelectCurrent() {
  if (!DataUnits()) return;
  DataUnitVelkarro* current = DataUnits()->Current();
  DataUnits()->SetSelectedRefId(current ? current->ReferenceId() : "");
}

void WindowGarageZinthar::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  SelectCurrent();
  UpdateData();
}

void WindowGarageZinthar::AfterHide(const Params& parameters) {
  UTWindow::AfterHide(parameters);
  if (!firstHideComplete) return;
  SelectCurrent();
  // The car rows mark the selected car when this event comes; without it they could go on marking
  // the one last looked at.
  if (DataUnits()) DataUnits()->OnChangedCollection();
}

void WindowGarageZinthar::Reaction(Message message, const Params& parameters) {
  UTWindow::Reaction(message, parameters);
  if (message == Message::UnitUpgraded) UpdateData();
}

void WindowGarageZinthar::UpdateData() {
  // The collection and messages may call this while the window isn't shown; AfterShow then fills
  // it on opening.
  if (!object->IsActive() || !DataUnits() || !OnScreen()) return;
  selectedUnit_ = As<DataUnitVelkarro>(DataUnits()->Find(DataUnits()->SelectedRefId()));
  // These three are set before the return below, so that without a car they are hidden and don't
  // stay from the last one.
  ExtensionMethods::SafeSetGOstate(itemUnit, selectedUnit_);
  ExtensionMethods::SafeSetGOstate(buttonMode, selectedUnit_ && selectedUnit_->Bought);
  ExtensionMethods::SafeSetGOstate(buttonBuy, selectedUnit_ && !selectedUnit_->Bought);
  if (!selectedUnit_) return;
  if (itemUnit) itemUnit->Initialize({selectedUnit_});
  // A car that isn't the player's can't be driven.
  ExtensionMethods::SafeSetGOstate(buttonSelect, selectedUnit_->Bought && !selectedUnit_->IsCurrent());
  // Has to come before UpdateEarning, which checks whether the bonus is in view before it shows
  // its second text.
  UpdateBonus();
  UpdateEarning();
  if (itemCarPrice) itemCarPrice->Initialize({selectedUnit_->Reference()->Price()});
  auto* preview = As<Morvik::TRAFFIC::UnitPreviewVelkarro>(GameManager()->UnitPreview());
  if (preview && requireViewUpdate) preview->SetCompletely(selectedUnit_->ReferenceId());
}

void WindowGarageZinthar::UpdateEarning() {
  const auto show = [](engine::TextGraphic* text, const std::string& key, DataUnitVelkarro* car) {
    const std::string factor =
        ExtensionMethods::Color(FactorText(static_cast<float>(car->Coeff())), engine::Color::White());
    ExtensionMethods::SafeSetText(text, engine::Text::Format(ExtensionMethods::Translate(key), factor));
  };
  show(textEarningCoef, stringEarningKey, selectedUnit_);
  DataUnitVelkarro* driven = DataUnits()->Current();
  const bool isOther = driven && driven != selectedUnit_;
  // There may be no driven car, so its text is filled only when there is one and it isn't the car
  // looked at. In the other cases the text is hidden below.
  if (isOther) show(textDrivenEarning, stringDrivenEarningKey, driven);
  // Both are in the same place.
  ExtensionMethods::SafeSetGOstate(
      textDrivenEarning, isOther && !(rectAdditionalBonus && rectAdditionalBonus->object->IsActive()));
}

void WindowGarageZinthar::UpdateBonus() {
  // The sign is told by pictures and the text holds the size alone: a bonus of -0.5 gives 0.5, the
  // minus sprite and an arrow turned upside down by a scale of -1.
  const double bonus = GetCurBonus();
  const engine::Color& color = bonus >= 0 ? colorPositiveSign : colorNegativeSign;
  ExtensionMethods::SafeSetText(textAdditionalEarn,
                                ExtensionMethods::Color(DecimalMark::In(engine::ToText(std::abs(bonus))),
                                                        bonus > 0 ? colorPositiveSign : colorNegativeSign));
  ExtensionMethods::SafeSetSprite(imageBonusSign, bonus >= 0 ? spritePlus : spriteMinus);
  ExtensionMethods::SafeSetColor(imageBonusSign, color);
  ExtensionMethods::SafeSetColor(imageArrow, color);
  if (imageArrow) {
    imageArrow->transform->SetLocalScale({1, bonus >= 0 ? 1.0f : -1.0f, 1});
    imageArrow->transform->SetLocalPosition({16, 0, 0});
  }
  // Shown as soon as one collection has no owned part selected, even if the difference comes to 0.
  ExtensionMethods::SafeSetGOstate(rectAdditionalBonus, !CheckSelectedCurrent(selectedUnit_->Jets) ||
                                                            !CheckSelectedCurrent(selectedUnit_->Kits) ||
                                                            !CheckSelectedCurrent(selectedUnit_->Colors));
}

bool WindowGarageZinthar::CheckSelectedCurrent(DataItemsVelkarro* data) {
  DataItemVelkarro* browsed = data ? data->GetItem(data->SelectedRefId()) : nullptr;
  // True for an owned part, worn or not. Nothing selected gives false, the same as an unpaid part.
  return browsed && browsed->Bought;
}

double WindowGarageZinthar::GetCurBonus() {
  for (DataItemsVelkarro* items :
       {selectedUnit_->Jets.Get(), selectedUnit_->Kits.Get(), selectedUnit_->Colors.Get()}) {
    // The first collection without an owned selection decides, in the order jets, kits, colours;
    // differences aren't added up. A selected jet of 0.5 over a worn one of 0.2 gives 0.3, and 0.5
    // if none is worn. With nothing selected the worn bonus comes out negative.
    if (CheckSelectedCurrent(items)) continue;
    DataItemVelkarro* browsed = items->GetItem(items->SelectedRefId());
    DataItemVelkarro* worn = items->Current();
    return (browsed ? browsed->AdditionalBonus() : 0) - (worn ? worn->AdditionalBonus() : 0);
  }
  return 0;
}

void WindowGarageZinthar::Browse(DataUnitVelkarro* car) {
  // Null when there is no car to go to; the one in view then stays.
  if (!car) return;
  DataUnits()->SetSelectedRefId(car->ReferenceId());
  // Fired by hand, and it reaches this window's own UpdateData as well, so the callers don't
  // redraw.
  DataUnits()->OnChangedCollection();  // the rows of the cars show it too
}

void WindowGarageZinthar::OnNextCar() {
  if (DataUnits()) Browse(DataUnits()->NextCar(selectedUnit_));
}

void WindowGarageZinthar::OnPreCar() {
  if (DataUnits()) Browse(DataUnits()->PreCar(selectedUnit_));
}

void WindowGarageZinthar::OnSelectCar() {
  // OnMode comes through here too, so an unpaid car never becomes the current one by this way.
  if (!selectedUnit_ || !selectedUnit_->Bought) return;
  DataUnits()->SetCurrent(selectedUnit_);
  UpdateData();
}

void WindowGarageZinthar::OnMode() {
  // The next page is about the car that is driven.
  OnSelectCar();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::UnitUpgrade, Page::Shop});
}

void WindowGarageZinthar::OnBuyClick() {
  if (!selectedUnit_ || selectedUnit_->Bought) return ExtensionMethods::SafePlay(soundOnFail);
  // Kept apart from selectedUnit_, which UpdateData may set anew if the purchase or the warning
  // leads to it. The car that was paid for is the one made current below.
  const Ref<DataUnitVelkarro> car = selectedUnit_;
  const bool isPaid = car->Buy(car->Reference()->Price(), Payer());
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowWarning, {isPaid ? warningSuccess : warningFail});
  ExtensionMethods::SafePlay(isPaid ? soundOnBuy : soundOnFail);
  if (!isPaid) return;
  DataUnits()->SetCurrent(car);
  DataUnits()->Send();
}

void WindowGarageZinthar::OnFailGoShop() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Store, FirstPage()});
}

// OnFailGoShop is tied to no button in WhenCreated; it is offered by name here.
void WindowGarageZinthar::Describe(engine::Type& type) {
  type.Field("buttonNextCar", &WindowGarageZinthar::buttonNextCar);
  type.Field("buttonPreCar", &WindowGarageZinthar::buttonPreCar);
  type.Field("buttonSelect", &WindowGarageZinthar::buttonSelect);
  type.Field("buttonMode", &WindowGarageZinthar::buttonMode);
  type.Field("buttonBuy", &WindowGarageZinthar::buttonBuy);
  type.Field("itemCarPrice", &WindowGarageZinthar::itemCarPrice);
  type.Field("itemUnit", &WindowGarageZinthar::itemUnit);
  type.Field("textEarningCoef", &WindowGarageZinthar::textEarningCoef);
  type.Field("stringEarningKey", &WindowGarageZinthar::stringEarningKey);
  type.Field("textDrivenEarning", &WindowGarageZinthar::textDrivenEarning);
  type.Field("stringDrivenEarningKey", &WindowGarageZinthar::stringDrivenEarningKey);
  type.Field("warningSuccess", &WindowGarageZinthar::warningSuccess);
  type.Field("warningFail", &WindowGarageZinthar::warningFail);
  type.Field("textAdditionalEarn", &WindowGarageZinthar::textAdditionalEarn);
  type.Field("imageBonusSign", &WindowGarageZinthar::imageBonusSign);
  type.Field("imageArrow", &WindowGarageZinthar::imageArrow);
  type.Field("spritePlus", &WindowGarageZinthar::spritePlus);
  type.Field("spriteMinus", &WindowGarageZinthar::spriteMinus);
  type.Field("colorPositiveSign", &WindowGarageZinthar::colorPositiveSign);
  type.Field("colorNegativeSign", &WindowGarageZinthar::colorNegativeSign);
  type.Field("rectAdditionalBonus", &WindowGarageZinthar::rectAdditionalBonus);
  type.Field("requireViewUpdate", &WindowGarageZinthar::requireViewUpdate);
  type.Field("soundOnBuy", &WindowGarageZinthar::soundOnBuy);
  type.Field("soundOnFail", &WindowGarageZinthar::soundOnFail);
  type.Method("OnFailGoShop", &WindowGarageZinthar::OnFailGoShop);
}
ENGINE_TYPE(WindowGarageZinthar)

}  // namespace Morvik::UI::ZINTHAR
