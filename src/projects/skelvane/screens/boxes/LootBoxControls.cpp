/*
 * Runs the timer and buttons of a single loot box for any screen built on WindowSkelvane or
 * PanelBase. ShowBox sets the box and subscribes to it, and UpdateButtons, written by the derived
 * class, decides what is visible; HideButtons and ActivateTimer are there for it to use. Presses
 * and the countdown change the record first and then call UpdateButtons. The ends that differ
 * between screens, such as a lack of money, go to virtual methods.
 */
#include "projects/skelvane/screens/boxes/LootBoxControls.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/services/StaticType.h"
#include "data/profile/IPayer.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/boxes/DataLootBoxUniversal.h"
#include "economy/prices/IPrice.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceTime.h"
#include "economy/quests/ITaskDispatcher.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/workshop/MissingResourceBox.h"
#include "projects/skelvane/screens/boxes/LootBoxStates.h"
#include "ui/pages/Page.h"
#include "ui/views/UTExtensions.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

template <class Base>
void LootBoxControls<Base>::WhenStarted() {
  Base::WhenStarted();
  UTExtensions::SafeSetPress(buttonUnlock, this, &LootBoxControls::OnUnlockClick);
  UTExtensions::SafeSetPress(buttonOpen, this, &LootBoxControls::OnOpenClick);
  UTExtensions::SafeSetPress(buttonAds, this, &LootBoxControls::OnAdsClick);
  UTExtensions::SafeSetPress(buttonComplete, this, &LootBoxControls::OnCompleteClick);
  UTExtensions::SafeSetPress(
      buttonBuy, this, [] { ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Shop}); });
}

// Null is allowed: it ends the subscription and skips UpdateLootInfo, which reads the box.
// UpdateButtons is still called, so an override has to cope with an empty dataLootBox.
template <class Base>
void LootBoxControls<Base>::ShowBox(DataLootBoxUniversal* box) {
  if (dataLootBox) dataLootBox->OnChangedItem.Remove(this, &LootBoxControls::UpdateLootInfo);
  dataLootBox = box;
  if (box) {
    box->OnChangedItem.Add(this, &LootBoxControls::UpdateLootInfo);
    UpdateLootInfo();
  }
  UpdateButtons();
}

template <class Base>
void LootBoxControls<Base>::UpdateLootInfo() {
  ExtensionMethods::SafeSetSprite(lootBoxIcon, dataLootBox->Reference()->GetIcon());
  ExtensionMethods::SafeSetText(title,
                                ExtensionMethods::Translate(dataLootBox->Reference()->GetString({"name"})));
}

template <class Base>
void LootBoxControls<Base>::HideButtons() {
  // Without this the countdown would go on writing to the hidden timer.
  timerRoutine.Stop();
  for (engine::Button* button : {buttonAds, buttonComplete, buttonOpen, buttonUnlock, buttonBuy})
    ExtensionMethods::SafeSetGOstate(button, false);
  ExtensionMethods::SafeSetGOstate(timerPlace, false);
}

// The timer

template <class Base>
void LootBoxControls<Base>::ActivateTimer(bool on) {
  // Needs a box. A running box shows the time left, one that has not started its full length. The
  // timer also stays visible when off, as long as no box is opened.
  DataLootBoxUniversal* box = dataLootBox;
  RequirementTimeResource* unlock = box->Reference()->Timer();
  ExtensionMethods::SafeSetText(
      timer, LootBoxStates::Clock(box->InProcess() ? unlock->Left() : static_cast<double>(unlock->seconds)));
  ExtensionMethods::SafeSetGOstate(timerPlace, on || box->Opened() == 0);
  ExtensionMethods::SafeSetGOstate(buttonAds, on && box->SpeedUpAvailable());
  ExtensionMethods::SafeSetText(
      adsLabel, ExtensionMethods::Translate(box->CompleteByAds() ? adsCompleteKey : adsAddResourceKey));
  // When one advert finishes the box there is no amount of time to name, so the text is emptied
  // and hidden.
  ExtensionMethods::SafeSetText(adsSpeedUpAmount,
                                box->CompleteByAds() ? "" : ExtensionMethods::ToTimeFull(box->SpeedUpTime()));
  ExtensionMethods::SafeSetGOstate(adsSpeedUpAmount, !box->CompleteByAds());
  ExtensionMethods::SafeSetGOstate(buttonComplete, on);
  timerRoutine.Stop();
  // The object is reached through this-> because Base is a template parameter, and its members are
  // not found by their bare names.
  if (on && this->object->IsActive()) this->Start(CountDown(), &timerRoutine);
}

template <class Base>
Routine LootBoxControls<Base>::CountDown() {
  // The box's item in the list may be the one that notices the time-out.
  while (dataLootBox->InProcess() && !dataLootBox->TimeOutCheck()) {
    ReferencePriceTime* price = dataLootBox->Reference()->priceTime;
    ExtensionMethods::SafeSetText(timer, ExtensionMethods::ToTimeFull(std::max(price->Left(), 0.0)));
    ExtensionMethods::SafeSetText(completeAmount, price->GetAmountString(BehaviourBase::Payer()));
    co_await Seconds(1);
  }
  dataLootBox->TakeTimeOutNews();  // the player sees it here
  // The handle is let go before UpdateButtons, because an override that calls HideButtons or
  // ActivateTimer would otherwise stop the very routine that is running, before it reaches
  // OnTimeOut.
  timerRoutine = {};
  UpdateButtons();
  OnTimeOut();
}

