#pragma once

#include "combat/weapons/WeaponClass.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/objects/Map.h"
#include "engine/objects/Ref.h"
#include "units/models/ModelSwitcher.h"

namespace Morvik {

class DataWeapons;
class Model;
class WeaponPoint;

// Shows a weapon of each slot on a character in the menus. Without a message of its own it follows the
// player's choice.
class WeaponModelSwitcher : public ModelSwitcher {
 public:
  Model* SetModel(const Params& parameters) override;
  // At the point of its class, else at that of the assault rifle, else on this object.
  Model* InstantiateModel(Model* model) override;
  using ModelSwitcher::InstantiateModel;

 protected:
  void WhenStarted() override;
  void WhenDestroyed() override;

 private:
  void ShowChosen();
  WeaponPoint* PointOf(WeaponClass weaponClass);

  engine::Map<WeaponClass, Link<WeaponPoint>> points_;
  engine::Map<WeaponSlot, Link<Model>> shown_;
  Link<DataWeapons> dataWeapons_;
};

}  // namespace Morvik
