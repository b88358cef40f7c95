/*
 * Names the player after his team when the component starts: team 2 gives "Player 2", whatever his
 * player id is.
 */
#include "online/sync/SingleNetPlayer.h"

#include "engine/objects/Type.h"

namespace Morvik {

void SingleNetPlayer::WhenStarted() { nickName_ = "Player " + std::to_string(teamID_); }

void SingleNetPlayer::Describe(engine::Type& type) {
  type.Field("PlayerID", &SingleNetPlayer::playerID_);
  type.Field("TeamID", &SingleNetPlayer::teamID_);
}
ENGINE_TYPE(SingleNetPlayer)

}  // namespace Morvik
