/*
 * Keeps the launch cars with their colours, kits and jets, which FollowParts ties to the car's
 * reference before their stored values are read. What the car wears of them decides its picture
 * variant and the factor of its pay.
 */
#include "projects/traffic/data/launch/DataUnitVelkarro.h"

namespace Morvik {

const std::string& DataItemsVelkarro::SelectedRefId() {
  // The worn item is taken over once and then kept, even if the car later wears another. Without a
  // current item the id stays empty, and the next call tries again.
  if (DataItemVelkarro* current = selectedID_.empty() ? Current() : nullptr)
    selectedID_ = current->ReferenceId();
  return selectedID_;
}

DataItemVelkarro* DataItemsVelkarro::GetItem(const std::string& id) {
  auto* item = As<DataItemVelkarro>(Find(id));
  return item ? item : Current();
}

void DataUnitVelkarro::SetDefaults() {
  DataCar::SetDefaults();
  FollowParts();
}

// The parts are those of its own reference, and each change of theirs is one of the car.
void DataUnitVelkarro::FollowParts() {
  ReferenceUnitVelkarro* reference = Reference();
  // Colors stands for all three sets here, as they are tied together in one go.
  if (!reference || Colors->car) return;
  const auto follow = [this](DataItemsVelkarro* items, ReferenceItemsVelkarro* references) {
    items->SetReference(references);
    items->Initialization();
    items->car = this;
  };
  follow(Colors, reference->colors);
  follow(Kits, reference->kits);
  follow(Jets, reference->jets);
}

void DataUnitVelkarro::Keys(RecordKeys& keys) {
  DataCar::Keys(keys);
  if (keys.IsReading() && !Reference()) return;
  keys("bought", Bought);
  keys("adsCount", AdsCount);
  if (keys.IsReading()) {
    Bought |= Reference()->isDefault;
    FollowParts();
  }
  Colors->StandUnder("colors", keys);
  Kits->StandUnder("kits", keys);
  Jets->StandUnder("jets", keys);
}

std::vector<std::string> DataUnitVelkarro::Paint() {
  DataItemVelkarro* paint = Colors->Current();
  if (!paint || paint->Reference()->isDefault) return {};
  return {paint->ReferenceId()};
}

double DataUnitVelkarro::Coeff() {
  double factor = 1;
  for (DataItemsVelkarro* items : {Jets.Get(), Kits.Get(), Colors.Get()}) {
    // Bonuses are added and not multiplied: 0.1, 0.2 and 0.05 make a factor of 1.35. A set with
    // nothing worn adds nothing.
    if (DataItemVelkarro* worn = items->Current(); worn && worn->Reference())
      factor += worn->AdditionalBonus();
  }
  return factor;
}

void DataUnitsVelkarro::SetCurrent(DataUnitVelkarro* car) {
  // Null leaves the remembered id as it was, but is still passed on to the base class.
  if (car) selectedRefId_ = car->ReferenceId();
  DataSelectableObjects::SetCurrent(car);
}

}  // namespace Morvik
