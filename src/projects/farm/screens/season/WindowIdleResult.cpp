/*
 * Lets the player take the income that waits on the plots, or double it first by way of an advert.
 * The number follows the farm's income every frame until an advert completes; from then on a tween
 * writes the same text through SetPercent. UpdateUI sets canDouble_ from the daily timer, and that
 * flag decides both how the button looks and what a press on it does.
 */
#include "projects/farm/screens/season/WindowIdleResult.h"

#include "core/helpers/ExtensionMethods.h"
#include "data/profile/IProfileCommon.h"
#include "data/requirements/RequirementTimeResource.h"
#include "economy/prices/ReferencePriceAds.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/farm/board/FarmPages.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "ui/views/UTExtensions.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

void WindowIdleResult::WhenStarted() {
  WindowFarm::WhenStarted();
  FarmPages::Open(btnClose, Page::Base);
  UTExtensions::SafeSetPress(btnAction, this, &WindowIdleResult::Action);
}

void WindowIdleResult::AfterShow(const Params& parameters) {
  WindowFarm::AfterShow(parameters);
  ShowIncome();
  UpdateUI();
}

void WindowIdleResult::EachFrame() {
  WindowFarm::EachFrame();
  // After the doubling this stays off, or each frame would write the plain income over the number
  // that the tween is counting up.
  if (actuateVal_) ShowIncome();
}

void WindowIdleResult::ShowIncome() {
  val->SetText(ExtensionMethods::ToFormatNumberFarm(Farm()->CurrentTotalReadyIncome(), 3));
}

void WindowIdleResult::UpdateUI() {
  canDouble_ = Farm()->Reference()->timeDailyDouble->Left() <= 0;
  const std::string key = std::string("UI/Icons/Elements/button_square_") + (canDouble_ ? "yellow" : "green");
  buttonBgr->SetOverrideSprite(ResourcesLoader()->Load<engine::Sprite>(key));
  buttonText->SetText(ExtensionMethods::Translate(canDouble_ ? "idleResult_double" : "idleResult_collect"));
  ExtensionMethods::SafeSetGOstate(advertSign, canDouble_);
}

void WindowIdleResult::Action() {
  if (!canDouble_) return Close();
  ReferencePriceAds* advert = Farm()->Reference()->dailyDoublePrice;
  // An advert that can't be paid for now ends like one that was broken off: with the AdsError
  // page, the income untouched.
  if (!advert->Check(Payer(), 1)) return OnAdsComplete(false);
  advert->Pay(Payer(), {this, &WindowIdleResult::OnAdsComplete}, 1);
}

void WindowIdleResult::OnAdsComplete(bool complete) {
  if (!complete) return FarmPages::Request({Page::AdsError});
  Farm()->AdsComplete();
  actuateVal_ = false;
  // Read before DailyDoubleIncome is called, as the target of the count is twice this value: 500
  // counts up to 1000 in 2.5 seconds.
  const double income = Farm()->CurrentTotalReadyIncome();
  Farm()->Reference()->timeDailyDouble->Update(Payer());
  // The tween's getter reads Percent(), so this sets where the count begins.
  SetPercent(income);
  const int32_t count = TweenEngine()->To(
      this, [this] { return Percent(); }, [this](double now) { SetPercent(now); }, 2 * income, 2.5f);
  TweenEngine()->SetEase(count, Ease::OutCubic);
  TweenEngine()->OnComplete(count, {this, &WindowIdleResult::UpdateUI});
  Farm()->Slots()->DailyDoubleIncome();
  // Comes after the timer's update above, since the button's state is worked out from that timer.
  UpdateUI();
}

void WindowIdleResult::SetPercent(double value) {
  if (percent_.Set(val, value)) PlaySound(soundScoreUp);
}

void WindowIdleResult::Describe(engine::Type& type) {
  type.Field("btnClose", &WindowIdleResult::btnClose);
  type.Field("btnAction", &WindowIdleResult::btnAction);
  type.Field("buttonBgr", &WindowIdleResult::buttonBgr);
  type.Field("val", &WindowIdleResult::val);
  type.Field("buttonText", &WindowIdleResult::buttonText);
  type.Field("advertSign", &WindowIdleResult::advertSign);
  type.Field("soundScoreUp", &WindowIdleResult::soundScoreUp);
}
ENGINE_TYPE(WindowIdleResult)

}  // namespace Morvik
