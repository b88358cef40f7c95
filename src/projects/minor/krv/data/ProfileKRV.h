#pragma once

#include "combat/weapons/DataWeapon.h"
#include "data/profile/ProfileBase.h"

namespace Morvik::KRV {

// The player and his weapons. Each change of a counter is saved at once, so that a won run is never lost.
class ProfileKRV : public ProfileBase {
 public:
  Ref<DataWeapons> weapons = Own<DataWeapons>("weapons");

  void Deserealize(Dictionary* dictionary) override;

 protected:
  void Loaded() override;

 private:
  void OnChangeLongs() { SaveImmediate(); }
};

}  // namespace Morvik::KRV
