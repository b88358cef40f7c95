#include "projects/traffic/launch/run/StatisticDataVelkarro.h"

#include <algorithm>
#include <utility>

#include "engine/objects/Text.h"

namespace Morvik {

void StatisticDataVelkarro::SetResultCurrent(float value) {
  resultCurrent_ = value;
  OnChangeCurrentResult();
}

float StatisticDataVelkarro::ResultShown() {
  const float result = resultCurrent_ * finalBonusMultiplier_;
  return resultComplete_ ? std::max(result, result_->max) : result;
}

void StatisticDataVelkarro::SetResult(Clamper* value) {
  result_ = value;
  result_->Send();
}

void StatisticDataVelkarro::SetResultComplete(bool value) {
  resultComplete_ = value;
  onChangeResultComplete_(0);
}

void StatisticDataVelkarro::SetSubResultComplete(bool value) {
  subResultComplete_ = value;
  onChangeSubResultComplete_(0);
}

std::string StatisticDataVelkarro::SubResultCount() {
  if (AddTaskType != TasksTypes::pick || AddResultCurrent <= 0) return "";
  const float count = std::min(AddResultCurrent, AdditionalTargetToComplete);
  return engine::Text::Format("{0}/{1}", count, AdditionalTargetToComplete);
}

void StatisticDataVelkarro::SetFinalBonusMultiplier(float value) {
  finalBonusMultiplier_ = value;
  result_->Send();
}

void StatisticDataVelkarro::SetBanked(bool value) {
  if (std::exchange(isBanked_, value) != value) result_->Send();
}

void StatisticDataVelkarro::SetLanded(bool value) {
  if (std::exchange(isLanded_, value) != value) result_->Send();
}

void StatisticDataVelkarro::SetResting(bool value) {
  if (std::exchange(isResting_, value) != value) result_->Send();
}

void StatisticDataVelkarro::SetCurrent(float value) {
  SetResultCurrent(value);
  result_->Send();
}

void StatisticDataVelkarro::IncrementResult() {
  result_->current += resultCurrent_;  // it may exceed the target
  result_->Send();
}

void StatisticDataVelkarro::IncrementAttempts() {
  attempts_->current += 1;
  attempts_->Send();
}

void StatisticDataVelkarro::SetState(int32_t offset, ObjectState state) {
  const int64_t place = static_cast<int64_t>(attempts_->current) + offset;
  if (place < 0 || place >= std::ssize(attemptsStates_)) return;
  attemptsStates_[static_cast<size_t>(place)] = state;
  attempts_->Send();
}

void StatisticDataVelkarro::Send() {
  attempts_->Send();
  result_->Send();
}

}  // namespace Morvik
