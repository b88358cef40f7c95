/*
 * Keeps whether the player has a car: each way of getting one sets the flag and then sends the
 * change.
 */
#include "projects/minor/pellock/data/DataUnitPellock.h"

#include "economy/prices/IPrice.h"

namespace Morvik::PELLOCK {

bool DataUnitPellock::GetForFree() {
  if (available_) return false;
  SetAvailable();
  Send();
  return true;
}

bool DataUnitPellock::Buy(IPrice* price, IPayer* payer) {
  if (!price->Pay(payer, {}, 1)) return false;
  SetAvailable();
  Send();
  return true;
}

// Succeeds even if he had the car already, when nothing is sent; price, payer and count play no
// part.
bool DataUnitPellock::Reward(IPrice*, IPayer*, int64_t) {
  GetForFree();
  return true;
}

void DataUnitPellock::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("available", available_);
}

std::vector<Ref<DataUnitPellock>> DataUnitsPellock::GetAvailables() {
  std::vector<Ref<DataUnitPellock>> cars = ItemsOf<DataUnitPellock>();
  std::erase_if(cars, [](DataUnitPellock* car) { return !car->Available(); });
  return cars;
}

}  // namespace Morvik::PELLOCK
