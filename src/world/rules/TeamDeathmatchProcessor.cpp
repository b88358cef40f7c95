/*
 * Adds the team side to the base rules, which run first in both methods. A loaded player joins his
 * team's list.
 */
#include "world/rules/TeamDeathmatchProcessor.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Type.h"
#include "online/sync/INetPlayer.h"
#include "online/sync/TeamNet.h"

namespace Morvik {

void TeamDeathmatchProcessor::OnPlayerLoaded(INetPlayer* player) {
  GameRulesBase::OnPlayerLoaded(player);
  if (player) GetTeam(player->TeamID())->Players().push_back(player);
}

void TeamDeathmatchProcessor::OnPlayerDeath(INetPlayer* player, INetPlayer* performer) {
  GameRulesBase::OnPlayerDeath(player, performer);
  // Without a known performer nobody scores. Otherwise the point goes to the performer's team, and
  // the UI gets the new total.
  if (!player || !performer) return;
  TeamNet* team = GetTeam(performer->TeamID());
  team->SetScore(team->Score() + 1);
  ExtensionsBase::Reaction(StaticType::UI, Message::SetTeamScore, {team->ID(), team->Score()});
}

ENGINE_TYPE(TeamDeathmatchProcessor)

}  // namespace Morvik
