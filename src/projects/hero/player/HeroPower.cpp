/*
 * Keeps the hero's power between 0 and 100: dashes take from it, SetPowerTo100 fills it at once,
 * and a routine started by a refused move refills it gradually.
 */
#include "projects/hero/player/HeroPower.h"

#include <algorithm>

#include "projects/hero/player/PlayerHero.h"
#include "projects/hero/player/StepClock.h"

namespace Morvik::HERO {

HeroPower::HeroPower(PlayerHero* hero) : hero_(hero) {}

bool HeroPower::HavePowerForMove() {
  // The cost must leave something over: with 20 left and a cost of 20 the move is refused.
  if (currentPower_ - hero_->jumpSettings.powerCostPerOneMove > 0) return true;
  if (!powerBarUpdaterRoutine_) hero_->Start(PowerBarUpdater(), &powerBarUpdaterRoutine_);
  return false;
}

void HeroPower::SpendPower() {
  currentPower_ = std::max(currentPower_ - hero_->jumpSettings.powerCostPerOneMove, 0.0f);
}

void HeroPower::SetPowerTo100(bool) { currentPower_ = 100; }

Routine HeroPower::PowerBarUpdater() {
  constexpr float step = 0.05f;  // seconds
  co_await Seconds(0.1f);
  StepClock steps(step);
  for (int32_t due = 1; currentPower_ < 100; due = steps.Due()) {
    // At a restoring speed of 40, one step gives 2 points; a frame in which three steps are due
    // gives 6.
    const float gain = hero_->jumpSettings.powerBarRestoringSpeed * step * static_cast<float>(due);
    currentPower_ = std::min(currentPower_ + gain, 100.0f);
    co_await NextFrame();
  }
  // Emptied so that the next refused move can start the refill again.
  powerBarUpdaterRoutine_ = {};
}

}  // namespace Morvik::HERO
