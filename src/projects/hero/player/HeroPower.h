#pragma once

#include "engine/objects/Ref.h"
#include "engine/scene/Routine.h"

namespace Morvik::HERO {

class PlayerHero;

// What dashes cost the hero. Each landing gives him all of his power back; without landings it returns
// slowly, from the first tap for which there was too little.
class HeroPower {
 public:
  explicit HeroPower(PlayerHero* hero);

  float CurrentPower() const { return currentPower_; }  // 0 to 100
  // Starts to refill the power when there is too little.
  bool HavePowerForMove();
  void SpendPower();
  void SetPowerTo100(bool fromStart);
  void GetPowerData() { SetPowerTo100(false); }

 private:
  Routine PowerBarUpdater();

  Link<PlayerHero> hero_;
  float currentPower_ = 0;
  // Stays set when a death has ended it; from then on he gets power only from landings and new lives.
  Routine powerBarUpdaterRoutine_;
};

}  // namespace Morvik::HERO
