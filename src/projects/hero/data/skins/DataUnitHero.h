#pragma once

#include "data/records/DataCollectionOf.h"
#include "projects/hero/data/skins/ReferenceUnitHero.h"
#include "projects/hero/data/weapons/DataWeaponHero.h"

namespace Morvik {

// A skin of the player's hero, with weapons of its own.
class DataUnitHero : public Data {
 public:
  ReferenceUnitHero* Reference() override { return As<ReferenceUnitHero>(Data::Reference()); }

  // He wears it. The others are not touched: choosing is up to the collection.
  bool Current() const { return current_; }
  void SetCurrent(bool value);
  bool Bought() const { return bought_; }
  void SetBought(bool value);
  // Bought, or everybody's.
  bool Available(IPayer* payer);
  // False when it can't be paid.
  bool Buy(IPrice* price, IPayer* payer);
  // As a prize.
  bool Reward(IPrice* price, IPayer* payer, int64_t count) override;
  // How many skins the player has got, whichever this one is: the next one may cost more.
  int64_t PriceDependenceValue() override;

  DataWeaponsHero* Weapons() const { return weapons_; }
  void SetWeapons(DataWeaponsHero* weapons) { weapons_ = weapons; }
  // New records of the weapons that the reference lists.
  void InitWeapons();

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  bool current_ = false;
  bool bought_ = false;
  Ref<DataWeaponsHero> weapons_ = New<DataWeaponsHero>();
};

class DataUnitsHero : public DataCollectionOf<DataUnitHero, ReferenceType::Units> {
 public:
  ReferenceUnitsHero* Reference() override { return As<ReferenceUnitsHero>(DataCollection::Reference()); }

  // The skin that he wears.
  DataUnitHero* Current();
  void SetCurrent(DataUnitHero* unit);
  // Only one that is bought.
  void TrySetCurrent(DataUnitHero* unit);
  // Buys it for the price of any skin, and he puts it on. False, with nothing changed, when it can't be paid.
  bool Pay(IPayer* payer, DataUnitHero* unit);

  // Any one, and any but those given; none when there is none to draw.
  DataUnitHero* Random() { return GetRandom({}); }
  DataUnitHero* GetRandom(const std::vector<Ref<DataUnitHero>>& inScene);
  // So many different ones that the player hasn't bought, in random order; fewer when there are no more.
  std::vector<Ref<DataUnitHero>> DrawUnowned(size_t count);
  DataUnitHero* GetById(int32_t galleryId);
  // Those that the player can wear come first.
  void SortByAvailability(IPayer* payer);
};

}  // namespace Morvik
