/*
 * Answers who owns a unit from the network player on its object, with false or -1 when there is
 * none.
 */
#include "combat/health/HitPointsSystemHandler.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "online/sync/INetPlayer.h"

namespace Morvik {

INetPlayer* HitPointsSystemHandler::Player() {
  // Searched again on each call until a player is found.
  if (!player_) player_ = object->Get<INetPlayer>();
  return player_;
}

bool HitPointsSystemHandler::IsMine() { return Player() && player_->IsMine(); }

int32_t HitPointsSystemHandler::Team() { return Player() ? player_->TeamID() : -1; }

int32_t HitPointsSystemHandler::OwnerID() { return Player() ? player_->PlayerID() : -1; }

ENGINE_TYPE(HitPointsSystemHandler)

}  // namespace Morvik
