#pragma once

#include <vector>

#include "data/records/DataCollectionOf.h"
#include "projects/minor/pellock/data/ReferenceUnitPellock.h"

namespace Morvik::PELLOCK {

// Whether the player has got a kind of car.
class DataUnitPellock : public Data {
 public:
  ReferenceUnitPellock* Reference() override { return As<ReferenceUnitPellock>(Data::Reference()); }

  bool Available() const { return available_; }
  // Tells nobody.
  void SetAvailable() { available_ = true; }
  // False if he had it.
  bool GetForFree();
  // False if he can't pay.
  bool Buy(IPrice* price, IPayer* payer);
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  bool available_ = false;
};

class DataUnitsPellock : public DataCollectionOf<DataUnitPellock, ReferenceType::Units> {
 public:
  std::vector<Ref<DataUnitPellock>> GetAvailables();
};

}  // namespace Morvik::PELLOCK