// The buttons. Each asks for the state of the box first: the second press of a double tap comes when the
// first has changed it.

template <class Base>
void LootBoxControls<Base>::OnUnlockClick() {
  if (!dataLootBox || LootBoxStates::Of(dataLootBox) != LootBoxState::Locked) return;
  // A true answer from ShowUnlockingBox means that nothing is started. The buttons are redrawn
  // only after a successful start.
  if (!LootBoxStates::ShowUnlockingBox() && dataLootBox->TryStartAction(BehaviourBase::Payer()))
    UpdateButtons();
}

template <class Base>
void LootBoxControls<Base>::OnOpenClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::LootBoxProcessing, Page::Base, dataLootBox.Get()});
}

template <class Base>
void LootBoxControls<Base>::OnAdsClick() {
  if (!dataLootBox || !dataLootBox->InProcess() || !dataLootBox->SpeedUpAvailable()) return;
  // The callback keeps the box for which the advert was started, since ShowBox may have moved
  // dataLootBox to another by the time it is called.
  const auto afterPay = [this, box = dataLootBox](bool watched) { AfterPay(box, watched); };
  if (!adsPrice->Pay(BehaviourBase::Payer(), {this, afterPay}, 1))
    ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
}

template <class Base>
void LootBoxControls<Base>::AfterPay(DataLootBoxUniversal* box, bool watched) {
  // Time passes during an advert, so the box is tested again: if it has finished meanwhile, there
  // is no speed-up and no task progress. The buttons are redrawn either way.
  if (watched && box->InProcess() && box->SpeedUpAvailable()) {
    ExtensionMethods::SafePlay(soundADS);
    if (box->CompleteByAds()) {
      box->TimeOutAtOnce(true);
    } else {
      box->SpeedUp();
    }
    // The task service is optional. One advert counts for both tasks, 1 each.
    if (ITaskDispatcher* tasks = OptionalServices::TaskDispatcher()) {
      tasks->Increment("tasks.adsChest", 1);
      tasks->Increment("tasks.adsAny", 1);
    }
  }
  UpdateButtons();
}

template <class Base>
void LootBoxControls<Base>::OnCompleteClick() {
  DataLootBoxUniversal* box = dataLootBox;
  if (!box || !box->InProcess()) return;
  IPayer* payer = BehaviourBase::Payer();
  // The time-out is checked before the payment: if the time has just run out, the second call is
  // skipped and the player pays nothing.
  if (box->TimeOutCheck() || box->TimeOutAtOnce(payer)) {
    ExtensionMethods::SafePlay(soundComplete);
    return UpdateButtons();
  }
  IPrice* price = box->Reference()->priceTime;
  // Reached when finishing at once was refused; GetDelta supplies the amount for the warning, and
  // the derived class decides how to show it.
  OnMissingMoney(MissingResourceBox::For(price->ReferenceResource(), price->GetDelta(payer),
                                         noResourceCaptionKey, noResourceMessageKey));
}

// Registers the public fields for both bases; dataLootBox and timerRoutine belong to the running
// screen and are left out.
template <class Base>
void LootBoxControls<Base>::Describe(engine::Type& type) {
  type.Field("title", &LootBoxControls::title);
  type.Field("timer", &LootBoxControls::timer);
  type.Field("timerPlace", &LootBoxControls::timerPlace);
  type.Field("lootBoxIcon", &LootBoxControls::lootBoxIcon);
  type.Field("buttonUnlock", &LootBoxControls::buttonUnlock);
  type.Field("buttonOpen", &LootBoxControls::buttonOpen);
  type.Field("buttonAds", &LootBoxControls::buttonAds);
  type.Field("buttonComplete", &LootBoxControls::buttonComplete);
  type.Field("buttonBuy", &LootBoxControls::buttonBuy);
  type.Field("soundComplete", &LootBoxControls::soundComplete);
  type.Field("soundADS", &LootBoxControls::soundADS);
  type.Field("adsSpeedUpAmount", &LootBoxControls::adsSpeedUpAmount);
  type.Field("adsLabel", &LootBoxControls::adsLabel);
  type.Field("completeAmount", &LootBoxControls::completeAmount);
  type.Field("adsCompleteKey", &LootBoxControls::adsCompleteKey);
  type.Field("adsAddResourceKey", &LootBoxControls::adsAddResourceKey);
  type.Field("noResourceCaptionKey", &LootBoxControls::noResourceCaptionKey);
  type.Field("noResourceMessageKey", &LootBoxControls::noResourceMessageKey);
  type.Field("adsPrice", &LootBoxControls::adsPrice);
}

// The method bodies live in this source, so other sources can use only the bases instantiated
// here. A new base needs its line here, its extern line in the header and its ENGINE_TYPE.
template class LootBoxControls<WindowSkelvane>;
template class LootBoxControls<PanelBase>;
ENGINE_TYPE(LootBoxControls<WindowSkelvane>)
ENGINE_TYPE(LootBoxControls<PanelBase>)

}  // namespace Morvik
