#pragma once

#include <cstdint>

#include "combat/crashing/IPlayerData.h"
#include "core/services/PlainService.h"

namespace Morvik::Samples {

// Stands on the player's unit: tells the result window what he fights with, and lets deadly scenery kill him.
class PlayerDataArena : public PlainService, public virtual IPlayerData {
 public:
  Morvik::StaticType StaticType() override { return StaticType::PlayerData; }

  // A WeaponName: all that is neither a pistol nor a shotgun counts as a rifle.
  int32_t Weapon() override;
  void Suicide() override;

 protected:
  void WhenDestroyed() override;
};

}  // namespace Morvik::Samples
