/*
 * Changes the numbers of a launch and tells the listeners at once. Each setter stores first and
 * notifies afterwards, so a listener reads the new value.
 */
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"

namespace Morvik {

void StatisticDataVelkarro::SetResultCurrent(float value) {
  resultCurrent_ = value;
  OnChangeCurrentResult();
}

void StatisticDataVelkarro::SetResult(Clamper* value) {
  // Replaces the whole Clamper and uses it at once, so it must not be null.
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

void StatisticDataVelkarro::SetCurrent(float value) {
  SetResultCurrent(value);
  // The total is unchanged here, but its listeners hear of the new score too.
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
  // With one attempt made, offset 0 gives entry 1 and offset -1 gives entry 0. Before the first
  // attempt, -1 falls outside and is ignored.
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
