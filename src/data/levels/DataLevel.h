#pragma once

#include "data/levels/ReferenceLevel.h"
#include "data/records/Data.h"

namespace Morvik {

// The player's way through one level. Only that it was completed is saved.
class DataLevel : public Data {
 public:
  ReferenceLevel* Reference() override { return As<ReferenceLevel>(Data::Reference()); }

  void Begin();
  void End(bool skip, int64_t steps);
  bool Completed() const { return completed_; }
  // Of its last play; times in seconds, UTC.
  double StartTime() const { return startTime_; }
  double EndTime() const { return endTime_; }
  double Duration() const { return endTime_ - startTime_; }
  int64_t Steps() const { return steps_; }
  bool Skipped() const { return skipped_; }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  double startTime_ = 0;
  double endTime_ = 0;
  int64_t steps_ = 0;
  bool skipped_ = false;
  bool completed_ = false;
};

}  // namespace Morvik
