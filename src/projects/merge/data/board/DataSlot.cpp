/*
 * Holds what one slot contains and the clock by which its unit earns. SetUnit and SetState change
 * the contents and notify the listeners, while Earning and GetFullEarning turn the time since
 * LastEarnedTS into gold and restart the clock. DataUnit links the stored id to the player's
 * record of that kind, which supplies the rates.
 */
#include "projects/merge/data/board/DataSlot.h"

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ISummaryInfo.h"
#include "economy/prices/IPrice.h"
#include "engine/maths/Maths.h"
#include "projects/merge/data/board/DataSlots.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

void DataSlot::SetUnit(const std::string& unitId, UnitAction action) {
  UnitId = unitId;
  const bool isMove = action == UnitAction::Moved || action == UnitAction::Removed;
  // UnitId has to be set by now, because DataUnit looks the record up by it. An empty id finds no
  // record and counts nothing.
  if (DataUnitMerge* unit = isMove ? nullptr : DataUnit())
    unit->IncrementOwnNumber(action == UnitAction::Merged);

  // Merged and BoughtFast keep this Normal state; the three boxed actions below replace it with
  // Hidden.
  State = IsEmpty() ? UnitState::Hidden : UnitState::Normal;
  const auto closeIn = [this](UnitBoxType box) {
    State = UnitState::Hidden;
    BoxType = box;
  };
  if (action == UnitAction::Bought) closeIn(UnitBoxType::Shop);
  if (action == UnitAction::Generated) closeIn(UnitBoxType::Usual);
  if (action == UnitAction::GeneratedGold) closeIn(UnitBoxType::Gold);
  Send();
}

void DataSlot::SetState(UnitState state) {
  State = state;
  // The clock starts on going Busy, so time spent waiting on the board isn't paid.
  if (state == UnitState::Busy) SaveEarningTS();
  Send();
}

DataUnitMerge* DataSlot::DataUnit() {
  if (IsEmpty()) return nullptr;
  // The cached record serves until UnitId names another kind.
  if (!dataUnit_ || dataUnit_->ReferenceId() != UnitId)
    dataUnit_ = ExtensionsBase::GetData<DataUnitMerge>(ReferenceType::Units, UnitId);
  return dataUnit_;
}

double DataSlot::Earning(double k) {
  DataUnitMerge* unit = DataUnit();
  // A clock at 0 has never started; counting from it would pay for all the time since 1970.
  const double earned = unit && LastEarnedTS != 0 ? unit->Earning(LastEarnedTS, k) : 0;
  SaveEarningTS();
  // The clock is saved together with the gold, or the next start would pay for this time again.
  if (Morvik::DataCollection* board = DataCollection()) board->SetChanged(true);
  return earned;
}

void DataSlot::SaveEarningTS() { LastEarnedTS = ExtensionsBase::CurrentTime(); }

double DataSlot::GetFullEarning() {
  DataUnitMerge* unit = DataUnit();
  double earned = 0;
  if (unit && LastEarnedTS != 0) {
    ISummaryInfo* summaries = BehaviourBase::SummaryInfo();
    earned = unit->GetEarning(LastEarnedTS) * summaries->GetSummary(SettingName::OfflineEarning)->Bonus();
  }
  SaveEarningTS();
  Send();
  return earned;
}

bool DataSlot::Reward(IPrice* price, IPayer* payer, int64_t) {
  auto* board = As<DataSlots>(DataCollection());
  if (!board) return false;
  const int64_t amount = engine::Maths::ToInt64(price->GetAmount(payer, 1));
  if (amount > 0) {
    board->IncrementSlots(amount);
  } else {
    // An amount of -2 becomes two more places on the track.
    board->IncrementSpawns(-amount);
  }
  return true;
}

void DataSlot::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("unitId", UnitId);
  keys("state", State);
  keys("lastEarnedTS", LastEarnedTS);
  // A stored slot can't run without a unit, so such a record is reset on reading. State and unitId
  // must both have been read first.
  if (keys.IsReading() && State == UnitState::Busy && IsEmpty()) SetState(UnitState::Hidden);
}

}  // namespace Morvik
