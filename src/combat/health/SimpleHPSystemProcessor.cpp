/*
 * Rolls the weapon's damage, weighs it by the collider and hands it to the unit's hit points, with
 * no team check or cap here.
 */
#include "combat/health/SimpleHPSystemProcessor.h"

#include <cmath>

#include "combat/health/HitPointsSystem.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/physics/Collider.h"

namespace Morvik {

void SimpleHPSystemProcessor::Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
                                      int32_t team) {
  HPSystemProcessor::Process(performerId, collider, parameters, team);
  // The fraction is cut before the weighing: 20.7 is weighed as 20, though the result may have a
  // fraction again.
  const WeighedHit hit = Weigh(std::trunc(parameters->Get(SettingName::Damage)->RandomValue()), collider);
  hpSystem_->Damage(performerId, static_cast<int32_t>(hit.colliderType), hit.damage);
}

}  // namespace Morvik
