#pragma once

#include "data/records/Data.h"
#include "projects/merge/data/board/UnitAction.h"
#include "projects/merge/data/board/UnitBoxType.h"
#include "projects/merge/data/board/UnitState.h"

namespace Morvik {

class DataUnitMerge;

// A slot of the board, with at most one unit in it. Unit and state change only through SetUnit and SetState,
// which tell the listeners.
class DataSlot : public Data {
 public:
  double LastEarnedTS = 0;  // when its unit last earned, in seconds since 1970; 0: never
  std::string UnitId;       // the kind of its unit; empty: none
  UnitState State = UnitState::Hidden;
  UnitBoxType BoxType = UnitBoxType::Usual;  // isn't saved

  bool IsEmpty() const { return UnitId.empty(); }
  // Puts a unit of this kind into the slot, in the state and the box that go with the action, and counts it
  // as obtained unless it was only moved. An empty id clears the slot.
  void SetUnit(const std::string& unitId, UnitAction action);
  // To make it Busy starts its clock.
  void SetState(UnitState state);
  // The player's record of the unit's kind; null for an empty slot.
  DataUnitMerge* DataUnit();

  // Credits what the running unit has earned since the last time, `k` times. Answers the amount.
  double Earning(double k);
  void SaveEarningTS();
  // What it has earned while the game was closed. That is credited to nobody, and its clock starts anew.
  double GetFullEarning();
  // Enlarges the board: a positive amount adds slots, a negative one places on the track.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  Link<DataUnitMerge> dataUnit_;
};

}  // namespace Morvik
