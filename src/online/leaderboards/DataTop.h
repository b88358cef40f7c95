#pragma once

#include "data/records/Data.h"
#include "data/records/DataCollectionOf.h"
#include "data/references/RecordKeys.h"
#include "data/references/ReferenceType.h"
#include "economy/quests/IDataTop.h"
#include "online/leaderboards/ReferenceTop.h"

namespace Morvik {

class DataMembers;

// The player's state in one leaderboard. Views learn of new rows, places and times from OnChangedItem.
class DataTop : public Data, public virtual IDataTop {
 public:
  int64_t LastPlace = 0;        // for showing how the place has changed; 0: none
  int64_t RewardedVersion = 0;  // of the statistic, as it was last seen; -1: never
  int64_t RewardPlace = 0;      // in a finished version, from 1; while above 0 its reward waits

  // These are not saved.
  double End = 0;     // the next reset, in seconds since 1970, UTC
  bool Show = false;  // the page of the reward has been queued

  DataTop();

  ReferenceTop* Reference() override { return As<ReferenceTop>(Data::Reference()); }
  // The rows of the last read, in the order of their places.
  DataMembers* Members() const { return members_; }
  bool Entered() override { return entered_; }
  int64_t Place() override;
  int64_t Delta() { return LastPlace == 0 ? 0 : Place() - LastPlace; }
  // Seconds until the reset.
  double Left() const;
  double Score() override;

  void Enter();
  void SaveLastPlace();
  // From now on a change of the score is a change of this record.
  void WatchScore();

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  void OnChangeData() { Send(); }

  bool entered_ = false;
  Ref<DataMembers> members_;
};

// In a profile they stand behind the records of their scores.
class DataTops : public DataCollectionOf<DataTop, ReferenceType::Tops> {
 public:
  void Init() override;
};

}  // namespace Morvik
