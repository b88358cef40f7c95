#pragma once

#include "data/records/DataSelectableObjects.h"
#include "projects/traffic/data/cars/ReferenceColorTraffic.h"

namespace Morvik {

class DataColorsTraffic;
class DataUnitTraffic;

// A colour of one of the player's cars.
class DataColorTraffic : public DataSelectableObject {
 public:
  bool Bought = false;

  ReferenceColorTraffic* Reference() override { return As<ReferenceColorTraffic>(Data::Reference()); }
  bool Available() const { return Bought; }
  // False, with nothing changed, when it can't be paid.
  bool Buy(IPayer* payer);
  // As a gift: the car wears it at once.
  void Buy();

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;
};

class DataColorsTraffic : public DataSelectableObjectsOf<DataColorTraffic, ReferenceType::Colors> {
 public:
  Link<DataUnitTraffic> car;

  // Those not bought yet.
  std::vector<Ref<DataColorTraffic>> AvailableToBuy();
  void Send() override;
};

}  // namespace Morvik
