#pragma once

#include "data/records/DataSelectableObjects.h"

namespace Morvik {

// A car that the player may own.
class DataCar : public DataSelectableObject {
 public:
  bool Bought = false;
  int64_t AdsCount = 0;  // watched for it

  // False, with nothing changed, when it can't be paid.
  bool Buy(IPrice* price, IPayer* payer);
  void BuyByADS() { SetBought(true); }
  void SetBought(bool value);
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;
  double Score() override { return Bought ? 1 : 0; }

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;
};

class DataCars : public DataSelectableObjectsOf<DataCar, ReferenceType::Units> {
 public:
  // A current car that isn't the player's gives way to the default one.
  using DataSelectableObjects::Load;
  void Load(engine::Dictionary* dictionary) override;
  void Send() override;
  // The last current car that is the player's. The garages make each car the current one that is looked at,
  // but this is the one that is saved.
  DataCar* Driven();

 protected:
  // The car that stands so many places on in the list, which goes round; without a car it is counted from the
  // current one.
  DataCar* Neighbour(DataCar* fromData, int64_t step);

 private:
  Link<DataCar> driven_;
};

// The same for the cars of one game.
template <class Record>
class DataCarsOf : public DataSelectableObjectsOf<Record, ReferenceType::Units, DataCars> {
 public:
  Record* NextCar(Record* fromData) { return As<Record>(this->Neighbour(fromData, 1)); }
  Record* PreCar(Record* fromData) { return As<Record>(this->Neighbour(fromData, -1)); }
};

// A part of a car that is bought for itself, like a colour.
class DataCarItem : public DataSelectableObject {
 public:
  bool Bought = false;

  virtual IPrice* Price() = 0;
  bool Available() const { return Bought; }
  // False, with nothing changed, when it can't be paid.
  bool Buy(IPayer* payer);
  // As a gift: the car wears it at once.
  void Buy();

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;
};

// Those of one kind and one car. A change of theirs is one of the car.
template <class Record>
class DataCarItemsOf : public DataSelectableObjectsOf<Record, ReferenceType::Colors> {
 public:
  Link<DataCar> car;

  // Those not bought yet.
  std::vector<Ref<Record>> AvailableToBuy() {
    std::vector<Ref<Record>> items = this->template ItemsOf<Record>();
    std::erase_if(items, [](const auto& item) { return item->Bought; });
    return items;
  }
  void Send() override {
    DataSelectableObjectsOf<Record, ReferenceType::Colors>::Send();
    if (car) car->Send();
  }
};

}  // namespace Morvik
