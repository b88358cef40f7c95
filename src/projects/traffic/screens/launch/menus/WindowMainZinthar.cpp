/*
 * Shows the current challenge with its progress and leads on to the launch, the garage and the
 * upgrades. The challenge comes from DataLevels, while score and attempts come from the statistics
 * object that arrives with StatisticUpdate. UpdateData redraws everything on showing, on a changed
 * collection and on new statistics; between those, the subscriptions refresh only the score or the
 * attempts. Buttons change nothing themselves but send messages to the UI.
 */
#include "projects/traffic/screens/launch/menus/WindowMainZinthar.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/values/Clamper.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/launch/run/IStatisticData.h"
#include "projects/traffic/launch/run/ScoreText.h"
#include "projects/traffic/screens/launch/run/PanelAttemps.h"
#include "ui/views/UTExtensions.h"

namespace Morvik::UI::ZINTHAR {

namespace {

// The second page is the one to come back to.
void Ask(Page page, Page back) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {page, back});
}

}  // namespace

void WindowMainZinthar::WhenStarted() {
  UTWindow::WhenStarted();
  UTExtensions::SafeSetPress(buttonStartNext, this, &WindowMainZinthar::OnStart);
  UTExtensions::SafeSetPress(buttonRestart, this, &WindowMainZinthar::OnRestartClick);
  UTExtensions::SafeSetPress(buttonGarage, this, &WindowMainZinthar::OnGarageClick);
  UTExtensions::SafeSetPress(buttonUpgrades, this, &WindowMainZinthar::OnUpgradeClick);
  UpdateData();
  startTimeout_ = engine::Client::Current().clock.RealNow();
}

void WindowMainZinthar::WhenDestroyed() {
  UTWindow::WhenDestroyed();
  // Both sources may outlive this window, so their callbacks have to be taken off here. The next
  // line uses the field and not DataLevels(), which could look the records up and subscribe anew.
  SetSubscriptions(false);
  if (dataLevels_) dataLevels_->OnChangedCollection.RemoveAll(this);
}

// Looks the records up on first use and subscribes at the same moment, so there is one
// subscription however often this is called. A lookup that finds nothing is tried again on the
// next call.
DataChallengesVelkarro* WindowMainZinthar::DataLevels() {
  if (!dataLevels_) {
    dataLevels_ = GetDatas<DataChallengesVelkarro>(ReferenceType::Scenes);
    if (dataLevels_) dataLevels_->OnChangedCollection.Add(this, &WindowMainZinthar::UpdateData);
  }
  return dataLevels_;
}

void WindowMainZinthar::AfterShow(const Params& parameters) {
  UTWindow::AfterShow(parameters);
  UpdateData();
  startTimeout_ = engine::Client::Current().clock.RealNow();
}

void WindowMainZinthar::Reaction(Message message, const Params& parameters) {
  UTWindow::Reaction(message, parameters);
  if (message != Message::StatisticUpdate) return;
  // The old statistics must be let go before the field is replaced, because SetSubscriptions only
  // knows the object in the field. Subscribing comes last, after the page has been drawn from the
  // new one.
  SetSubscriptions(false);
  statistics_ = parameters.Get<IStatisticData>();
  UpdateData();
  SetSubscriptions(true);
}

void WindowMainZinthar::SetSubscriptions(bool state) {
  if (!statistics_) return;
  // Handlers are removed even when they are about to be added, so calling this twice with true
  // does not make an update run twice.
  statistics_->Attempts()->OnChangeCurrent.RemoveAll(this);
  statistics_->Result()->OnChangeCurrent.RemoveAll(this);
  if (!state) return;
  statistics_->Attempts()->OnChangeCurrent.Add(this, &WindowMainZinthar::UpdateAttempts);
  statistics_->Result()->OnChangeCurrent.Add(this, &WindowMainZinthar::UpdateScore);
}

void WindowMainZinthar::UpdateData() {
  // Without statistics the 0 is never shown, as UpdateScore writes dashes instead.
  UpdateScore(statistics_ ? statistics_->Result()->current : 0);
  if (statistics_) {
    // The argument is ignored; the states are read from the statistics.
    UpdateAttempts(0);
    // A single attempt needs no counter: a max of 1 hides the block, a max of 3 shows it.
    ExtensionMethods::SafeSetGOstate(rectAttemptsInfo, statistics_->Attempts()->max > 1);
  }
  // With no records or no current level, the task texts keep what they last showed.
  if (DataChallengeVelkarro* challenge = DataLevels() ? DataLevels()->CurrentLevel() : nullptr) {
    // The order is raised by one for the player, so order 0 reads as task 1.
    ExtensionMethods::SafeSetText(textTaskNumber, ExtensionMethods::Translate(stringTaskKey) + " " +
                                                      std::to_string(challenge->Order() + 1));
    ExtensionMethods::SafeSetText(textTaskCaption,
                                  ExtensionMethods::Translate(challenge->Reference()->GetString({"name"})));
    ExtensionMethods::SafeSetText(textTaskDescription, challenge->GetTaskDescription());
    if (textTaskTip)
      textTaskTip->SetText(ExtensionMethods::Translate(challenge->Reference()->GetString({"tip"})));
    ExtensionMethods::SafeSetText(textSubTaskDescription, challenge->GetSubTaskLine(stringAdditionalTaskKey));
  }
  Morvik::DataTutorial* tutorial = DataTutorial();
  // A missing tutorial counts as a finished one. Until it is completed, the ways to the garage and
  // the upgrades stay hidden.
  const bool isFree = !tutorial || tutorial->IsCompleted();
  ExtensionMethods::SafeSetGOstate(buttonGarage, isFree);
  ExtensionMethods::SafeSetGOstate(buttonUpgrades, isFree);
}

