/*
 * Holds the state of a launch: the score of the running attempt, the total of all attempts, the
 * attempts made and the extra task. The score grows through SetCurrent or IncrementCurrentResult
 * and joins the total only with IncrementResult. The number of attempts made is also the index
 * into their states, so counting an attempt shifts which entry the two attempt setters write.
 */
#pragma once

#include "core/values/Clamper.h"
#include "projects/traffic/BonusType.h"
#include "projects/traffic/TasksTypes.h"
#include "projects/traffic/launch/run/IStatisticData.h"

namespace Morvik {

class StatisticDataVelkarro : public engine::Object, public virtual IStatisticData {
 public:
  // Fired each time the score is set, even to the same value.
  engine::Event<> OnChangeCurrentResult;

  // The extra task, as it is drawn.
  bool AdditionalTaskIsComplete = false;
  // The fields of the extra task are plain values: changing them notifies nobody.
  BonusType AdditionalBonusType = BonusType::None;
  float AdditionalBonusValue = 0;
  float AdditionalTargetToComplete = 0;
  TasksTypes AddTaskType = TasksTypes::pick;
  float AddResultCurrent = 0;

  // Handed out by reference, so a caller can fill or resize the list itself.
  std::vector<ObjectState>& AttemptsStates() override { return attemptsStates_; }
  std::string Metric() override { return metric_; }
  void SetMetric(const std::string& key) override { metric_ = key; }
  std::string Caption() override { return caption_; }
  void SetCaption(const std::string& key) override { caption_ = key; }
  float ResultCurrent() override { return resultCurrent_; }
  void SetResultCurrent(float value) override;
  Clamper* Result() override { return result_; }
  void SetResult(Clamper* value) override;
  bool ResultComplete() override { return resultComplete_; }
  void SetResultComplete(bool value) override;
  engine::Event<float>& OnChangeResultComplete() override { return onChangeResultComplete_; }
  bool SubResultComplete() override { return subResultComplete_; }
  void SetSubResultComplete(bool value) override;
  engine::Event<float>& OnChangeSubResultComplete() override { return onChangeSubResultComplete_; }
  Clamper* Bonus() override { return bonus_; }
  Clamper* Attempts() override { return attempts_; }

  void IncrementCurrentResult(float delta) { SetCurrent(resultCurrent_ + delta); }
  void SetCurrent(float value);
  // The score of this attempt counts; and the attempt itself.
  void IncrementResult();
  // Leaves the score of the attempt as it is. Once it has run, the attempt just counted is reached
  // through SetPrevAttempt.
  void IncrementAttempts();
  // Of the attempt that comes next, and of the last one.
  void SetAttempt(ObjectState state) { SetState(0, state); }
  void SetPrevAttempt(ObjectState state) { SetState(-1, state); }
  void Send();

 private:
  void SetState(int32_t offset, ObjectState state);

  // Starts empty, and SetState never enlarges it. Until it has entries, states that are set are
  // dropped.
  std::vector<ObjectState> attemptsStates_;
  std::string metric_;
  std::string caption_;
  float resultCurrent_ = 0;
  Ref<Clamper> result_ = New<Clamper>(0.0f, 1.0f, 1.0f);
  bool resultComplete_ = false;
  bool subResultComplete_ = false;
  // Both completion events carry 0 and are also fired when the flag is set to false, so a listener
  // has to read the flag.
  engine::Event<float> onChangeResultComplete_;
  engine::Event<float> onChangeSubResultComplete_;
  Ref<Clamper> bonus_ = New<Clamper>(0.0f, 0.0f, 100.0f);
  Ref<Clamper> attempts_ = New<Clamper>(0.0f, 0.0f, 1.0f);
};

}  // namespace Morvik
