#include "projects/traffic/screens/launch/run/WindowResultZinthar.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfileCommon.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "media/sound/SoundGetter.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/launch/run/GameResultVelkarro.h"
#include "projects/traffic/launch/run/IStatisticData.h"
#include "projects/traffic/launch/run/ScoreText.h"
#include "projects/traffic/launch/vehicle/ICarStatistics.h"
#include "projects/traffic/screens/launch/run/PanelAttemps.h"
#include "ui/displays/CounterAnimator.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UTExtensions.h"
#include "world/rules/GamePhase.h"

namespace Morvik::UI::ZINTHAR {

namespace {

std::string Whole(float value) { return std::to_string(static_cast<int64_t>(engine::Maths::Round(value))); }

void Send(Message message, const Params& parameters = {}) {
  ExtensionsBase::Reaction(StaticType::UI, message, parameters);
}

}  // namespace

void WindowResultZinthar::WhenStarted() {
  UTWindow::WhenStarted();
  UTExtensions::SafeSetPress(buttonApplyReward, this, &WindowResultZinthar::OnApplyTarget);
  UTExtensions::SafeSetPress(buttonExtraReward, this, &WindowResultZinthar::OnExtra);
  UTExtensions::SafeSetPress(buttonRestart, this, &WindowResultZinthar::OnRestartClick);
  UTExtensions::SafeSetPress(buttonSettings, this, &WindowResultZinthar::OnSettings);
}

void WindowResultZinthar::WhenDestroyed() {
  UTWindow::WhenDestroyed();
  if (dataLevels_) dataLevels_->OnChangedCollection.RemoveAll(this);
}

DataChallengesVelkarro* WindowResultZinthar::DataLevels() {
  if (!dataLevels_) {
    dataLevels_ = GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
    if (dataLevels_) dataLevels_->OnChangedCollection.Add(this, &WindowResultZinthar::UpdateScore);
  }
  return dataLevels_;
}

void WindowResultZinthar::Reaction(Message message, const Params& parameters) {
  UTWindow::Reaction(message, parameters);
  if (message == Message::StatisticUpdate) {
    statistics_ = parameters.Get<IStatisticData>();
    carStatistics_ = parameters.Get<ICarStatistics>();
  }
  if (message != Message::GamePhase) return;
  const GamePhase last = std::exchange(phase_, parameters.Get<GamePhase>());
  if (phase_ == GamePhase::Fly) isFromRamp_ = last == GamePhase::Aiming;
}

void WindowResultZinthar::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  auto* level = parameters.Get<DataChallengeVelkarro>();
  auto* result = parameters.Get<GameResultVelkarro>();
  // The settings lead back here with neither: the player goes on where he was.
  if (!level && !result && curLevel_) return UpdateData();
  curLevel_ = level;
  rewarded_ = false;
  result_ = result;
  // The next attempt begins with none while this page is open.
  if (statistics_) score_ = statistics_->ResultCurrent();
  if (!result_ && curLevel_)
    result_ = New<GameResultVelkarro>(BattleResult::Defeat, int64_t{0}, curLevel_->ReferenceId());
  // Each challenge begins with its first advice.
  if (result_ && result_->Result() == BattleResult::Victory) {
    advicesGiven_.clear();
    // A little less was enough, but must not look like a mistake.
    if (statistics_) score_ = std::max(score_, statistics_->Result()->max);
  } else {
    advice_ = NextAdvice();
  }
  ExtensionMethods::SafeSetGOstate(buttonApplyReward, true);
  UpdateData();
}

