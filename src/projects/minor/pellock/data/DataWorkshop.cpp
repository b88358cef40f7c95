/*
 * Keeps the grade of each workshop and which one is current. Exactly one setter, GradeUp, sends
 * nothing by itself besides the loading of an amount, so its caller has to.
 */
#include "projects/minor/pellock/data/DataWorkshop.h"

#include <algorithm>

#include "economy/prices/IPrice.h"

namespace Morvik::PELLOCK {

void DataWorkshop::SetCurrent(bool value) {
  if (std::exchange(isCurrent_, value) != value) Send();
}

void DataWorkshop::SetAvailable(bool value) {
  available_ = value;
  Send();
}

bool DataWorkshop::Buy(IPrice* price, IPayer* payer) {
  if (!price->Pay(payer, {}, 1)) return false;
  SetAvailable(true);
  return true;
}

// The first call on a workshop that isn't his only hands it over. Later ones raise the grade: with
// a last grade of 4, five calls lead from -1 to 4, and more change nothing.
void DataWorkshop::GradeUp() {
  if (!std::exchange(available_, true)) return;
  const int64_t last = Reference()->MaxGrade();
  grade_ = std::min(grade_ + 1, last);
  if (grade_ == last) complete_ = true;
}

bool DataWorkshop::Reward(IPrice*, IPayer*, int64_t) {
  if (std::exchange(available_, true)) grade_ = std::min(grade_ + 1, Reference()->MaxGrade());
  Send();
  return true;
}

void DataWorkshop::SetAmountValue(double value) {
  grade_ = static_cast<int64_t>(value);
  available_ = grade_ >= 0;
}

void DataWorkshop::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("grade", grade_);
  keys("available", available_);
  keys("isCurrent", isCurrent_);
}

DataWorkshop* DataWorkshops::Current() {
  DataWorkshop* standard = nullptr;
  for (DataWorkshop* workshop : ItemsOf<DataWorkshop>()) {
    if (workshop->IsCurrent()) return workshop;
    if (workshop->Reference()->IsDefault()) standard = workshop;
  }
  return standard;
}

void DataWorkshops::SetCurrent(DataWorkshop* workshop) {
  // Only those whose flag really changes send; null clears them all.
  for (DataWorkshop* other : ItemsOf<DataWorkshop>()) other->SetCurrent(other == workshop);
  Send();
}

DataWorkshop* DataWorkshops::Next() {
  DataWorkshop* last = nullptr;
  for (DataWorkshop* workshop : ItemsOf<DataWorkshop>()) {
    // Here last is the item before this one, so the order of the collection decides what follows.
    if (last && last == Current()) return workshop;
    last = workshop;
  }
  return nullptr;
}

}  // namespace Morvik::PELLOCK
