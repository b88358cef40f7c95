/*
 * Shows a character's upgrade, running or finished: the compared stats, the ability that comes
 * with the grade, and the time left. While the upgrade runs, the player can end it for a price or
 * shorten it with an advert. AfterShow fills the page and starts a routine that looks once a
 * second whether the time is over; FinishIfDue then requests the page that announces the new
 * level. Nearly everything turns on IsUpgrading, which decides the grade shown, the header and the
 * buttons. The views' animations run as a chain, each end starting the next.
 */
#include "projects/skelvane/screens/growth/WindowUnitUpgradingSkelvane.h"

#include <algorithm>

#include "core/debug/DebugSubject.h"
#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "data/profile/IProfileCommon.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceTime.h"
#include "economy/prices/Reports.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/skelvane/data/abilities/DataAbilityBindingBase.h"
#include "projects/skelvane/data/abilities/ReferenceAbility.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "projects/skelvane/data/characters/ReferenceUnitGradeSkelvane.h"
#include "projects/skelvane/data/workshop/MissingResourceBox.h"
#include "projects/skelvane/screens/frame/ComponentColorizer.h"
#include "projects/skelvane/screens/growth/WindowUnitGrowthBase.h"
#include "ui/pages/Page.h"
#include "ui/views/UIAnimationEvent.h"
#include "ui/views/UTExtensions.h"
#include "ui/views/UTView.h"
#include "ui/windows/MessageBoxParams.h"

