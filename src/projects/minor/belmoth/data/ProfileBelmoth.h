/*
 * Gathers the player's records of guns, units and levels into one profile. Each collection is tied
 * to a ReferenceType, which pairs its records with the references of the same type. Only guns have
 * state of their own here; units and levels add nothing to Data.
 */
#pragma once

#include "data/profile/ProfileBase.h"
#include "data/records/DataSelectableObjects.h"
#include "projects/minor/belmoth/data/ReferenceWeaponBelmoth.h"

namespace Morvik::BELMOTH {

// The player's side of a gun.
class DataWeaponBelmoth : public DataSelectableObject {
 public:
  // Narrows the result of the base class, so that callers reach the gun's stats without a cast.
  ReferenceWeaponBelmoth* Reference() override { return As<ReferenceWeaponBelmoth>(Data::Reference()); }

  int64_t Shots() const { return shots_; }
  void IncrementShots(int64_t count);
  // It isn't kept.
  int64_t Level() const { return level_; }
  void Upgrade();

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  int64_t shots_ = 0;
  int64_t level_ = 0;
};

class DataUnitBelmoth : public Data {};
class DataLevelBelmoth : public Data {};

class DataWeaponsBelmoth : public DataSelectableObjectsOf<DataWeaponBelmoth, ReferenceType::Weapons> {};
class DataUnitsBelmoth : public DataCollectionOf<DataUnitBelmoth, ReferenceType::Units> {};
class DataLevelsBelmoth : public DataCollectionOf<DataLevelBelmoth, ReferenceType::Scenes> {};

class ProfileBelmoth : public ProfileBase {
 public:
  // The profile owns its collections, each under the name given to Own.
  Ref<DataWeaponsBelmoth> weapons = Own<DataWeaponsBelmoth>("weapons");
  Ref<DataUnitsBelmoth> units = Own<DataUnitsBelmoth>("units");
  Ref<DataLevelsBelmoth> scenes = Own<DataLevelsBelmoth>("scenes");
};

}  // namespace Morvik::BELMOTH