void WindowResultZinthar::UpdateData() {
  if (statistics_) {
    ExtensionMethods::SafeSetText(textPoints, ScoreText(score_, statistics_->Metric()));
    ExtensionMethods::SafeSetFill(imageCompleteFill, statistics_->Result()->Percent());
    ExtensionMethods::SafeSetText(textScoreCaption,
                                  ScoreCaption(statistics_->Caption(), result_ ? result_->Multiplier : 1));
    if (attempts) attempts->UpdateAttempts(&statistics_->AttemptsStates());
    ExtensionMethods::SafeSetGOstate(rectAttemptsInfo, statistics_->Attempts()->max > 1);
  }
  UpdateScore();
  if (curLevel_) {
    ExtensionMethods::SafeSetText(textTaskNumber, ExtensionMethods::Translate(stringTaskKey) + " " +
                                                      std::to_string(curLevel_->Order() + 1));
    ExtensionMethods::SafeSetText(textTaskCaption,
                                  ExtensionMethods::Translate(curLevel_->Reference()->GetString({"name"})));
    const std::string task = curLevel_->GetSubTaskLine(stringAdditionalTaskKey);
    ExtensionMethods::SafeSetText(textSubTaskDescription, task);
    ExtensionMethods::SafeSetGOstate(rectSubtask, !task.empty());
  }
  if (result_) UpdateRewards();
  UpdateExtraRewardButton();
}

void WindowResultZinthar::UpdateScore() {
  ExtensionMethods::SafeSetText(textTaskTarget,
                                statistics_ && curLevel_ ? curLevel_->GetTaskDescription() : "-/-");
  ExtensionMethods::SafeSetFill(sliderTargetProgress, statistics_ ? statistics_->Result()->Percent() : 0);
  ExtensionMethods::SafeSetText(textCurrentResult, statistics_ ? Whole(score_) : "-");
}

void WindowResultZinthar::ShowState(engine::Image* icon, engine::Image* background, bool isReached) {
  ExtensionMethods::SafeSetSprite(icon, isReached ? spriteSuccess : spriteFail);
  ExtensionMethods::SafeSetColor(background ? background : icon, isReached ? colorSuccess : colorFail);
}

void WindowResultZinthar::KeepHelpful(std::vector<std::string>& advices) const {
  const auto has = [&](const std::string& key) { return std::ranges::find(advices, key) != advices.end(); };
  // Where a flat launch helps, he slides on from where he comes down.
  if (!carStatistics_ || !statistics_->IsMeasured() || has(stringFlatKey)) return;
  const float needed = statistics_->Result()->max / (result_ ? result_->Multiplier : 1);
  const bool wasFastEnough = carStatistics_->Reach(carStatistics_->Nitro()->current) >= needed;
  const bool canMultiply = has(stringRingKey) || std::ranges::any_of(doublingKeys, has);
  if (!wasFastEnough) {
    std::erase(advices, stringWallKey);
    std::erase(advices, stringShortKey);
  }
  if (wasFastEnough || (canMultiply && carStatistics_->Reach(allNitro) < needed)) {
    std::erase(advices, stringNitroKey);
    std::erase(advices, stringCarKey);
  }
}

