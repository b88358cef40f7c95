/*
 * Manages the board as a collection of slots, together with the places on its track and the gold
 * earned offline. Init tops up a new board and then enforces the track limit. Offline gold gathers
 * in OfflineEarned through GetOfflineEarningValue and stays there until GetOfflineEarning pays it
 * out through OfflineEarning. Extract and Serialize carry the two extra numbers beside the slots.
 */
#include "projects/merge/data/board/DataSlots.h"

#include <algorithm>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "economy/resources/DataResource.h"
#include "engine/maths/Maths.h"
#include "projects/merge/data/profile/ProfileDunmarrows.h"
#include "projects/merge/data/units/DataUnitMerge.h"

namespace Morvik {

namespace {

constexpr const char* slotId = "slots.usual";
constexpr size_t slotsAtStart = 4;
constexpr int64_t spawnsAtStart = 2;

bool IsRunning(DataSlot* slot) { return slot->State == UnitState::Busy && !slot->IsEmpty(); }

}  // namespace

DataSlot* DataSlots::GetFree() {
  for (DataSlot* slot : ItemsOf<DataSlot>()) {
    if (slot->IsEmpty()) return slot;
  }
  return nullptr;
}

int64_t DataSlots::Running() { return std::ranges::count_if(ItemsOf<DataSlot>(), IsRunning); }

bool DataSlots::HasFreeWay() { return Running() < Spawns; }

// The size of the board

void DataSlots::IncrementSlots(int64_t delta) {
  ReferenceSlots* limits = Reference();
  // The limit is tested before each addition: 14 slots with a limit of 15 and a delta of 3 gain
  // just one. Without a reference none are added.
  for (int64_t i = 0; i < delta && limits && std::ssize(Items()) < limits->maxSlots; i++) {
    DataCollection::Add(std::string(slotId));
  }
  // A delta of -2 takes two slots from the end, or fewer if the board runs empty.
  for (int64_t i = 0; i > delta && !Items().empty(); i--) {
    // A copy from the backend would otherwise read into the slot that is gone.
    DictionaryId().erase(Items().back()->Id());
    Remove();
  }
  Send();
  ProfileBase::SaveCurrentSoon();
}

void DataSlots::IncrementSpawns(int64_t delta) {
  Spawns += delta;
  // With 9 places, a delta of 3 and a limit of 10, the result is 10. The clamp comes before
  // CheckSlots, which compares against the final number.
  if (ReferenceSlots* limits = Reference()) Spawns = std::min(Spawns, limits->maxSpawns);
  CheckSlots();
  Send();
}

void DataSlots::CheckSlots() {
  int64_t running = 0;
  for (DataSlot* slot : ItemsOf<DataSlot>()) {
    // Board order decides who stays: with 2 places and three Busy slots, the third goes back to
    // Normal.
    if (slot->State == UnitState::Busy && ++running > Spawns) slot->SetState(UnitState::Normal);
  }
}

// Earning

double DataSlots::EarningInSecond() {
  double sum = 0;
  for (DataSlot* slot : ItemsOf<DataSlot>()) {
    if (DataUnitMerge* unit = IsRunning(slot) ? slot->DataUnit() : nullptr) sum += unit->EarningInSecond();
  }
  return sum;
}

double DataSlots::EarningPerSecond() {
  double sum = 0;
  for (DataSlot* slot : ItemsOf<DataSlot>()) {
    if (DataUnitMerge* unit = slot->DataUnit()) sum += unit->EarningInSecond();
  }
  return sum;
}

double DataSlots::GetOfflineEarningValue() {
  for (DataSlot* slot : ItemsOf<DataSlot>()) {
    // GetFullEarning restarts the clock, so a second call adds only the time since the first.
    if (slot->State == UnitState::Busy) OfflineEarned += slot->GetFullEarning();
  }
  Send();
  return OfflineEarned;
}

bool DataSlots::GetOfflineEarning(IPayer* payer, OfflineEarningGettingType type) {
  switch (type) {
    case OfflineEarningGettingType::Usual:
      OfflineEarning(1);
      return true;
    case OfflineEarningGettingType::Ads:
      // No gold is added here; OnPay pays double once the price reports success.
      return Reference()->offLineEarningAdsPrice->Pay(payer, {this, &DataSlots::OnPay}, 1);
    case OfflineEarningGettingType::Gems:
      if (!Reference()->offLineEarningGemsPrice->Pay(payer, {}, 1)) return false;
      // Reached only after the gems are paid: 100 waiting gold become 300.
      OfflineEarning(3);
      return true;
  }
  return false;
}

void DataSlots::OnPay(bool result) {
  if (result) OfflineEarning(2);
}

void DataSlots::OfflineEarning(int64_t koeff) {
  auto* gold = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  if (OfflineEarned == 0 || !gold) return;
  // The waiting amount is zeroed before the gold is credited, so anything that asks again during
  // Increment finds nothing left to pay. If the gold record is missing, the amount keeps waiting.
  gold->Increment(std::exchange(OfflineEarned, 0) * static_cast<double>(koeff));
  Send();
  ProfileBase::SaveCurrentSoon();
}

// As a collection

Data* DataSlots::Create(IReference* reference) {
  Data* slot = DataCollectionOf::Create(reference);
  // The size before the slot is added equals its future index: on a board of four the new one gets
  // "4".
  slot->SetId(std::to_string(Items().size()));
  return slot;
}

void DataSlots::Extract(engine::Dictionary* fullData) {
  DataCollection::Extract(fullData);
  if (!fullData || !fullData->Contains("spawns")) return;  // a copy of the slots alone
  RecordKeys keys(fullData, RecordKeys::Reading);
  keys("spawns", Spawns);
  keys("offlineEarned", OfflineEarned);
}

void DataSlots::Init() {
  DataCollection::Init();
  while (Items().size() < slotsAtStart) {
    Data* slot = DataCollection::Create(std::string(slotId));
    // Without this exit a slot that can't be created would keep the loop running forever.
    if (!slot) break;
    DataCollection::Add(slot);
  }
  // Zero stands for a board with no stored places. It must be replaced before CheckSlots, which
  // would otherwise take every unit off the track.
  if (Spawns == 0) Spawns = spawnsAtStart;
  CheckSlots();
}

engine::Dictionary* DataSlots::Serialize() {
  engine::Dictionary* stored = DataCollection::Serialize();
  // The two names have to match those that Extract reads.
  RecordKeys keys(stored, RecordKeys::Writing);
  keys("spawns", Spawns);
  keys("offlineEarned", OfflineEarned);
  return stored;
}

}  // namespace Morvik
