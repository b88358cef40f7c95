#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/rewards/IBoardSlots.h"
#include "projects/merge/data/board/DataSlot.h"
#include "projects/merge/data/board/OfflineEarningGettingType.h"
#include "projects/merge/data/board/ReferenceSlots.h"

namespace Morvik {

// The board, its slots in the order in which it shows them, with the places on its track.
class DataSlots : public DataCollectionOf<DataSlot, ReferenceType::Slots>, public virtual IBoardSlots {
 public:
  using DataCollection::Create;

  int64_t Spawns = 0;        // places on the track; at least 2 once it has loaded
  double OfflineEarned = 0;  // gold that the player hasn't collected yet

  ReferenceSlots* Reference() override { return As<ReferenceSlots>(DataCollection::Reference()); }
  // The first empty slot; null on a full board.
  DataSlot* GetFree();
  // How many units are on the track, and whether another one may join them.
  int64_t Running();
  bool HasFreeWay();
  void IncrementSlots(int64_t delta) override;
  void IncrementSpawns(int64_t delta) override;
  // Takes the units off the track for which there is no place.
  void CheckSlots();

  // Gold a second: of the units on the track, and of all units.
  double EarningInSecond();
  double EarningPerSecond() override;

  // Adds what the units on the track have earned since their clocks last started, and answers all that waits.
  double GetOfflineEarningValue();
  // Pays it out. For an advert, true only says that it has begun.
  bool GetOfflineEarning(IPayer* payer, OfflineEarningGettingType type);

  Data* Create(engine::Dictionary* dictionary) override { return DataCollectionOf::Create(dictionary); }
  // Its id is its place on the board.
  Data* Create(IReference* reference) override;
  void Extract(engine::Dictionary* fullData) override;
  void Init() override;
  engine::Dictionary* Serialize() override;

 private:
  void OfflineEarning(int64_t koeff);
  void OnPay(bool result);
};

}  // namespace Morvik