namespace Morvik {

void WindowUnitUpgradingSkelvane::WhenStarted() {
  WindowUnitGrowthBase::WhenStarted();
  UTExtensions::SafeSetPress(okButton, this, &WindowUnitUpgradingSkelvane::OnOkClick);
  UTExtensions::SafeSetPress(adsShow, this, &WindowUnitUpgradingSkelvane::OnADSShowClick);
  UTExtensions::SafeSetPress(buyNow, this, &WindowUnitUpgradingSkelvane::OnBuyNowClick);
  // UpdateAbility, UpdateTimer and the rest don't use these indexes; they only tell the two button
  // views apart, 0 for the advert and 1 for the purchase.
  if (viewADSBtn) viewADSBtn->index = 0;
  if (viewBuyNowBtn) viewBuyNowBtn->index = 1;
  UTExtensions::SafeSetComplete(view, this, &WindowUnitUpgradingSkelvane::OnViewAnimationComplete);
  for (UTView* part : PartViews())
    UTExtensions::SafeSetComplete(part, this, &WindowUnitUpgradingSkelvane::OnViewAnimationComplete);
}

void WindowUnitUpgradingSkelvane::WhenDisabled() {
  WindowUnitGrowthBase::WhenDisabled();
  UTExtensions::SafeAnimate(view, UIAnimationEvent::Actuate);
  UTExtensions::SafeAnimate(PartViews(), UIAnimationEvent::Actuate);
}

void WindowUnitUpgradingSkelvane::AfterShow(const Params& parameters) {
  WindowUnitGrowthBase::AfterShow(parameters);
  // Without a unit in the parameters the window keeps the one it had, so it can be opened again
  // for the same character.
  if (auto* unit = parameters.Get<DataUnitSkelvane>()) unit_ = unit;
  if (!unit_) return;
  // The level counts up to the one that he has reached. A running upgrade does so only at its end.
  ExtensionMethods::SafeSetText(textLevel, engine::ToText(unit_->Level + (IsUpgrading() ? 1 : 0)));
  UpdateData();
  UTExtensions::SafeAnimate(PartViews(), UIAnimationEvent::Open);
  FollowTimer();
}

void WindowUnitUpgradingSkelvane::AfterHide(const Params& parameters) {
  WindowUnitGrowthBase::AfterHide(parameters);
  // A hidden window must not go on looking at the timer, or it could request a page while the
  // player is elsewhere.
  updateLevelUpTextRoutine_.Stop();
  UTExtensions::SafeAnimate(viewADSBtn, UIAnimationEvent::Close);
  UTExtensions::SafeAnimate(viewBuyNowBtn, UIAnimationEvent::Close);
}

// When this is true, unit_ and NextGrade are both present, and the code behind such a test uses
// them without another.
bool WindowUnitUpgradingSkelvane::IsUpgrading() const {
  return unit_ && unit_->LevelUpProcess && unit_->NextGrade();
}

ReferenceUnitGradeSkelvane* WindowUnitUpgradingSkelvane::ShownGrade() {
  return IsUpgrading() ? unit_->NextGrade() : unit_->CurrentGrade();
}

// ShownGrade is the target while the upgrade runs and the current grade after it, so the
// comparison stays the same: on the way from 3 to 4, and once 4 is reached, grade 3 stands beside
// grade 4. ShowCharacter hides the stats if there is no grade before the shown one.
void WindowUnitUpgradingSkelvane::UpdateData() {
  ReferenceUnitGradeSkelvane* grade = ShownGrade();
  if (!grade) return;
  const std::string& header = grade->level <= 0 ? openedHeaderKey
                              : IsUpgrading()   ? upgradedHeaderKey
                                                : finishedHeaderKey;
  ExtensionMethods::SafeSetText(
      charactersHeader,
      engine::Text::Format(ExtensionMethods::Translate(header), ExtensionMethods::Translate(NameKey())));
  ShowCharacter(unit_->GetGrade(grade->level - 1), grade);
  UpdateAbility(grade->level);
  UpdateTimer();
  for (ComponentColorizer* colorizer : colorizedImages) colorizer->SetColorByTeam(unit_->Reference()->team);
}

void WindowUnitUpgradingSkelvane::UpdateAbility(int64_t level) {
  ReferenceAbility* ability = nullptr;
  for (DataAbilityBindingBase* binding : unit_->Abilities->Bindings()) {
    // The first binding of this level wins. Without one the whole place is hidden, and its old
    // contents don't matter.
    if (!ability && binding->Reference()->level == level) ability = binding->Ability();
  }
  ExtensionMethods::SafeSetGOstate(abilityPlace, ability != nullptr);
  if (!ability) return;
  ExtensionMethods::SafeSetSprite(abilityIcon, ability->GetIcon());
  ExtensionMethods::SafeSetText(abilityName, ExtensionMethods::Translate(ability->GetString({"name"})));
  ExtensionMethods::SafeSetText(abilityDescription, ability->Description());
}

// The timer

void WindowUnitUpgradingSkelvane::UpdateTimer() {
  // All grades share one time stamp, so the next one seems to have time left after an upgrade has ended.
  const double left = IsUpgrading() ? unit_->NextGrade()->priceTime->Left() : 0;
  // In the last second both buttons are gone: with 0.6 seconds left there is nothing worth paying
  // for, and the text below still counts down. It stops at zero if the time is overdue.
  ExtensionMethods::SafeSetGOstate(buyNow, left >= 1);
  ExtensionMethods::SafeSetGOstate(adsShow, left >= 1 && unit_->DownTimeAvailable());
  ExtensionMethods::SafeSetText(timeLeftText,
                                IsUpgrading() ? ExtensionMethods::ToTimeFull(std::max(left, 0.0)) : "");
  // The lines below need a next grade that is being worked on.
  if (!IsUpgrading()) return;
  ExtensionMethods::SafeSetText(buyNowAmount, unit_->NextGrade()->priceTime->GetAmountString(Payer()));
  ExtensionMethods::SafeSetText(
      adsSpeedUpLabel,
      ExtensionMethods::Translate(unit_->CompleteByAds() ? labelBuyNowKey : labelAdsSpeedUpKey));
  // When one advert is enough to finish, the label says so and the number of minutes is hidden.
  // AfterPay makes the same choice by the same CompleteByAds.
  ExtensionMethods::SafeSetGOstate(adsSpeedUpAmount, !unit_->CompleteByAds());
  ExtensionMethods::SafeSetText(adsSpeedUpAmount, ExtensionMethods::ToMinutesFull(unit_->SpeedUpTime()));
}

void WindowUnitUpgradingSkelvane::FollowTimer() {
  // Keeps a single loop running when the timer is followed anew, as after an advert.
  updateLevelUpTextRoutine_.Stop();
  Start(UpdateLevelUpText(), &updateLevelUpTextRoutine_);
}

Routine WindowUnitUpgradingSkelvane::UpdateLevelUpText() {
  // Not within the page change that has opened this window: the windows that hear of it later would hide the
  // next page again. Nor is a timer over in the very moment to which it has been shortened.
  co_await NextFrame();
  // Looks first and waits afterwards, so a timer that ran out while the window was closed is
  // noticed on the next frame, not a second later.
  while (!FinishIfDue()) {
    UpdateTimer();
    co_await Seconds(1);
  }
}

// GradeUpCheck decides whether the upgrade has ended. If so, the page UnitLevelUp is requested,
// with UnitInfo as the page to return to, and true tells the caller to stop.
bool WindowUnitUpgradingSkelvane::FinishIfDue() {
  if (!unit_->GradeUpCheck()) return false;
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::UnitLevelUp, Page::UnitInfo, unit_.Get()});
  return true;
}

