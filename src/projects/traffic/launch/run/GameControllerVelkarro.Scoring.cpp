/*
 * Turns hits and distances into the score of an attempt. The current result in statisticData_ is
 * what is shown, while baseScores_ holds what is banked and finalBonusMultiplier_ waits until
 * OnResultPage multiplies the two. The label starts with the first SetContext, which also makes
 * later distances count only when they are no worse than before. The skittle bonus and the extra
 * task are kept here too.
 */
#include <algorithm>
#include <cmath>

#include "core/debug/DebugTools.h"
#include "core/messages/Message.h"
#include "data/statistics/IStatistics.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/data/launch/DataChallengeVelkarro.h"
#include "projects/traffic/launch/props/CollisionController.h"
#include "projects/traffic/launch/run/ContextMessageVelkarro.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/run/GameResultVelkarro.h"
#include "projects/traffic/launch/run/ScoreText.h"
#include "projects/traffic/launch/stages/AdditionalTasksController.h"
#include "projects/traffic/launch/stages/StageLogic.h"
#include "ui/pages/IUI.h"

namespace Morvik {

using engine::Vector3;

// The origin for heights and for distances without a line. From here on FailCollision no longer
// ends the run.
void GameControllerVelkarro::SetShoot(const Vector3& point) {
  shootPoint_ = point;
  shooted_ = true;
}

void GameControllerVelkarro::ShowDistance(const Vector3& position) {
  if (gameIsStarted_) GetBonus(nullptr, bonusType_, false, position);
}

// With an end line, counts how far the point lies beyond it along its forward axis, and 0 before
// it. Without one, it is the flat distance from the launch: an offset of (3, 5, 4) gives 5, as the
// height is left out.
float GameControllerVelkarro::Length(const Vector3& position) const {
  const engine::Transform* line = currentStage_ ? currentStage_->DistanceEnd() : nullptr;
  if (line) return std::max(0.0f, line->Forward().Dot(position - line->Position()));
  return (position - shootPoint_).Scaled({1, 0, 1}).Length();
}

// Only ever raises the bank, so a current result that drops later takes nothing away.
void GameControllerVelkarro::Bank() { baseScores_ = std::max(baseScores_, statisticData_->ResultCurrent()); }

// Scores by place. Without a controller it follows the driver: before the first touch the current
// result goes up and down with him, afterwards it keeps the best. After a touch at 12, reaching 15
// moves the label and banks 15, and sliding back to 14 changes neither.
void GameControllerVelkarro::GetBonus(CollisionController* controller, Morvik::BonusType type,
                                      bool calculateResult, const Vector3& position) {
  if (type == Morvik::BonusType::None) return;
  meaning_ = type == Morvik::BonusType::GetHeightIfMax ? std::max(0.0f, position.y - shootPoint_.y)
                                                       : Length(position);
  if (controller) {
    bonusesControllers_.emplace_back(controller);
    if (meaning_ > statisticData_->ResultCurrent()) statisticData_->SetCurrent(meaning_);
    Bank();
  } else if (!wasFirstTouchTarget_) {
    statisticData_->SetCurrent(meaning_);
  } else if (meaning_ < std::max(previousMeaning_, baseScores_)) {  // what is banked stays on show
    // Makes SetContext leave the label where it is until the driver reaches as far again.
    fixContext_ = true;
  } else {
    statisticData_->SetCurrent(meaning_);
    fixContext_ = false;
    if (msg_) msg_->SetPosition(position);
    Bank();
    previousMeaning_ = meaning_;
  }
  if (!calculateResult) return;
  if (gameIsStarted_) Bank();
  statisticData_->SetResultComplete(statisticData_->Result()->Percent() >= 0.99f);
}

// Scores by a fixed value. Multipliers start at 1 and leave the current result alone: hits of 2
// and 3 give 3 with SetMultiplierIfMax, but 1 + 2 + 3 = 6 with IncreaseMultiplier.
void GameControllerVelkarro::GetBonus(CollisionController* controller, Morvik::BonusType type,
                                      bool calculateResult, float value) {
  bonusesControllers_.emplace_back(controller);
  if (type == Morvik::BonusType::SetMultiplierIfMax) {
    finalBonusMultiplier_ = std::max(finalBonusMultiplier_, value);
  } else if (type == Morvik::BonusType::IncreaseMultiplier) {
    finalBonusMultiplier_ += value;
  } else if (type == Morvik::BonusType::AddPoints) {
    statisticData_->IncrementCurrentResult(value);
  }
  if (!calculateResult) return;
  Bank();
  statisticData_->SetResultComplete(statisticData_->Result()->Percent() >= 0.99f);
}

void GameControllerVelkarro::AddBonusObject(engine::SceneObject* object) {
  // Noted each time a skittle stands up, to tell a strike from a spare later.
  specialBonusAttempt_ = statisticData_->Attempts()->current;
  if (std::find(bonusObjects_.begin(), bonusObjects_.end(), object) == bonusObjects_.end())
    bonusObjects_.emplace_back(object);
}

void GameControllerVelkarro::RemoveBonusObject(engine::SceneObject* object, float firstAttemptBonus,
                                               float anyAttemptBonus) {
  std::erase(bonusObjects_, object);
  // The flag is set only once the list is empty, and then keeps the bonus from being paid again
  // until RestoreStage clears it.
  if (!bonusObjects_.empty() || std::exchange(gotExtraBonus_, true)) return;
  // The last one to fall in the attempt in which they were put up makes a strike, with the
  // defaults 20 points instead of 10.
  const bool isStrike = statisticData_->Attempts()->current == specialBonusAttempt_;
  statisticData_->IncrementCurrentResult(isStrike ? firstAttemptBonus : anyAttemptBonus);
  baseScores_ = statisticData_->ResultCurrent();
}

void GameControllerVelkarro::SetContext(const Vector3& point) {
  if (!gameIsStarted_ || !currentData_) return;
  const ReferenceChallengeVelkarro* challenge = currentData_->Reference();
  if (fixContext_ || (wasFirstTouchTarget_ && !challenge->needChangePositionContext)) return;
  if (msg_) {
    msg_->SetPosition(point);
  } else {
    context_ = engine::SceneObject::Create("Context Result");
    context_->transform->SetPosition(point);
    msg_ = New<ContextMessageVelkarro>(context_->transform, "");
    UI()->Reaction(Message::CreateContext, {static_cast<IContextMessage*>(msg_.Get())});
  }
  if (challenge->needChangeMassageContext) {
    statisticData_->OnChangeCurrentResult.Remove(this, &GameControllerVelkarro::SetTextInContext);
    // Removed first, so repeated touches don't subscribe it twice.
    statisticData_->OnChangeCurrentResult.Add(this, &GameControllerVelkarro::SetTextInContext);
  }
  // Shows the score at once, as the subscription waits for the next change.
  SetTextInContext();
  // From now on GetBonus keeps the best distance instead of the latest.
  wasFirstTouchTarget_ = true;
}

void GameControllerVelkarro::SetTextInContext() {
  if (!msg_) return;
  msg_->SetMessage(ScoreText(statisticData_->ResultCurrent(), statisticData_->Metric()));
}

void GameControllerVelkarro::ClearContext() {
  statisticData_->OnChangeCurrentResult.Remove(this, &GameControllerVelkarro::SetTextInContext);
  UI()->Reaction(Message::ClearContexts, {});
  wasFirstTouchTarget_ = false;
  // Emptied before the event, so a listener that calls back finds no label, while this reference
  // keeps it alive. The anchor is destroyed after the listeners have heard.
  const Ref<ContextMessageVelkarro> label = std::exchange(msg_, nullptr);
  if (label) label->OnDestroyObject()();
  if (context_) engine::Scenes::Destroy(context_);
  context_ = nullptr;
}

// Picks are counted, other tasks keep their best value. With a target of 3, the third pick
// completes the task; a jump of 2 after one of 4 leaves 4.
void GameControllerVelkarro::GetAdditionalBonus(AdditionalTasksController* task, const Vector3& position) {
  addBonusesControllers_.emplace_back(task);
  StatisticDataVelkarro& data = *statisticData_;
  if (data.AddTaskType == TasksTypes::pick) {
    data.AddResultCurrent += 1;
  } else {
    const float reached =
        data.AddTaskType == TasksTypes::jumpToHigh ? std::abs(position.y - shootPoint_.y) : Length(position);
    data.AddResultCurrent = std::max(data.AddResultCurrent, reached);
    DebugTools::Log(this, DebugSubject::PROG, "Extra task: {0}, at most {1}", reached, data.AddResultCurrent);
  }
  data.AdditionalTaskIsComplete = data.AddResultCurrent >= data.AdditionalTargetToComplete;
  data.SetSubResultComplete(data.AdditionalTaskIsComplete);
}

void GameControllerVelkarro::ExtraPointsforAdditioanlTask() {
  // Must run before AnotherTry, which clears AdditionalTaskIsComplete.
  if (!statisticData_->AdditionalTaskIsComplete || !currentData_->AdditionalTask) return;
  const std::string& name = currentData_->AdditionalTask->rewardsName;
  Statistics()->IncrementStat(GameResultVelkarro::player, name.empty() ? "game.addTask" : name, 1);
}

}  // namespace Morvik
