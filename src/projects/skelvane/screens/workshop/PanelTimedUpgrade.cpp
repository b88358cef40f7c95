/*
 * Runs a panel that follows one upgradable record: it starts the record's upgrade, redraws the
 * time left and ends the upgrade early for an advert or a price. AfterShow hands the record to
 * UpdateData, which subscribes ReUpdateData to its changes and starts Tick, and Tick looks for the
 * end of the upgrade about once a second. The derived panel supplies the rest of the drawing, the
 * payment and the warning box through virtual methods. record_ may be null, so ReUpdateData and
 * the button handlers test it, and the helpers they call rely on that test.
 */
#include "projects/skelvane/screens/workshop/PanelTimedUpgrade.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IPayer.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceResource.h"
#include "economy/prices/ReferencePriceTime.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "media/sound/SoundGetter.h"
#include "projects/skelvane/data/workshop/DataUpgradable.h"
#include "screens/rewards/ItemPrice.h"
#include "ui/pages/IUI.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/MessageBoxParams.h"
#include "ui/windows/MessageButton.h"
#include "ui/windows/PanelBase.h"

namespace Morvik {

void PanelTimedUpgrade::WhenStarted() {
  PanelBase::WhenStarted();
  UTExtensions::SafeSetPress(buttonUpgrade, this, &PanelTimedUpgrade::OnUpgradeClick);
  UTExtensions::SafeSetPress(buttonForceADS, this, &PanelTimedUpgrade::OnForceADS);
  UTExtensions::SafeSetPress(buttonForcePrice, this, &PanelTimedUpgrade::OnForcePrice);
}

void PanelTimedUpgrade::WhenDisabled() { PlayViews(UIAnimationEvent::Close); }

void PanelTimedUpgrade::AfterShow(const Params& parameters) { UpdateData(parameters.Get<DataUpgradable>()); }

// The old record is let go before the new one is taken, so the panel listens to one record at a
// time. The timer is stopped even when null then hides the panel.
void PanelTimedUpgrade::UpdateData(DataUpgradable* newData) {
  if (record_) record_->OnChangedItem.Remove(this, &PanelTimedUpgrade::ReUpdateData);
  record_ = newData;
  timer_.Stop();
  if (!newData) return Show(false);
  // An upgrade whose time ran out before the panel opened is finished here, before gradeBefore_ is
  // noted, so it is no news. A record that goes from grade 1 to 2 in this call gives a
  // gradeBefore_ of 2, and ShowWhetherDone shows nothing.
  newData->TimeOutCheck();
  gradeBefore_ = newData->Grade;
  newData->OnChangedItem.Add(this, &PanelTimedUpgrade::ReUpdateData);
  ReUpdateData();
  if (object->IsActive()) Start(Tick(), &timer_);
}

void PanelTimedUpgrade::ReUpdateData() {
  if (!record_) return;
  // Shown one higher than it is stored: level 0 reads as 1.
  ExtensionMethods::SafeSetText(textLevel, engine::ToText(record_->CurrentGrade()->level + 1));
  UpdatePanelState();
  UpdateTimer();
  ShowWhetherDone();
}

void PanelTimedUpgrade::ShowWhetherDone() {
  if (!viewDone) return;
  // The grade must have risen since the panel took the record, with no further upgrade running.
  // From -1 to 0 gives the text for the first level, from 0 to 1 the other one.
  const bool isDone = record_->Grade > gradeBefore_ && !record_->LevelUpProcess;
  // Taken before SetActive below, so the opening animation plays when the view appears and not
  // again at each redraw.
  const bool isNews = isDone && !viewDone->object->IsActiveSelf();
  viewDone->object->SetActive(isDone);
  ExtensionMethods::SafeSetText(
      doneText,
      engine::Text::Format(ExtensionMethods::Translate(record_->Grade == 0 ? firstDoneKey : doneKey),
                           record_->CurrentGrade()->level + 1));
  if (isNews) viewDone->PlayAnimation(UIAnimationEvent::Open);
}

bool PanelTimedUpgrade::IsUpgrading() const {
  // True also means that record_ is set and below its last grade, so callers may go on to read
  // NextGrade().
  return record_ && record_->LevelUpProcess && !record_->MaxGrade();
}

// The timer

void PanelTimedUpgrade::UpdateTimer() {
  // An upgrade that takes no time shows no header, even in the moment before Tick ends it.
  const bool isWaiting = IsUpgrading() && record_->NextGrade()->priceTime->Left() > 0;
  ExtensionMethods::SafeSetGOstate(stateHeaderPlace, isWaiting);
  ExtensionMethods::SafeSetGOstate(buttonForceADS,
                                   IsUpgrading() && CanShorten() && record_->SpeedUpAvailable());
  ExtensionMethods::SafeSetGOstate(buttonForcePrice, IsUpgrading() && CanShorten());
  // At the last grade the method ends here, since the lines below read the price of a next grade.
  if (record_->MaxGrade()) return ExtensionMethods::SafeSetText(textProcessingLeft, "Max");

  ReferencePriceTime* price = record_->NextGrade()->priceTime;
  // The time can run out shortly before the next check ends the upgrade, so -0.4 seconds left is
  // shown as 0.
  ExtensionMethods::SafeSetText(textProcessingLeft,
                                ExtensionMethods::ToTimeFull(std::max(price->Left(), 0.0)));
  if (forcePriceItem) forcePriceItem->UpdateItem(price);
  // The sum belongs to the second choice alone: the first text stands by itself, the other is
  // followed by SpeedUpTime().
  ExtensionMethods::SafeSetText(
      forceADSPriceText, record_->CompleteByAds() ? ExtensionMethods::Translate(adsCompleteKey)
                                                  : ExtensionMethods::Translate(adsAddResourceKey) + " " +
                                                        ExtensionMethods::ToTimeFull(record_->SpeedUpTime()));
}

Routine PanelTimedUpgrade::Tick() {
  while (true) {
    // The first level of an item takes no time.
    if (IsUpgrading() && record_->NextGrade()->priceTime->Left() <= 0) {
      // The time is already up, so the end is looked for in the next frame and not a second later.
      co_await NextFrame();
    } else {
      co_await Seconds(1);
    }
    // The upgrade may have ended, or the record may have gone, during the wait.
    if (!IsUpgrading()) continue;
    // The sound belongs to an end that this loop finds. The redraw after it is left to
    // ReUpdateData, which listens to the record.
    if (record_->TimeOutCheck()) {
      ExtensionMethods::SafePlay(soundComplete);
    } else {
      UpdateTimer();
    }
  }
}

// The buttons. The second press of a double tap finds the record changed, so each checks it again.

void PanelTimedUpgrade::OnUpgradeClick() {
  if (!record_ || record_->LevelUpProcess || record_->MaxGrade()) return;
  StartUpgrade();
  // The running Tick may be in the middle of a one-second wait from before the upgrade. A fresh
  // one looks at the time left at once, so an upgrade without a wait ends in the next frame.
  timer_.Stop();
  if (object->IsActive()) Start(Tick(), &timer_);
}

void PanelTimedUpgrade::OnForceADS() {
  if (!IsUpgrading() || !record_->SpeedUpAvailable()) return;
  // The advert counts for this grade of this record, whatever the panel shows when it ends.
  const auto afterPay = [this, record = record_, grade = record_->Grade](bool watched) {
    // If the upgrade ends by itself during the advert, the grade has gone from 2 to 3, say, and
    // the advert changes nothing.
    if (record && record->Grade == grade) AfterPay(record, watched);
  };
  if (!adsPrice->Pay(Payer(), {this, afterPay}, 1))
    ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
}

void PanelTimedUpgrade::AfterPay(DataUpgradable* record, bool watched) {
  // TimeOutCheck() stands last because it can itself end the upgrade. Then nothing is left for the
  // advert to shorten.
  if (!watched || !record->LevelUpProcess || record->TimeOutCheck()) return;
  ExtensionMethods::SafePlay(soundADS);
  if (record->CompleteByAds()) {
    record->TimeOutAtOnce(true);
  } else {
    record->SpeedUp();
  }
  // Redraws the record that the panel holds by now, which needn't be the one that the advert was
  // for.
  ReUpdateData();
}

void PanelTimedUpgrade::OnForcePrice() {
  // Checks the time first, so that he doesn't pay for an upgrade that has just ended by itself.
  if (!IsUpgrading() || record_->TimeOutCheck()) return;
  if (record_->TimeOutAtOnce(static_cast<IPayer*>(Payer()))) return ExtensionMethods::SafePlay(soundComplete);
  // Hiding the panel leaves record_ in place. The warning and OnRejectHardBuy still need it.
  Show(false);
  ShowWarning(record_->NextGrade()->priceTime);
}

void PanelTimedUpgrade::ShowWarning(ReferencePriceResource* price) {
  // WarningBox() has to return a box with at least one button, since the first gets the handler
  // that opens this panel again.
  MessageBoxParams* box = WarningBox(price);
  box->buttons[0]->onClick.Add(this, &PanelTimedUpgrade::OnRejectHardBuy);
  ExtensionsBase::Reaction(StaticType::UI, Message::NoResource, {box, UI()->CurrentPage()});
}

void PanelTimedUpgrade::OnRejectHardBuy() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {panelType, record_.Get()});
}

