/*
 * Takes the figures of a PlayerCrowd in its constructor, so that later changes of position, power
 * or state there do not show here.
 */
#include "projects/crowd/crowds/PlayerCrowdSimple.h"

#include "economy/rewards/ReferenceRewardPlace.h"
#include "economy/rewards/ReferenceRewardStats.h"
#include "projects/crowd/crowds/PlayerCrowd.h"

namespace Morvik {

// The player must not be null. The rewards are not duplicated: both sides refer to the same
// objects.
PlayerCrowdSimple::PlayerCrowdSimple(PlayerCrowd* player)
    : reward_(player->Reward()),
      rewardPlace_(player->RewardPlace()),
      name_(player->Name()),
      color_(player->Color()),
      position_(player->Position()),
      power_(player->Power()),
      isMine_(player->IsMine()),
      isDead_(player->IsDead()) {}

ReferenceRewardStats* PlayerCrowdSimple::Reward() { return reward_; }
void PlayerCrowdSimple::SetReward(ReferenceRewardStats* reward) { reward_ = reward; }
ReferenceRewardPlace* PlayerCrowdSimple::RewardPlace() { return rewardPlace_; }
void PlayerCrowdSimple::SetRewardPlace(ReferenceRewardPlace* reward) { rewardPlace_ = reward; }

}  // namespace Morvik
