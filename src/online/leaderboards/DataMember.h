#pragma once

#include <string>

#include "data/records/Data.h"
#include "data/records/DataCollectionOf.h"
#include "data/references/RecordKeys.h"
#include "data/references/ReferenceType.h"

namespace Morvik {

class IReference;

// One row of a leaderboard.
class DataMember : public Data {
 public:
  std::string PlayerId;  // the id of the record
  int64_t Level = 0;
  std::string Nick;
  bool IsMe = false;
  int64_t Place = 0;  // from 0
  bool IsDead = false;

 protected:
  void Keys(RecordKeys& keys) override;
};

class DataMembers : public DataCollectionOf<DataMember, ReferenceType::Members> {
 public:
  // The player's own row, or none.
  DataMember* Me();
  // Drops the later rows, so that their ids are free again.
  void KeepFirst(size_t count);

  using DataCollectionOf::Create;
  Data* Create(IReference* reference) override;
};

}  // namespace Morvik