void PanelTimedUpgrade::Describe(engine::Type& type) {
  type.Field("textLevel", &PanelTimedUpgrade::textLevel);
  type.Field("buttonUpgrade", &PanelTimedUpgrade::buttonUpgrade);
  type.Field("stateHeaderPlace", &PanelTimedUpgrade::stateHeaderPlace);
  type.Field("textProcessingLeft", &PanelTimedUpgrade::textProcessingLeft);
  type.Field("buttonForceADS", &PanelTimedUpgrade::buttonForceADS);
  type.Field("forceADSPriceText", &PanelTimedUpgrade::forceADSPriceText);
  type.Field("adsCompleteKey", &PanelTimedUpgrade::adsCompleteKey);
  type.Field("adsAddResourceKey", &PanelTimedUpgrade::adsAddResourceKey);
  type.Field("adsPrice", &PanelTimedUpgrade::adsPrice);
  type.Field("buttonForcePrice", &PanelTimedUpgrade::buttonForcePrice);
  type.Field("forcePriceItem", &PanelTimedUpgrade::forcePriceItem);
  type.Field("soundComplete", &PanelTimedUpgrade::soundComplete);
  type.Field("soundADS", &PanelTimedUpgrade::soundADS);
  type.Field("viewDone", &PanelTimedUpgrade::viewDone);
  type.Field("doneText", &PanelTimedUpgrade::doneText);
  type.Field("firstDoneKey", &PanelTimedUpgrade::firstDoneKey);
  type.Field("doneKey", &PanelTimedUpgrade::doneKey);
  type.Field("noResourceCaptionKey", &PanelTimedUpgrade::noResourceCaptionKey);
  type.Field("noResourceMessageKey", &PanelTimedUpgrade::noResourceMessageKey);
}
ENGINE_TYPE(PanelTimedUpgrade)

}  // namespace Morvik
