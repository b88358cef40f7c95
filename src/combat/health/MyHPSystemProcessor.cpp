/*
 * Takes the weapon's current damage from a team that may hurt the unit, announces it and subtracts
 * it, with no random roll and no weighing by collider.
 */
#include "combat/health/MyHPSystemProcessor.h"

#include <cmath>

#include "combat/health/HitPointsSystem.h"
#include "core/messages/Message.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/physics/Collider.h"
#include "media/effects/HitType.h"

namespace Morvik {

void MyHPSystemProcessor::Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
                                  int32_t team) {
  HPSystemProcessor::Process(performerId, collider, parameters, team);
  if (!CanBeHurtBy(team)) return;
  // The fraction is dropped, so 12.9 counts as 12.
  const float damage = std::trunc(parameters->Get(SettingName::Damage)->current);
  hpSystem_->Event(Message::Hit, {HitType::None, damage});
  Subtract(performerId, damage);
}

}  // namespace Morvik
