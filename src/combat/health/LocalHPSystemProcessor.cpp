/*
 * Applies a hit directly on this client. The weapon's damage is rolled, weighed by the collider
 * struck and capped at the points left; the unit's subscribers and the UI hear of it, and then it
 * is subtracted.
 */
#include "combat/health/LocalHPSystemProcessor.h"

#include <algorithm>
#include <cmath>

#include "combat/health/HitPointsSystem.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Transform.h"
#include "media/effects/HitType.h"

namespace Morvik {

void LocalHPSystemProcessor::Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
                                     int32_t team) {
  HPSystemProcessor::Process(performerId, collider, parameters, team);
  if (!CanBeHurtBy(team)) return;
  const WeighedHit hit = Weigh(std::trunc(parameters->Get(SettingName::Damage)->RandomValue()), collider);
  // With 30 points left, a weighed hit of 45 is shown and subtracted as 30.
  const float damage = std::min(hit.damage, hitPoints_->current);
  // Both messages go out before Subtract, so they tell of the hit before its effect.
  hpSystem_->Event(Message::Hit, {HitType::None, damage});
  engine::Transform* place = hpSystem_->transform;
  ExtensionsBase::Reaction(StaticType::UI, Message::Hit,
                           {damage, place->Position(), place, hit.colliderType});
  Subtract(performerId, damage);
}

}  // namespace Morvik
