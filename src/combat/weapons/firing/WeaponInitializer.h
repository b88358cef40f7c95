#pragma once

#include "combat/weapons/firing/WeaponType.h"
#include "engine/scene/Component.h"
#include "media/effects/HitType.h"

namespace Morvik {

class IInventory;
class Settings;

// Makes a whole weapon of its object. Stats that it lacks get those of a pistol.
class WeaponInitializer : public engine::Component {
 public:
  WeaponType type = WeaponType::Ray;
  HitType hit = HitType::Bullet;
  Ref<Morvik::Settings> settings;  // the weapon gets a copy; without stats it keeps what it has
  bool needAnimation = false;      // of first-person hands
  // Its type and hit hold also when a unit takes it up, which makes any other one fire bullets.
  bool keepsType = false;

  Morvik::Settings* Settings() const;
  void SetSettings(Morvik::Settings* value);
  IInventory* Inventory() const;
  void SetInventory(IInventory* inventory);

  void Init();
  void Init(WeaponType type, HitType hit);

  static void Describe(engine::Type& type);

 private:
  Link<IInventory> inventory_;
};

}  // namespace Morvik