std::string WindowResultZinthar::NextAdvice() {
  if (phase_ == GamePhase::Aiming) return stringNotThrownKey;
  if (phase_ != GamePhase::Fly || !statistics_) return stringNotOnRampKey;
  if (carStatistics_ && carStatistics_->HasFailed()) return stringTooLateKey;
  if (!isFromRamp_) return stringTooEarlyKey;
  // The gauges still show the launch.
  if (carStatistics_ && carStatistics_->Speed()->current < leastLaunchSpeed) return stringTooSlowKey;
  const bool isMultiplied = result_ && result_->Multiplier > 1;
  const std::string ring = isMultiplied ? "" : statistics_->MissedRing();
  std::vector<std::string> advices = statistics_->Advices();
  if (carStatistics_ && carStatistics_->AimAngle()->current > steepestLaunch) {
    if (!ring.empty()) return stringMissedRingKey + ring;
    if (std::ranges::find(advices, stringWallKey) == advices.end()) return stringTooSteepKey;
  }
  if (engine::Maths::Round(score_) <= 0 && !statistics_->MissAdvice().empty())
    return statistics_->MissAdvice();
  if (carStatistics_ && carStatistics_->Speed()->current < fullLaunchSpeed) return stringTooSlowKey;
  const bool hadAllNitro = !carStatistics_ || carStatistics_->Nitro()->current >= allNitro;
  std::erase(advices, hadAllNitro ? stringNitroKey : stringCarKey);
  if (isMultiplied) std::erase(advices, stringRingKey);
  if (result_ && result_->IsDoubled) {
    for (const std::string& key : doublingKeys) std::erase(advices, key);
  }
  KeepHelpful(advices);
  if (carStatistics_ && carStatistics_->AimAngle()->current < flattestLaunch)
    std::erase(advices, stringFlatKey);
  if (!ring.empty()) std::ranges::replace(advices, stringRingKey, stringMissedRingKey + ring);
  if (advices.empty()) return statistics_->Aim();
  const auto isNew = [this](const std::string& key) {
    return std::ranges::find(advicesGiven_, key) == advicesGiven_.end();
  };
  auto next = std::ranges::find_if(advices, isNew);
  if (next == advices.end()) {
    advicesGiven_.clear();
    next = advices.begin();
  }
  return advicesGiven_.emplace_back(*next);
}

void WindowResultZinthar::UpdateVerdict(bool hasWon) {
  ExtensionMethods::SafeSetText(textVerdict,
                                ExtensionMethods::Translate(hasWon ? stringWonKey : stringLostKey));
  ExtensionMethods::SafeSetGOstate(textAdvice, !hasWon);
  if (hasWon) return;
  const std::string aim = statistics_ ? ExtensionMethods::Translate(statistics_->Aim()) : "";
  ExtensionMethods::SafeSetText(textAdvice, engine::Text::Format(ExtensionMethods::Translate(advice_), aim));
}

void WindowResultZinthar::UpdateRewards() {
  const bool hasWon = result_->Result() == BattleResult::Victory;
  UpdateVerdict(hasWon);
  ShowState(imageResultIcon, imageResultIcomBG, hasWon);
  ShowState(imageSubResultIcon, imageSubResultIcomBG, result_->SubTaskComplete);
  points_ = result_->Rewards().empty() ? 0 : static_cast<float>(result_->Rewards().front()->Amount());
  if (rewardAnimator) rewardAnimator->StartCounter(rewarded_ ? PointsWithExtra() : points_, 0, 1);
  ExtensionMethods::SafeSetGOstate(buttonRestart, !hasWon);
  ExtensionMethods::SafeSetGOstate(buttonApplyReward, hasWon);
  Morvik::DataTutorial* tutorial = DataTutorial();
  const bool hasExtra = hasWon || (tutorial && !tutorial->IsCompleted());
  ExtensionMethods::SafeSetGOstate(buttonExtraReward, hasExtra);
  if (hasExtra) Send(Message::HasExtraReward);
}

void WindowResultZinthar::UpdateExtraRewardButton() {
  if (!buttonExtraReward) return;
  const std::string caption =
      ExtensionMethods::Translate(rewarded_ ? stringRewardedKey : stringExtraRewardKey);
  ExtensionMethods::SafeSetText(textExtraButton,
                                engine::Text::Format(caption, result_ ? 1 + result_->ADSCoeff : 2));
  UTExtensions::SafeSetInteractable(buttonExtraReward, !rewarded_);
  for (ImageColorSwitcher* switcher : adsButtonStateSwitchers) {
    if (switcher) switcher->SetState(rewarded_ ? stateADSBtnDisabled : stateADSBtnEnabled);
  }
}

void WindowResultZinthar::OnExtra() {
  Morvik::DataTutorial* tutorial = DataTutorial();
  if (tutorial && !tutorial->IsCompleted()) {
    OnAfterPay(true);
  } else if (priceExtraReward) {
    priceExtraReward->Pay(Payer(), {this, &WindowResultZinthar::OnAfterPay}, 1);
  }
}

