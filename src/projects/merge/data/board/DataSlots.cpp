#include "projects/merge/data/board/DataSlots.h"

#include <algorithm>
#include <set>
#include <utility>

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

DataSlot* DataSlots::FindTwinOnTrack() {
  const std::vector<Ref<DataSlot>> slots = ItemsOf<DataSlot>();
  const bool needsRoom = !GetFree() && !FindCrate();  // a crate may hold a better pair
  for (DataSlot* slot : slots) {
    DataUnitMerge* next = IsRunning(slot) && slot->DataUnit() ? slot->DataUnit()->NextUnit() : nullptr;
    if (!next || (!needsRoom && next->OwnNumber() > 0)) continue;
    for (DataSlot* other : slots) {
      const bool isOpen = other->State != UnitState::Hidden;
      if (other != slot && isOpen && other->UnitId == slot->UnitId) return slot;
    }
  }
  return nullptr;
}

DataSlot* DataSlots::FindIdleBest() {
  const auto rank = [](DataSlot* slot) {
    return std::pair(slot->DataUnit()->UnitLevel(), slot->State != UnitState::Normal);
  };
  DataSlot* best = nullptr;
  for (DataSlot* slot : ItemsOf<DataSlot>()) {
    const bool isOpen = slot->DataUnit() && slot->State != UnitState::Hidden;
    if (isOpen && (!best || rank(slot) > rank(best))) best = slot;
  }
  return best && best->State == UnitState::Normal ? best : nullptr;
}

DataSlot* DataSlots::FindCrate() {
  for (DataSlot* slot : ItemsOf<DataSlot>()) {
    if (slot->State == UnitState::Hidden && slot->DataUnit() && slot->DataUnit()->UnitLevel() >= 0)
      return slot;
  }
  return nullptr;
}

std::pair<DataSlot*, DataSlot*> DataSlots::FindPair() {
  const std::vector<Ref<DataSlot>> slots = ItemsOf<DataSlot>();
  for (size_t i = 0; i < slots.size(); i++) {
    DataUnitMerge* unit = slots[i]->State == UnitState::Normal ? slots[i]->DataUnit() : nullptr;
    if (!unit || !unit->NextUnit()) continue;
    for (size_t j = i + 1; j < slots.size(); j++) {
      if (slots[j]->State == UnitState::Normal && slots[j]->UnitId == slots[i]->UnitId)
        return {slots[i], slots[j]};
    }
  }
  return {};
}

bool DataSlots::MayMerge() {
  std::set<std::string> kinds;
  return std::ranges::any_of(ItemsOf<DataSlot>(), [&](DataSlot* slot) {
    DataUnitMerge* unit = slot->State == UnitState::Hidden ? nullptr : slot->DataUnit();
    return unit && unit->NextUnit() && !kinds.insert(slot->UnitId).second;
  });
}

bool DataSlots::NeedsBin() {
  const auto isClosed = [](DataSlot* slot) { return slot->State == UnitState::Hidden; };
  return !GetFree() && !MayMerge() && std::ranges::none_of(ItemsOf<DataSlot>(), isClosed);
}

DataSlot* DataSlots::FindSmallest() {
  const auto rank = [](DataSlot* slot) {
    return std::pair(slot->State != UnitState::Normal, slot->DataUnit()->UnitLevel());
  };
  DataSlot* smallest = nullptr;
  for (DataSlot* slot : ItemsOf<DataSlot>()) {
    const bool isShip = slot->DataUnit() && slot->DataUnit()->UnitLevel() >= 0;
    if (isShip && (!smallest || rank(slot) < rank(smallest))) smallest = slot;
  }
  return smallest;
}

// The size of the board

void DataSlots::IncrementSlots(int64_t delta) {
  ReferenceSlots* limits = Reference();
  for (int64_t i = 0; i < delta && limits && std::ssize(Items()) < limits->maxSlots; i++) {
    DataCollection::Add(std::string(slotId));
  }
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
  if (ReferenceSlots* limits = Reference()) Spawns = std::min(Spawns, limits->maxSpawns);
  CheckSlots();
  Send();
}

void DataSlots::CheckSlots() {
  int64_t running = 0;
  for (DataSlot* slot : ItemsOf<DataSlot>()) {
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
      return Reference()->offLineEarningAdsPrice->Pay(payer, {this, &DataSlots::OnPay}, 1);
    case OfflineEarningGettingType::Gems:
      if (!Reference()->offLineEarningGemsPrice->Pay(payer, {}, 1)) return false;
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
  gold->Increment(std::exchange(OfflineEarned, 0) * static_cast<double>(koeff));
  Send();
  ProfileBase::SaveCurrentSoon();
}

// As a collection

Data* DataSlots::Create(IReference* reference) {
  Data* slot = DataCollectionOf::Create(reference);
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
    if (!slot) break;
    DataCollection::Add(slot);
  }
  if (Spawns == 0) Spawns = spawnsAtStart;
  CheckSlots();
}

engine::Dictionary* DataSlots::Serialize() {
  engine::Dictionary* stored = DataCollection::Serialize();
  RecordKeys keys(stored, RecordKeys::Writing);
  keys("spawns", Spawns);
  keys("offlineEarned", OfflineEarned);
  return stored;
}

}  // namespace Morvik
