/*
 * Shows how a launch ended and hands out its reward. AfterShow takes the level and the result from
 * the page's parameters and copies the score from the statistics that came by message; UpdateData
 * then fills the page. The buttons lead on from there: an advert raises the reward, and applying,
 * restarting or closing either takes the result or moves on to the next attempt. result_ is the
 * shared guard: taking the reward empties it, and the button handlers do nothing without it.
 */
#include "projects/traffic/screens/launch/run/WindowResultZinthar.h"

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
#include "projects/traffic/screens/launch/run/PanelAttemps.h"
#include "ui/displays/CounterAnimator.h"
#include "ui/displays/ImageColorSwitcher.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::ZINTHAR {

namespace {

// Rounds to the nearest whole number before the cast, which alone would cut 12.6 down to 12.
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
  // Reads the member and not DataLevels(), which could look the collection up and subscribe to it
  // again during destruction.
  if (dataLevels_) dataLevels_->OnChangedCollection.RemoveAll(this);
}

// Finds the collection at the first call and keeps it. The subscription is made together with the
// lookup, so that later calls don't add UpdateScore a second time.
DataChallengesVelkarro* WindowResultZinthar::DataLevels() {
  if (!dataLevels_) {
    dataLevels_ = GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
    if (dataLevels_) dataLevels_->OnChangedCollection.Add(this, &WindowResultZinthar::UpdateScore);
  }
  return dataLevels_;
}

void WindowResultZinthar::Reaction(Message message, const Params& parameters) {
  UTWindow::Reaction(message, parameters);
  // Only stored here. The page is drawn from it in AfterShow or at a later update.
  if (message == Message::StatisticUpdate) statistics_ = parameters.Get<IStatisticData>();
}

void WindowResultZinthar::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  // Both may be missing. What is decided here is whether this is a new result or a return to the
  // one already shown, which must keep result_, score_ and rewarded_.
  auto* level = parameters.Get<DataChallengeVelkarro>();
  auto* result = parameters.Get<GameResultVelkarro>();
  // The settings lead back here with neither: the player goes on where he was.
  if (!level && !result && curLevel_) return UpdateData();
  curLevel_ = level;
  // Belongs to a single result, so it is cleared here and not on the way back from the settings.
  rewarded_ = false;
  result_ = result;
  // The next attempt begins with none while this page is open.
  if (statistics_) score_ = statistics_->ResultCurrent();
  // A level without a result counts as a defeat worth 0. With a result in place the restart button
  // appears and works, as the handlers need one.
  if (!result_ && curLevel_)
    result_ = New<GameResultVelkarro>(BattleResult::Defeat, int64_t{0}, curLevel_->ReferenceId());
  // Stays this way only when there is no result; otherwise UpdateRewards shows the button after a
  // victory alone.
  ExtensionMethods::SafeSetGOstate(buttonApplyReward, true);
  UpdateData();
}

void WindowResultZinthar::UpdateData() {
  if (statistics_) {
    ExtensionMethods::SafeSetText(textPoints, ScoreText(score_, statistics_->Metric()));
    ExtensionMethods::SafeSetFill(imageCompleteFill, statistics_->Result()->Percent());
    // Without a result the caption is made with a multiplier of 1.
    ExtensionMethods::SafeSetText(textScoreCaption,
                                  ScoreCaption(statistics_->Caption(), result_ ? result_->Multiplier : 1));
    if (attempts) attempts->UpdateAttempts(&statistics_->AttemptsStates());
    // A single attempt needs no list: a maximum of 1 hides it, and 3 shows it.
    ExtensionMethods::SafeSetGOstate(rectAttemptsInfo, statistics_->Attempts()->max > 1);
  }
  UpdateScore();
  if (curLevel_) {
    // Order() is taken to count from 0, so the level with order 0 is shown as number 1.
    ExtensionMethods::SafeSetText(textTaskNumber, ExtensionMethods::Translate(stringTaskKey) + " " +
                                                      std::to_string(curLevel_->Order() + 1));
    ExtensionMethods::SafeSetText(textTaskCaption,
                                  ExtensionMethods::Translate(curLevel_->Reference()->GetString({"name"})));
    // An empty line means that the level has no additional task, and the whole row is hidden.
    const std::string task = curLevel_->GetSubTaskLine(stringAdditionalTaskKey);
    ExtensionMethods::SafeSetText(textSubTaskDescription, task);
    ExtensionMethods::SafeSetGOstate(rectSubtask, !task.empty());
  }
  // Decides whether the extra button is shown; the call after it sets the caption and whether it
  // can be pressed, and runs without a result too.
  if (result_) UpdateRewards();
  UpdateExtraRewardButton();
}

void WindowResultZinthar::UpdateScore() {
  // Also called when the collection of levels changes, possibly before there are statistics or a
  // level, hence the placeholders.
  ExtensionMethods::SafeSetText(textTaskTarget,
                                statistics_ && curLevel_ ? curLevel_->GetTaskDescription() : "-/-");
  ExtensionMethods::SafeSetFill(sliderTargetProgress, statistics_ ? statistics_->Result()->Percent() : 0);
  ExtensionMethods::SafeSetText(textCurrentResult, statistics_ ? Whole(score_) : "-");
}

void WindowResultZinthar::ShowState(engine::Image* icon, engine::Image* background, bool isReached) {
  ExtensionMethods::SafeSetSprite(icon, isReached ? spriteSuccess : spriteFail);
  // The colour goes to the background if there is one, and the icon then keeps its own; without a
  // background the icon is tinted.
  ExtensionMethods::SafeSetColor(background ? background : icon, isReached ? colorSuccess : colorFail);
}

