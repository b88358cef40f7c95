/*
 * Checks a hit, announces it on this client and passes it to the master, without subtracting
 * anything here. A hit ends early without hit points, without a performer that the master knows,
 * or when the team rule forbids it. Only where the performer is the own player is the damage sent
 * on, so a hit handled on several clients isn't reported by each.
 */
#include "combat/health/RemoteHPSystemProcessor.h"

#include <algorithm>

#include "combat/health/HitPointsSystem.h"
#include "combat/health/IMaster.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/statistics/StatisticChange.h"
#include "data/statistics/StatisticParameter.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Transform.h"
#include "online/sync/INetPlayer.h"

namespace Morvik {

void RemoteHPSystemProcessor::Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
                                      int32_t team) {
  using engine::Log;
  using engine::Text;
  const std::string name = hpSystem_->Name();
  Log::Warning(Text::Format("{0} process: collider: {1}; parameters: {2}; performer: {3}; team: {4}", name,
                            ExtensionMethods::GetName(collider), parameters->ToString(), performerId, team),
               hpSystem_);
  if (!hitPoints_) return;
  const WeighedHit hit = Weigh(parameters->Get(SettingName::Damage)->RandomValue(), collider);
  // Capped at the points left, so neither the statistics nor the master get the excess: 80 against
  // 25 points becomes 25.
  const float damage = std::min(hit.damage, hitPoints_->current);

  auto* master = OptionalServices::Master();
  INetPlayer* performer = master ? master->GetPlayerByOwnerID(performerId) : nullptr;
  // Without a master the performer is null too, so this check also covers the uses of master
  // below.
  if (!performer)
    return Log::Error(Text::Format("{0} nwPlayer is null! PeformerId: {1}", name, performerId), hpSystem_);
  // A unit with no points left yields a damage of 0, which doesn't count as a hit.
  if (performer->IsMine() && damage > 0) CountOwnHit(damage);
  if (!master->TeamDamage() && performer->TeamID() == hpSystem_->Team())
    return Log::Error(
        Text::Format("{0} nwPlayer.TeamID == hpSystem.Team! Team: {1}", name, hpSystem_->Team()), hpSystem_);

  // The points go out as a clone, not yet lowered by this hit.
  hpSystem_->Event(Message::Hit, {hitPoints_->Clone(), performer->Transform()});
  if (performer->IsMine()) master->Damage(performerId, hpSystem_->ViewID(), damage, hit.colliderType);
}

// One hit makes three messages: its damage and a count of one for the statistics, and the damage
// as a whole number for the UI.
void RemoteHPSystemProcessor::CountOwnHit(float damage) {
  ExtensionsBase::Reaction(StaticType::Statistics, Message::StatisticUpdate,
                           StatisticChange{StatisticParameter::Damage, damage}.Payload());
  ExtensionsBase::Reaction(StaticType::Statistics, Message::StatisticUpdate,
                           StatisticChange{StatisticParameter::Hits, 1.0f}.Payload());
  ExtensionsBase::Reaction(StaticType::UI, Message::BattleAchieveRequest,
                           {"iHit", engine::Maths::ToInt32(damage)});
}

}  // namespace Morvik
