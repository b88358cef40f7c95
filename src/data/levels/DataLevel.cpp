/*
 * Stamps the times of a play and reports each step through Send, called last so that the new
 * values are already set.
 */
#include "data/levels/DataLevel.h"

#include "core/services/ExtensionsBase.h"

namespace Morvik {

void DataLevel::Begin() {
  startTime_ = ExtensionsBase::CurrentTime();
  Send();
}

void DataLevel::End(bool skip, int64_t steps) {
  endTime_ = ExtensionsBase::CurrentTime();
  steps_ = steps;
  skipped_ = skip;
  // Begin does not reset this, so a level played again stays completed.
  completed_ = true;
  Send();
}

void DataLevel::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("completed", completed_);
}

}  // namespace Morvik
