#pragma once

#include "data/records/DataCollectionOf.h"

namespace Morvik {

// A workplace in a room. No container holds references for these.
class DataWorkplace : public Data {
 public:
  int64_t Grade() const { return grade_; }
  void SetGrade(int64_t grade) { grade_ = grade; }

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  int64_t grade_ = 0;
};

class DataWorkplaces : public DataCollectionOf<DataWorkplace, ReferenceType::Workplace> {};

}  // namespace Morvik
