#pragma once

#include "projects/traffic/data/cars/DataCar.h"
#include "projects/traffic/data/launch/ReferenceUnitVelkarro.h"

namespace Morvik {

class DataUnitVelkarro;

// A colour, a kit or a jet engine of one of the player's launch cars.
class DataItemVelkarro : public DataCarItem {
 public:
  ReferenceItemVelkarro* Reference() override { return As<ReferenceItemVelkarro>(Data::Reference()); }
  IPrice* Price() override { return Reference()->Price(); }
  double AdditionalBonus() { return Reference()->AdditionalBonus(); }
};

// Those of one kind and one car.
class DataItemsVelkarro : public DataCarItemsOf<DataItemVelkarro> {
 public:
  // What is looked at, which need not be the player's. Until it is set, that is what the car wears.
  const std::string& SelectedRefId();
  void SetSelectedRefId(const std::string& id) { selectedID_ = id; }
  // The current one for an unknown id.
  DataItemVelkarro* GetItem(const std::string& id);

 private:
  std::string selectedID_;
};

// A car of the launch game.
class DataUnitVelkarro : public DataCar {
 public:
  Ref<DataItemsVelkarro> Colors = New<DataItemsVelkarro>();
  Ref<DataItemsVelkarro> Kits = New<DataItemsVelkarro>();
  Ref<DataItemsVelkarro> Jets = New<DataItemsVelkarro>();

  ReferenceUnitVelkarro* Reference() override { return As<ReferenceUnitVelkarro>(Data::Reference()); }
  // They can't be upgraded.
  Morvik::Settings* Settings() { return Reference()->Settings(); }
  Morvik::Settings* GetDataSettings() override { return Settings(); }
  void OnChangeSettings() { Send(); }
  // The factor of what a launch pays: 1, and the bonuses of what the car wears.
  double Coeff();
  // The variant of its pictures that has the colour it wears; none for the first.
  std::vector<std::string> Paint();

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  void FollowParts();
};

class DataUnitsVelkarro : public DataCarsOf<DataUnitVelkarro> {
 public:
  ReferenceUnitsVelkarro* Reference() override {
    return As<ReferenceUnitsVelkarro>(DataCollection::Reference());
  }

  // The car that was made the current one last. It isn't saved.
  const std::string& SelectedRefId() const { return selectedRefId_; }
  void SetSelectedRefId(const std::string& id) { selectedRefId_ = id; }
  void SetCurrent(DataUnitVelkarro* car);

 private:
  std::string selectedRefId_;
};

}  // namespace Morvik
