#pragma once

#include <string>
#include <vector>

#include "combat/weapons/storage/IWeaponStorage.h"
#include "core/services/PlainService.h"
#include "engine/objects/Map.h"

namespace Morvik {

class IWeaponData;
class WeaponAnimatorController;
class WeaponSettings;

// Reads weapons from their files, each once, and gives them the animations of their class.
class WeaponStorage : public PlainService, public virtual IWeaponStorage {
 public:
  std::vector<Ref<WeaponSettings>> weapons;
  std::vector<Ref<WeaponAnimatorController>> controllers;  // of two for one class the later counts
  bool createSettings = false;                             // its start writes the weapons to their files

  Morvik::StaticType StaticType() override { return StaticType::WeaponStorage; }
  IWeaponData* GetSettings(const std::string& name) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  engine::Map<std::string, Ref<WeaponSettings>> byName_;
};

}  // namespace Morvik