float WindowResultZinthar::PointsWithExtra() const {
  return points_ * static_cast<float>(1 + result_->ADSCoeff);
}

void WindowResultZinthar::OnAfterPay(bool payResult) {
  if (payResult && !rewarded_ && result_) {
    result_->GetReward(Payer(), {}, 1, true);
    if (rewardAnimator)
      rewardAnimator->StartCounter(PointsWithExtra(), points_, 1, {this, &WindowResultZinthar::OnCounterEnd});
    ExtensionMethods::SafePlay(soundOnExtraReward);
    rewarded_ = true;
    UpdateExtraRewardButton();
  } else if (!payResult) {
    Send(Message::ShowWarning);
  }
  Send(Message::ExtraRewardGot);
}

void WindowResultZinthar::OnCounterEnd() { Send(Message::CounterComplete); }

void WindowResultZinthar::OnApplyTarget() {
  if (!OnScreen() || !result_) return;
  DataLevels()->IsRestarted = DataLevels()->PrematureRestarted = false;
  if (!statistics_ || statistics_->Attempts()->Percent() >= 1) return ApplyReward(rewarded_);
  Send(Message::ToHangar);
  Send(Message::RequestPage, {Page::BattleStartCounter});
}

void WindowResultZinthar::ApplyReward(bool extraReward) {
  std::exchange(result_, nullptr)->GetReward(Payer(), {}, 1, extraReward);
  Send(Message::ToHangar, {extraReward});
  Send(Message::RequestPage, {Page::Base});
}

void WindowResultZinthar::Repeat(const Params& next) {
  DataLevels()->IsRestarted = true;
  DataLevels()->PrematureRestarted = false;
  std::exchange(result_, nullptr)->GetReward(Payer(), {}, 1, rewarded_);
  Send(Message::ToHangar, next);
}

void WindowResultZinthar::OnRestartClick() {
  if (OnScreen() && result_) Repeat({Page::BattleStartCounter});  // when the car is back at the start
}

void WindowResultZinthar::Close(float, const Params&) {
  if (!OnScreen() || !result_) return;
  if (result_->Result() == BattleResult::Victory) return OnApplyTarget();
  Repeat({});
  Send(Message::RequestPage, {Page::Base});
}

void WindowResultZinthar::OnSettings() {
  // Once the result is taken, they could only lead back to an empty page.
  if (OnScreen() && result_) Send(Message::RequestPage, {Page::Settings, Page::Result});
}