// The buttons

void WindowUnitUpgradingSkelvane::OnOkClick() {
  if (onScreen) Close();
}

void WindowUnitUpgradingSkelvane::OnBuyNowClick() {
  // The order matters: FinishIfDue runs only for a running upgrade on an open window, and if the
  // time has just run out, the player gets his level without paying.
  if (!onScreen || !IsUpgrading() || FinishIfDue()) return;
  ReferencePriceTime* price = unit_->NextGrade()->priceTime;
  DebugTools::Log(DebugSubject::DEV1, "Pay: {0}    or {1}", price->GetAmountString(Payer()), price->Amount());
  // The amount is read before Pay, and before FinishForPrice ends the time, so that the script
  // gets the price of the moment of purchase.
  if (const double amount = price->GetAmount(Payer(), 1); price->Pay(Payer(), {}, 1)) {
    FinishForPrice(amount);
  } else {
    // The box is built from the resource of this price and from what GetDelta gives for the
    // player; pageOnWarningReturn travels with it in the message.
    MessageBoxParams* box = MissingResourceBox::For(price->ReferenceResource(), price->GetDelta(Payer()),
                                                    noResourceCaptionKey, noResourceMessageKey);
    ExtensionsBase::Reaction(StaticType::UI, Message::NoResource, {box, pageOnWarningReturn});
  }
  ReportFinish(unit_, "skip_hard");
}

void WindowUnitUpgradingSkelvane::FinishForPrice(double price) {
  // Has to be fetched before OnGradeUp, after which NextGrade would no longer mean the grade just
  // bought.
  ReferenceUnitGradeSkelvane* grade = unit_->NextGrade();
  grade->FullDownTime();
  unit_->OnGradeUp();
  Reports::RunScript("CompleteUpgradeUnit", {{"CharacterId", unit_->ReferenceId()}, {"Price", price}});
  Reports::SendCurrency("hard_currency", "hero_upgrade", NameKey() + "/" + engine::ToText(grade->level),
                        grade->price->Amount());
  UpdateData();
  // Enters the chain of viewLevel at Click, whose end writes the new number.
  UTExtensions::SafeAnimate(viewLevel, UIAnimationEvent::Click);
}

void WindowUnitUpgradingSkelvane::OnADSShowClick() {
  if (!onScreen || !IsUpgrading() || !unit_->DownTimeAvailable()) return;
  // The advert counts for this character, whoever is shown when it ends.
  const auto afterPay = [this, upgraded = unit_](bool watched) {
    // The link is tested when the advert ends, as the character may be gone by then.
    if (upgraded) AfterPay(upgraded, watched);
  };
  if (!adsPrice->Pay(Payer(), {this, afterPay}, 1))
    ExtensionsBase::Reaction(StaticType::UI, Message::Warning);
}

void WindowUnitUpgradingSkelvane::AfterPay(DataUnitSkelvane* upgraded, bool watched) {
  // The upgrade may have ended by itself during the advert; then there is no time left to take
  // off.
  if (watched && upgraded->LevelUpProcess) {
    if (upgraded->CompleteByAds()) {
      upgraded->NextGrade()->FullDownTime();
    } else {
      upgraded->DownTime();
    }
  }
  ReportFinish(upgraded, "skip_ads");
  UpdateData();
  if (onScreen) FollowTimer();  // the upgrade may be over, and its next look would be up to a second away
}

