#pragma once

#include "projects/traffic/data/cars/DataCar.h"
#include "projects/traffic/data/cars/ReferenceColorTraffic.h"

namespace Morvik {

// A colour of one of the player's cars.
class DataColorTraffic : public DataCarItem {
 public:
  ReferenceColorTraffic* Reference() override { return As<ReferenceColorTraffic>(Data::Reference()); }
  IPrice* Price() override { return Reference()->Price(); }
};

class DataColorsTraffic : public DataCarItemsOf<DataColorTraffic> {};

}  // namespace Morvik
