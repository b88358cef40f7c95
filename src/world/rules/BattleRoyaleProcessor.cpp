/*
 * Takes a dead player out of the active ones, then lets the base rules report the kill.
 */
#include "world/rules/BattleRoyaleProcessor.h"

#include "engine/objects/Type.h"
#include "online/sync/INetPlayer.h"

namespace Morvik {

void BattleRoyaleProcessor::OnPlayerDeath(INetPlayer* player, INetPlayer* performer) {
  // Done even without a performer, where the base method only logs an error. A player who isn't
  // listed changes nothing.
  std::erase(activePlayers_, Ref<INetPlayer>(player));
  GameRulesBase::OnPlayerDeath(player, performer);
}

ENGINE_TYPE(BattleRoyaleProcessor)

}  // namespace Morvik
