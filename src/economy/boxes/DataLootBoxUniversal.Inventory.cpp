/*
 * Translates between the backend's inventory item and the local state of a loot box. Set reads the
 * stock, then the terms, then the unlocking, and the order matters: ReadUnlock moves boxes within
 * the stock just read and measures the speed-ups against the maximum from the terms. ServerState
 * goes the other way and writes the entries that ReadUnlock understands.
 */
#include "economy/boxes/DataLootBoxUniversal.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "economy/resources/DataResource.h"
#include "economy/resources/InventoryItem.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"

namespace Morvik {

namespace {

// With either decimal mark. What can't be read is 0, so that the unlocking is over.
double ParseUnlockStart(const std::string& text) {
  // The text is tried as it stands first; only then does "12,5" become "12.5".
  for (const std::string& spelling : {text, engine::Text::Replace(text, ",", ".")}) {
    const std::optional<double> start = engine::Text::ParseDouble(engine::Text::Trim(spelling));
    if (start && InventoryItem::IsPlausible(*start)) return *start;
    DebugTools::Error(DebugSubject::DEV1, "Can't parse Start Unlock: {0}", text);
  }
  return 0;
}

}  // namespace

void DataLootBoxUniversal::Set(const Params& parameters) {
  DataTimeComplete::Set(parameters);
  if (const InventoryItem item(parameters); item.Exists()) {
    ReadStock(item);
    ReadTerms(item);
    ReadUnlock(item.Inner("inventoryData"));
  }
  Send();
}

Dictionary* DataLootBoxUniversal::ServerState() {
  // Nothing is worth storing for a box that opens instantly, nor when none is unlocking and none
  // is unlocked.
  if (!Reference() || Reference()->IsInstant() || (!InProcess() && opened_ < 1)) return nullptr;
  // The last one that was unlocked stands for a run whose time is over.
  DataResource* start = InProcess() ? Reference()->Timer()->DataResource() : nullptr;
  // The backend keeps the speed-ups that are left, not those used: with a maximum of 3 and 1 used,
  // 2 is written.
  const int64_t speedUps = InProcess() ? Reference()->speedUpCount - SpeedUpCount() : 0;
  // With 3 unlocked boxes and none in process, this writes a start of 0 and 2 unlocked. The third
  // comes back when the time-out of that finished run is handled on reading.
  return New<Dictionary>(Dictionary{{"startUnlockTime", start ? start->Value() : 0.0},
                                    {"speedUpCount", speedUps},
                                    {"unlocked", opened_ - (InProcess() ? 0 : 1)}});
}

void DataLootBoxUniversal::ReadStock(const InventoryItem& item) {
  const std::optional<double> boxes = item.Number("RemainingUses");
  if (!boxes) return;
  // A box that costs nothing needs no unlocking, so its whole stock counts as opened.
  const bool areUnlocked = Reference()->cost == 0;
  amount_ = areUnlocked ? 0 : *boxes;
  opened_ = areUnlocked ? *boxes : 0;
  if (*boxes == 0) SetInProcess(false);
}

void DataLootBoxUniversal::ReadTerms(const InventoryItem& item) {
  using engine::Maths;
  ReferenceLootBoxUniversal* box = Reference();
  if (auto price = item.Number("completePrice")) box->priceTime->maxAmount = *price;
  if (auto seconds = item.Number("unlockTime")) box->priceTime->SetSeconds(Maths::ToInt64(*seconds));
  if (auto count = item.Number("speedUpMax")) box->speedUpCount = Maths::ToInt64(*count);
  if (auto share = item.Number("speedUpPercent")) box->speedUpPercentage = *share;
  if (auto seconds = item.Number("speedUpMin")) box->minSpeedUpTime = *seconds;
  // A missing number compares as less than 1, so it leaves the cost as it is, just like 0.
  if (auto scores = item.Number("scores"); scores >= 1) box->cost = *scores;
}

void DataLootBoxUniversal::ReadUnlock(Dictionary* unlock) {
  const Value* start = unlock ? unlock->Find("startUnlockTime") : nullptr;
  if (!start) return SetInProcess(false);
  if (const Value* earlier = unlock->Find("unlocked")) {
    // The item's total includes the unlocked boxes, so they are moved and not added. Text that
    // can't be read moves none, and 4 unlocked out of a stock of 3 moves 3.
    const double boxes =
        std::clamp<double>(engine::Text::ParseInt32(earlier->ToText()).value_or(0), 0, amount_);
    amount_ -= boxes;
    opened_ += boxes;
  }
  Reference()->Timer()->Set(ParseUnlockStart(start->ToText()));
  SetInProcess(true);
  TimeOutCheck();

  const Value* speedUps = unlock->Find("speedUpCount");
  if (!speedUps) return;
  if (const std::optional<int32_t> left = engine::Text::ParseInt32(speedUps->ToText())) {
    // Turns what is left back into what was used, the reverse of ServerState.
    SetSpeedUpCount(Reference()->speedUpCount - *left);
  } else {
    DebugTools::Error(DebugSubject::DEV1, "Can't parse speedUpCount: {0}", speedUps->ToText());
  }
}

}  // namespace Morvik