void WindowResultZinthar::Describe(engine::Type& type) {
  type.Field("textTaskNumber", &WindowResultZinthar::textTaskNumber);
  type.Field("stringTaskKey", &WindowResultZinthar::stringTaskKey);
  type.Field("textTaskCaption", &WindowResultZinthar::textTaskCaption);
  type.Field("textVerdict", &WindowResultZinthar::textVerdict);
  type.Field("stringWonKey", &WindowResultZinthar::stringWonKey);
  type.Field("stringLostKey", &WindowResultZinthar::stringLostKey);
  type.Field("textAdvice", &WindowResultZinthar::textAdvice);
  type.Field("stringNotOnRampKey", &WindowResultZinthar::stringNotOnRampKey);
  type.Field("stringNotThrownKey", &WindowResultZinthar::stringNotThrownKey);
  type.Field("stringTooEarlyKey", &WindowResultZinthar::stringTooEarlyKey);
  type.Field("stringTooLateKey", &WindowResultZinthar::stringTooLateKey);
  type.Field("stringTooSlowKey", &WindowResultZinthar::stringTooSlowKey);
  type.Field("stringNitroKey", &WindowResultZinthar::stringNitroKey);
  type.Field("stringCarKey", &WindowResultZinthar::stringCarKey);
  type.Field("allNitro", &WindowResultZinthar::allNitro);
  type.Field("leastLaunchSpeed", &WindowResultZinthar::leastLaunchSpeed);
  type.Field("fullLaunchSpeed", &WindowResultZinthar::fullLaunchSpeed);
  type.Field("stringTooSteepKey", &WindowResultZinthar::stringTooSteepKey);
  type.Field("stringWallKey", &WindowResultZinthar::stringWallKey);
  type.Field("stringShortKey", &WindowResultZinthar::stringShortKey);
  type.Field("steepestLaunch", &WindowResultZinthar::steepestLaunch);
  type.Field("stringFlatKey", &WindowResultZinthar::stringFlatKey);
  type.Field("flattestLaunch", &WindowResultZinthar::flattestLaunch);
  type.Field("stringRingKey", &WindowResultZinthar::stringRingKey);
  type.Field("stringMissedRingKey", &WindowResultZinthar::stringMissedRingKey);
  type.Field("doublingKeys", &WindowResultZinthar::doublingKeys);
  type.Field("textPoints", &WindowResultZinthar::textPoints);
  type.Field("textScoreCaption", &WindowResultZinthar::textScoreCaption);
  type.Field("imageCompleteFill", &WindowResultZinthar::imageCompleteFill);
  type.Field("buttonApplyReward", &WindowResultZinthar::buttonApplyReward);
  type.Field("buttonExtraReward", &WindowResultZinthar::buttonExtraReward);
  type.Field("textExtraButton", &WindowResultZinthar::textExtraButton);
  type.Field("stringExtraRewardKey", &WindowResultZinthar::stringExtraRewardKey);
  type.Field("stringRewardedKey", &WindowResultZinthar::stringRewardedKey);
  type.Field("adsButtonStateSwitchers", &WindowResultZinthar::adsButtonStateSwitchers);
  type.Field("stateADSBtnEnabled", &WindowResultZinthar::stateADSBtnEnabled);
  type.Field("stateADSBtnDisabled", &WindowResultZinthar::stateADSBtnDisabled);
  type.Field("priceExtraReward", &WindowResultZinthar::priceExtraReward);
  type.Field("soundOnExtraReward", &WindowResultZinthar::soundOnExtraReward);
  type.Field("rectAttemptsInfo", &WindowResultZinthar::rectAttemptsInfo);
  type.Field("attempts", &WindowResultZinthar::attempts);
  type.Field("buttonRestart", &WindowResultZinthar::buttonRestart);
  type.Field("buttonSettings", &WindowResultZinthar::buttonSettings);
  type.Field("textCurrentResult", &WindowResultZinthar::textCurrentResult);
  type.Field("textTaskTarget", &WindowResultZinthar::textTaskTarget);
  type.Field("sliderTargetProgress", &WindowResultZinthar::sliderTargetProgress);
  type.Field("textSubTaskDescription", &WindowResultZinthar::textSubTaskDescription);
  type.Field("stringAdditionalTaskKey", &WindowResultZinthar::stringAdditionalTaskKey);
  type.Field("rectSubtask", &WindowResultZinthar::rectSubtask);
  type.Field("rewardAnimator", &WindowResultZinthar::rewardAnimator);
  type.Field("imageResultIcon", &WindowResultZinthar::imageResultIcon);
  type.Field("imageSubResultIcon", &WindowResultZinthar::imageSubResultIcon);
  type.Field("spriteSuccess", &WindowResultZinthar::spriteSuccess);
  type.Field("spriteFail", &WindowResultZinthar::spriteFail);
  type.Field("imageResultIcomBG", &WindowResultZinthar::imageResultIcomBG);
  type.Field("imageSubResultIcomBG", &WindowResultZinthar::imageSubResultIcomBG);
  type.Field("colorSuccess", &WindowResultZinthar::colorSuccess);
  type.Field("colorFail", &WindowResultZinthar::colorFail);
}
ENGINE_TYPE(WindowResultZinthar)

}  // namespace Morvik::UI::ZINTHAR
