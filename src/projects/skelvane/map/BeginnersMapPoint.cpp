/*
 * Shows a map point only to a local player on the survivors' side who has played few battles on
 * it.
 */
#include "projects/skelvane/map/BeginnersMapPoint.h"

#include "engine/objects/Type.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/match/BattlesPlayed.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

bool BeginnersMapPoint::ShowOnMap() {
  IPlayer* player = GameManager()->MyPlayer();
  // The limit itself still counts: with 10 the point shows after 10 battles and is gone after 11.
  return player && player->Team() == HuntTeams::survivors &&
         BattlesPlayedBy(HuntTeams::survivors) <= battlesCount;
}

void BeginnersMapPoint::Describe(engine::Type& type) {
  type.Field("battlesCount", &BeginnersMapPoint::battlesCount);
}
ENGINE_TYPE(BeginnersMapPoint)

}  // namespace Morvik