void WindowResultZinthar::UpdateRewards() {
  const bool hasWon = result_->Result() == BattleResult::Victory;
  ShowState(imageResultIcon, imageResultIcomBG, hasWon);
  ShowState(imageSubResultIcon, imageSubResultIcomBG, result_->SubTaskComplete);
  // The counter shows the first reward only, and 0 if there are none.
  points_ = result_->Rewards().empty() ? 0 : static_cast<float>(result_->Rewards().front()->Amount());
  // After a return from the settings the counter has to show the raised sum if the advert was
  // already watched.
  if (rewardAnimator) rewardAnimator->StartCounter(rewarded_ ? PointsWithExtra() : points_, 0, 1);
  // The restart and apply buttons exclude each other: a defeat offers the first, a victory the
  // second.
  ExtensionMethods::SafeSetGOstate(buttonRestart, !hasWon);
  ExtensionMethods::SafeSetGOstate(buttonApplyReward, hasWon);
  Morvik::DataTutorial* tutorial = DataTutorial();
  // An unfinished tutorial offers the extra reward after a defeat as well.
  const bool hasExtra = hasWon || (tutorial && !tutorial->IsCompleted());
  ExtensionMethods::SafeSetGOstate(buttonExtraReward, hasExtra);
  if (hasExtra) Send(Message::HasExtraReward);
}

void WindowResultZinthar::UpdateExtraRewardButton() {
  if (!buttonExtraReward) return;
  const std::string caption =
      ExtensionMethods::Translate(rewarded_ ? stringRewardedKey : stringExtraRewardKey);
  // The caption gets the factor by which the points grow: with an ADSCoeff of 1 it is 2, which is
  // also the number used without a result.
  ExtensionMethods::SafeSetText(textExtraButton,
                                engine::Text::Format(caption, result_ ? 1 + result_->ADSCoeff : 2));
  UTExtensions::SafeSetInteractable(buttonExtraReward, !rewarded_);
  for (ImageColorSwitcher* switcher : adsButtonStateSwitchers) {
    if (switcher) switcher->SetState(rewarded_ ? stateADSBtnDisabled : stateADSBtnEnabled);
  }
}

// During an unfinished tutorial the extra reward costs nothing, and the payment is reported as
// made. Otherwise OnAfterPay is called with the outcome of the payment, and without a price
// nothing happens.
void WindowResultZinthar::OnExtra() {
  Morvik::DataTutorial* tutorial = DataTutorial();
  if (tutorial && !tutorial->IsCompleted()) {
    OnAfterPay(true);
  } else if (priceExtraReward) {
    priceExtraReward->Pay(Payer(), {this, &WindowResultZinthar::OnAfterPay}, 1);
  }
}

// With 100 points and an ADSCoeff of 1 this is 200. It reads result_ unchecked, so the callers
// make sure that there is one.
float WindowResultZinthar::PointsWithExtra() const {
  return points_ * static_cast<float>(1 + result_->ADSCoeff);
}

void WindowResultZinthar::OnAfterPay(bool payResult) {
  // The extra is given once per result. The answer to a payment may come after result_ was taken,
  // and then there is nothing left to raise.
  if (payResult && !rewarded_ && result_) {
    result_->GetReward(Payer(), {}, 1, true);
    if (rewardAnimator)
      rewardAnimator->StartCounter(PointsWithExtra(), points_, 1, {this, &WindowResultZinthar::OnCounterEnd});
    ExtensionMethods::SafePlay(soundOnExtraReward);
    // Must be set before the button is updated, which reads it for the caption, the lock and the
    // switchers. ApplyReward and Repeat later pass it to GetReward.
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
  // The result is taken only when the series is used up or there are no statistics. While
  // Percent() is below 1, say 0.5, the reward isn't taken and the next attempt is opened instead.
  if (!statistics_ || statistics_->Attempts()->Percent() >= 1) return ApplyReward(rewarded_);
  Send(Message::ToHangar);
  Send(Message::RequestPage, {Page::BattleStartCounter});
}

void WindowResultZinthar::ApplyReward(bool extraReward) {
  // result_ is emptied before GetReward runs, so a second press, or one that comes during the
  // call, stops at the check in the handlers. It must not be null on entry.
  std::exchange(result_, nullptr)->GetReward(Payer(), {}, 1, extraReward);
  Send(Message::ToHangar, {extraReward});
  Send(Message::RequestPage, {Page::Base});
}

// The result is taken here too, though it is a defeat. The page in next travels with ToHangar; an
// empty next leaves it to the caller to ask for a page, as Close does.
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
  // Closing after a victory does the same as the apply button, so the reward isn't lost and a
  // series goes on.
  if (result_->Result() == BattleResult::Victory) return OnApplyTarget();
  // After a defeat the level is prepared for a restart, but the player is taken to the base and
  // not to the start.
  Repeat({});
  Send(Message::RequestPage, {Page::Base});
}

// Page::Result goes along as the page to come back to, where AfterShow finds neither a level nor a
// result and keeps what was shown.
void WindowResultZinthar::OnSettings() {
  // Once the result is taken, they could only lead back to an empty page.
  if (OnScreen() && result_) Send(Message::RequestPage, {Page::Settings, Page::Result});
}

// Registers the public fields; what the page learns while it runs, such as result_ and score_, is
// left out.
void WindowResultZinthar::Describe(engine::Type& type) {
  type.Field("textTaskNumber", &WindowResultZinthar::textTaskNumber);
  type.Field("stringTaskKey", &WindowResultZinthar::stringTaskKey);
  type.Field("textTaskCaption", &WindowResultZinthar::textTaskCaption);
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
