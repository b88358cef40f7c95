/*
 * Keeps which cars and parts are bought and which car is driven. A purchase sets Bought only once
 * the price is paid, and then calls Send. The current car may be one that is only looked at, so
 * DataCars remembers the last bought one apart from it and refreshes that in Send.
 */
#include "projects/traffic/data/cars/DataCar.h"

#include <algorithm>

#include "economy/prices/IPrice.h"

namespace Morvik {

void DataCar::SetDefaults() {
  DataSelectableObject::SetDefaults();
  if (Reference()) Bought = Reference()->isDefault;
}

void DataCar::Keys(RecordKeys& keys) {
  DataSelectableObject::Keys(keys);
  auto* cars = As<DataCars>(DataCollection());
  // While saving, the flag follows the driven car, so one that is only looked at isn't stored as
  // the current one.
  if (cars && !keys.IsReading()) keys.Write("value", cars->Driven() == this);
}

bool DataCar::Buy(IPrice* price, IPayer* payer) {
  if (!price->Pay(payer, {}, 1)) return false;
  SetBought(true);
  return true;
}

void DataCar::SetBought(bool value) {
  Bought = value;
  Send();
}

bool DataCar::Reward(IPrice* price, IPayer* payer, int64_t count) {
  SetBought(true);
  return DataSelectableObject::Reward(price, payer, count);
}

void DataCars::Load(engine::Dictionary* dictionary) {
  DataSelectableObjectsOf::Load(dictionary);
  DataCar* current = Current();
  // Driven() takes over a current car that is bought, so a difference means that this one isn't,
  // and the default car replaces it.
  if (current && (!current->Reference() || current == Driven())) return;
  for (DataCar* car : ItemsOf<DataCar>()) {
    if (car->Reference() && car->Reference()->isDefault) return SetCurrent(car);
  }
}

DataCar* DataCars::Driven() {
  if (DataCar* current = Current(); current && current->Bought) driven_ = current;
  return driven_;
}

void DataCars::Send() {
  // Called for its effect: it notes a bought current car before another can take its place.
  Driven();
  DataSelectableObjectsOf::Send();
}

DataCar* DataCars::Neighbour(DataCar* fromData, int64_t step) {
  if (!fromData) {
    Current();  // finds them
    return As<DataCar>(step > 0 ? Next() : Pre());
  }
  const std::vector<Ref<DataCar>> cars = ItemsOf<DataCar>();
  const int64_t count = std::ssize(cars);
  if (count == 0) return nullptr;
  const auto found =
      std::ranges::find(cars, fromData->ReferenceId(), [](const auto& car) { return car->ReferenceId(); });
  // A car that isn't in the list gets a place from which one step leads to an end: forwards -1 + 1
  // is 0, the first, and backwards, among five, 0 - 1 + 5 is 4, the last.
  const int64_t place = found == cars.end() ? (step > 0 ? -1 : 0) : found - cars.begin();
  return cars[static_cast<size_t>((place + step + count) % count)];
}

void DataCarItem::SetDefaults() {
  DataSelectableObject::SetDefaults();
  Bought = Reference() && Reference()->isDefault;
}

void DataCarItem::Keys(RecordKeys& keys) {
  DataSelectableObject::Keys(keys);
  keys("bought", Bought);
  // A default part stays bought even if the record says otherwise.
  if (keys.IsReading() && Reference()) Bought |= Reference()->isDefault;
}

bool DataCarItem::Buy(IPayer* payer) {
  if (!Price()->Pay(payer, {}, 1)) return false;
  Bought = true;
  Send();
  return true;
}

void DataCarItem::Buy() {
  Bought = true;
  if (auto* items = As<DataSelectableObjects>(DataCollection())) items->SetCurrent(this);
  Send();
}

}  // namespace Morvik
