#pragma once

#include "core/values/Clamper.h"
#include "projects/traffic/BonusType.h"
#include "projects/traffic/TasksTypes.h"
#include "projects/traffic/launch/run/IStatisticData.h"

namespace Morvik {

class StatisticDataVelkarro : public engine::Object, public virtual IStatisticData {
 public:
  engine::Event<> OnChangeCurrentResult;

  // The extra task, as it is drawn.
  bool AdditionalTaskIsComplete = false;
  BonusType AdditionalBonusType = BonusType::None;
  float AdditionalBonusValue = 0;
  float AdditionalTargetToComplete = 0;
  TasksTypes AddTaskType = TasksTypes::pick;
  float AddResultCurrent = 0;

  std::vector<ObjectState>& AttemptsStates() override { return attemptsStates_; }
  std::string Metric() override { return metric_; }
  void SetMetric(const std::string& key) override { metric_ = key; }
  std::string Caption() override { return caption_; }
  void SetCaption(const std::string& key) override { caption_ = key; }
  bool IsMeasured() override { return isMeasured_; }
  void SetMeasured(bool value) { isMeasured_ = value; }
  const std::vector<std::string>& Advices() override { return advices_; }
  void SetAdvices(const std::vector<std::string>& keys) { advices_ = keys; }
  const std::string& Aim() override { return aim_; }
  void SetAim(const std::string& key) { aim_ = key; }
  const std::string& MissAdvice() override { return missAdvice_; }
  void SetMissAdvice(const std::string& key) { missAdvice_ = key; }
  const std::string& Missed() override { return missed_; }
  void SetMissed(const std::string& key) { missed_ = key; }
  const std::string& MissedRing() override { return missedRing_; }
  void SetMissedRing(const std::string& side) { missedRing_ = side; }
  float ResultCurrent() override { return resultCurrent_; }
  void SetResultCurrent(float value) override;
  float ResultShown() override;
  Clamper* Result() override { return result_; }
  void SetResult(Clamper* value) override;
  bool ResultComplete() override { return resultComplete_; }
  void SetResultComplete(bool value) override;
  engine::Event<float>& OnChangeResultComplete() override { return onChangeResultComplete_; }
  bool SubResultComplete() override { return subResultComplete_; }
  void SetSubResultComplete(bool value) override;
  engine::Event<float>& OnChangeSubResultComplete() override { return onChangeSubResultComplete_; }
  std::string SubResultCount() override;
  Clamper* Bonus() override { return bonus_; }
  Clamper* Attempts() override { return attempts_; }
  float FinalBonusMultiplier() override { return finalBonusMultiplier_; }
  void SetFinalBonusMultiplier(float value);
  bool IsBanked() override { return isBanked_; }
  void SetBanked(bool value);
  bool IsLanded() override { return isLanded_; }
  void SetLanded(bool value);
  bool IsResting() override { return isResting_; }
  void SetResting(bool value);

  void IncrementCurrentResult(float delta) { SetCurrent(resultCurrent_ + delta); }
  void SetCurrent(float value);
  // The score of this attempt counts; and the attempt itself.
  void IncrementResult();
  void IncrementAttempts();
  // Of the attempt that comes next, and of the last one.
  void SetAttempt(ObjectState state) { SetState(0, state); }
  void SetPrevAttempt(ObjectState state) { SetState(-1, state); }
  void Send();

 private:
  void SetState(int32_t offset, ObjectState state);

  std::vector<ObjectState> attemptsStates_;
  std::string metric_;
  std::string caption_;
  std::vector<std::string> advices_;
  std::string aim_;
  std::string missAdvice_;
  std::string missed_;
  std::string missedRing_;
  float resultCurrent_ = 0;
  Ref<Clamper> result_ = New<Clamper>(0.0f, 1.0f, 1.0f);
  bool resultComplete_ = false;
  bool subResultComplete_ = false;
  engine::Event<float> onChangeResultComplete_;
  engine::Event<float> onChangeSubResultComplete_;
  Ref<Clamper> bonus_ = New<Clamper>(0.0f, 0.0f, 100.0f);
  float finalBonusMultiplier_ = 1;
  bool isMeasured_ = false;
  bool isBanked_ = false;
  bool isLanded_ = false;
  bool isResting_ = false;
  Ref<Clamper> attempts_ = New<Clamper>(0.0f, 0.0f, 1.0f);
};

}  // namespace Morvik
