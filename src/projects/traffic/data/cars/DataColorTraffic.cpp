/*
 * Keeps which colours of a car are bought, the default ones from the start. A colour is either
 * paid for or given, and a given one also becomes the current one. Send of the collection passes a
 * change on to the car.
 */
#include "projects/traffic/data/cars/DataColorTraffic.h"

#include "projects/traffic/data/cars/DataUnitTraffic.h"

namespace Morvik {

void DataColorTraffic::SetDefaults() {
  DataSelectableObject::SetDefaults();
  ReferenceColorTraffic* reference = Reference();
  Bought = reference && reference->isDefault;
}

void DataColorTraffic::Keys(RecordKeys& keys) {
  DataSelectableObject::Keys(keys);
  keys("bought", Bought);
  // The |= can only turn the flag on, so a default colour counts as bought whatever was saved.
  if (ReferenceColorTraffic* reference = keys.IsReading() ? Reference() : nullptr)
    Bought |= reference->isDefault;
}

bool DataColorTraffic::Buy(IPayer* payer) {
  if (!Reference()->Price()->Pay(payer, {}, 1)) return false;
  Bought = true;
  Send();
  return true;
}

void DataColorTraffic::Buy() {
  Bought = true;
  // Chosen before Send, so the change goes out with the colour already current.
  if (auto* colors = As<DataColorsTraffic>(DataCollection())) colors->SetCurrent(this);
  Send();
}

std::vector<Ref<DataColorTraffic>> DataColorsTraffic::AvailableToBuy() {
  std::vector<Ref<DataColorTraffic>> colors = ItemsOf<DataColorTraffic>();
  std::erase_if(colors, [](const auto& color) { return color->Bought; });
  return colors;
}

void DataColorsTraffic::Send() {
  DataSelectableObjectsOf::Send();
  if (car) car->Send();
}

}  // namespace Morvik
