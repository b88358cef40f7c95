#pragma once

#include "data/stats/Settings.h"
#include "projects/traffic/data/cars/DataColorTraffic.h"
#include "projects/traffic/data/cars/DataSettingTraffic.h"
#include "projects/traffic/data/cars/ReferenceUnitTraffic.h"

namespace Morvik {

// A car of the taxi game, owned or on its way to the player.
class DataUnitTraffic : public DataCar {
 public:
  static constexpr int64_t legendary = 2;  // cars of this rarity and above are paid with spare parts

  double Progress = 0;  // towards unlocking it by driving, to 1
  Ref<DataColorsTraffic> Colors = New<DataColorsTraffic>();
  Ref<DataSettingsTraffic> SettingsGrades = New<DataSettingsTraffic>();

  ReferenceUnitTraffic* Reference() override { return As<ReferenceUnitTraffic>(Data::Reference()); }
  int64_t Rare() { return Reference()->rare; }
  bool IsLegendary() { return Rare() >= legendary; }
  bool Unlocked() { return Progress >= 1 || Reference()->isDefault || Bought; }
  // In its paint.
  engine::Sprite* Portrait();

  // -1 stands for the usual step of its rarity.
  void IncrementProgress(double delta);
  // To where a player stands who has driven so many levels.
  void IncrementProgress(int64_t currentLevel);
  // The last one that it needs makes it the player's.
  void IncrementAds();

  // Its stats at their current grades; the set is made anew after an upgrade.
  Morvik::Settings* Settings();
  Morvik::Settings* GetDataSettings() override { return Settings(); }
  bool CanUpgrade();
  void OnChangeSettings();

  // The rarity; a written value below 0 takes the car away.
  double AmountValue() override { return static_cast<double>(Rare()); }
  void SetAmountValue(double value) override { Bought = value >= 0; }

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  void FollowParts();

  Ref<Morvik::Settings> settings_;
};

class DataUnitsTraffic : public DataCarsOf<DataUnitTraffic> {
 public:
  using Cars = std::vector<Ref<DataUnitTraffic>>;

  ReferenceUnitsTraffic* Reference() override {
    return As<ReferenceUnitsTraffic>(DataCollection::Reference());
  }

  // The cars still to be won, by rarity; all beyond the legendary ones count as such.
  engine::Map<int64_t, Cars> UnitsByRare();
  // The first of them, or none.
  DataUnitTraffic* GetUnitByRare(int64_t rare);
  DataUnitTraffic* NextUsualUnit() { return GetUnitByRare(0); }
  DataUnitTraffic* NextEpicUnit() { return GetUnitByRare(1); }
  DataUnitTraffic* NextLegendaryUnit() { return GetUnitByRare(DataUnitTraffic::legendary); }

  // For each rarity, in the order of the cars, what the next one costs: the price of the car that stands at
  // the place of as many as the player has. With nothing left to buy it is that of the first.
  std::vector<std::pair<int64_t, IPrice*>> PriceByRare();
  IPrice* MostChip();
  bool ReadyToBuy();

  // By the name of the model, without its folder; none for an unknown one.
  DataUnitTraffic* GetByModel(const std::string& model);

 private:
  engine::Map<std::string, Ref<DataUnitTraffic>> unitsByModel_;
};

}  // namespace Morvik