// Other views go from Open to a resting state: Enable for the two paid buttons, Hold for the rest.
// viewLevel goes Open, Click, Custom1, Hold. Leaving out a step stops the chain there.
void WindowUnitUpgradingSkelvane::OnViewAnimationComplete(UTView* ended, UIAnimationEvent event) {
  if (ended != viewLevel) {
    if (event == UIAnimationEvent::Open)
      ended->PlayAnimation(ended == viewADSBtn || ended == viewBuyNowBtn ? UIAnimationEvent::Enable
                                                                         : UIAnimationEvent::Hold);
  } else if (event == UIAnimationEvent::Open) {
    ended->PlayAnimation(UIAnimationEvent::Click);
  } else if (event == UIAnimationEvent::Click) {
    // The number changes between two animations, so that it seems to count up. With Level 4 and no
    // upgrade running, AfterShow writes 4 and this makes it 5. During an upgrade AfterShow has
    // written 5 already, and the number moves only once Level has grown.
    if (unit_) ExtensionMethods::SafeSetText(textLevel, engine::ToText(unit_->Level + 1));
    ended->PlayAnimation(UIAnimationEvent::Custom1);
  } else if (event == UIAnimationEvent::Custom1) {
    ended->PlayAnimation(UIAnimationEvent::Hold);
  }
}

void WindowUnitUpgradingSkelvane::Describe(engine::Type& type) {
  type.Field("colorizedImages", &WindowUnitUpgradingSkelvane::colorizedImages);
  type.Field("charactersHeader", &WindowUnitUpgradingSkelvane::charactersHeader);
  type.Field("openedHeaderKey", &WindowUnitUpgradingSkelvane::openedHeaderKey);
  type.Field("upgradedHeaderKey", &WindowUnitUpgradingSkelvane::upgradedHeaderKey);
  type.Field("finishedHeaderKey", &WindowUnitUpgradingSkelvane::finishedHeaderKey);
  type.Field("textLevel", &WindowUnitUpgradingSkelvane::textLevel);
  type.Field("timeLeftText", &WindowUnitUpgradingSkelvane::timeLeftText);
  type.Field("abilityPlace", &WindowUnitUpgradingSkelvane::abilityPlace);
  type.Field("abilityIcon", &WindowUnitUpgradingSkelvane::abilityIcon);
  type.Field("abilityName", &WindowUnitUpgradingSkelvane::abilityName);
  type.Field("abilityDescription", &WindowUnitUpgradingSkelvane::abilityDescription);
  type.Field("okButton", &WindowUnitUpgradingSkelvane::okButton);
  type.Field("buyNow", &WindowUnitUpgradingSkelvane::buyNow);
  type.Field("adsShow", &WindowUnitUpgradingSkelvane::adsShow);
  type.Field("buyNowAmount", &WindowUnitUpgradingSkelvane::buyNowAmount);
  type.Field("adsSpeedUpAmount", &WindowUnitUpgradingSkelvane::adsSpeedUpAmount);
  type.Field("adsSpeedUpLabel", &WindowUnitUpgradingSkelvane::adsSpeedUpLabel);
  type.Field("labelBuyNowKey", &WindowUnitUpgradingSkelvane::labelBuyNowKey);
  type.Field("labelAdsSpeedUpKey", &WindowUnitUpgradingSkelvane::labelAdsSpeedUpKey);
  type.Field("adsPrice", &WindowUnitUpgradingSkelvane::adsPrice);
  type.Field("noResourceCaptionKey", &WindowUnitUpgradingSkelvane::noResourceCaptionKey);
  type.Field("noResourceMessageKey", &WindowUnitUpgradingSkelvane::noResourceMessageKey);
  type.Field("pageOnWarningReturn", &WindowUnitUpgradingSkelvane::pageOnWarningReturn);
  type.Field("viewOkBtn", &WindowUnitUpgradingSkelvane::viewOkBtn);
  type.Field("viewBuyNowBtn", &WindowUnitUpgradingSkelvane::viewBuyNowBtn);
  type.Field("viewADSBtn", &WindowUnitUpgradingSkelvane::viewADSBtn);
  type.Field("viewAbility", &WindowUnitUpgradingSkelvane::viewAbility);
  type.Field("viewLevel", &WindowUnitUpgradingSkelvane::viewLevel);
}
ENGINE_TYPE(WindowUnitUpgradingSkelvane)

}  // namespace Morvik