// Takes the new result as its argument since it also serves as the handler of Result()'s changes.
// The target line puts that value before the maximum, both written by ScoreText in the same
// metric.
void WindowMainZinthar::UpdateScore(float value) {
  if (!statistics_) {
    ExtensionMethods::SafeSetText(textTaskTarget, "-/-");
    ExtensionMethods::SafeSetFill(sliderTargetProgress, 0);
    ExtensionMethods::SafeSetText(textCurrentResult, "-");
    return;
  }
  const std::string metric = statistics_->Metric();
  ExtensionMethods::SafeSetText(
      textTaskTarget, ScoreText(value, metric) + "/" + ScoreText(statistics_->Result()->max, metric));
  ExtensionMethods::SafeSetFill(sliderTargetProgress, statistics_->Attempts()->Percent());
  ExtensionMethods::SafeSetText(textCurrentResult, ScoreText(statistics_->ResultCurrent(), metric));
}

void WindowMainZinthar::UpdateAttempts(float) {
  if (statistics_ && attempts) attempts->UpdateAttempts(&statistics_->AttemptsStates());
}

bool WindowMainZinthar::CheckStartTime() const {
  // Real time is used, so the speed of the game clock does not matter. With a startDelay of 1, a
  // press 0.4 seconds after showing is dropped and one after 1.2 seconds counts.
  return engine::Client::Current().clock.RealNow() - startTimeout_ > startDelay;
}

void WindowMainZinthar::OnStart() {
  if (!CheckStartTime()) return;
  // IsRestarted is set when the pause menu gives an attempt up. In that case the battle is entered
  // directly with the GameMode page; otherwise the start counter is requested first.
  if (DataLevels() && DataLevels()->IsRestarted) {
    ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {Page::GameMode});
  } else {
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::BattleStartCounter});
  }
}

void WindowMainZinthar::OnRestartClick() {
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar);
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
}

void WindowMainZinthar::OnGarageClick() { Ask(Page::Shop, Page::Base); }
void WindowMainZinthar::OnUpgradeClick() { Ask(Page::UnitUpgrade, Page::Base); }

// Both arguments are ignored and the base Close is not called, so this hides nothing by itself; it
// only requests the exit page, with the base page to return to.
void WindowMainZinthar::Close(float, const Params&) { Ask(Page::ExitMenu, Page::Base); }

void WindowMainZinthar::Describe(engine::Type& type) {
  type.Field("rectAttemptsInfo", &WindowMainZinthar::rectAttemptsInfo);
  type.Field("attempts", &WindowMainZinthar::attempts);
  type.Field("buttonStartNext", &WindowMainZinthar::buttonStartNext);
  type.Field("buttonRestart", &WindowMainZinthar::buttonRestart);
  type.Field("buttonGarage", &WindowMainZinthar::buttonGarage);
  type.Field("buttonUpgrades", &WindowMainZinthar::buttonUpgrades);
  type.Field("startDelay", &WindowMainZinthar::startDelay);
  type.Field("textTaskNumber", &WindowMainZinthar::textTaskNumber);
  type.Field("stringTaskKey", &WindowMainZinthar::stringTaskKey);
  type.Field("textTaskCaption", &WindowMainZinthar::textTaskCaption);
  type.Field("textTaskDescription", &WindowMainZinthar::textTaskDescription);
  type.Field("textTaskTip", &WindowMainZinthar::textTaskTip);
  type.Field("textSubTaskDescription", &WindowMainZinthar::textSubTaskDescription);
  type.Field("stringAdditionalTaskKey", &WindowMainZinthar::stringAdditionalTaskKey);
  type.Field("textTaskTarget", &WindowMainZinthar::textTaskTarget);
  type.Field("textCurrentResult", &WindowMainZinthar::textCurrentResult);
  type.Field("sliderTargetProgress", &WindowMainZinthar::sliderTargetProgress);
}
ENGINE_TYPE(WindowMainZinthar)

}  // namespace Morvik::UI::ZINTHAR
