/*
 * Reads the extra start parameters of the radius and speed bonuses, the value for the run and the
 * one afterwards, before TimeBonusLogic::Start, because the run launched there passes them on in
 * Begin and End.
 */
#include "economy/bonuses/PickupBonuses.h"

#include "engine/objects/Type.h"

namespace Morvik {

void TimeBonusRadius::Start(IBonusActor* bonusActor, const Params& parameters) {
  radius = parameters.Get<float>(1);
  defaultRadius = parameters.Get<float>(2);
  TimeBonusLogic::Start(bonusActor, parameters);
}

void TimeBonusSpeed::Start(IBonusActor* bonusActor, const Params& parameters) {
  speed = parameters.Get<float>(1);
  defaultSpeed = parameters.Get<float>(2);
  TimeBonusLogic::Start(bonusActor, parameters);
}

ENGINE_TYPE(TimeBonusRadius)
ENGINE_TYPE(TimeBonusMagnet)
ENGINE_TYPE(TimeBonusSpeed)
ENGINE_TYPE(TimeBonusX2)
ENGINE_TYPE(TimeBonusShield)

}  // namespace Morvik
