/*
 * Gives each kind of bonus its benefit. Every Get here first lets BonusCrowd::Get take the bonus
 * off the map, and then acts on the player of the leader, on the map or on the local player's
 * account.
 */
#include "projects/crowd/map/CrowdBonuses.h"

#include "data/profile/IProfileCommon.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "projects/crowd/crowds/ColliderInfo.h"
#include "projects/crowd/crowds/PlayerCrowd.h"
#include "units/bots/IAIDispacther.h"

namespace Morvik {

void BonusLevelUp::Get(ColliderInfo* leader) {
  BonusCrowd::Get(leader);
  // One grade whatever event is running: K() is not used here.
  leader->Player()->GradeUp(1);
}
ENGINE_TYPE(BonusLevelUp)

void BonusRadius::Get(ColliderInfo* leader) {
  BonusCrowd::Get(leader);
  // Only the radius is scaled. A factor of 1.5 turns 16 into 24, and defaultRadius stays 8.
  // BonusMagnet comes through here with its larger radius.
  leader->Player()->StartBonus(type, {duration, radius * K(), defaultRadius, sprite, permanentEffect});
}
void BonusRadius::Describe(engine::Type& type) {
  type.Field("radius", &BonusRadius::radius);
  type.Field("defaultRadius", &BonusRadius::defaultRadius);
}
ENGINE_TYPE(BonusRadius)
ENGINE_TYPE(BonusMagnet)

void BonusSpeed::Get(ColliderInfo* leader) {
  BonusCrowd::Get(leader);
  leader->Player()->StartBonus(type, {duration, speed * K(), defaultSpeed, sprite, permanentEffect});
}
void BonusSpeed::Describe(engine::Type& type) {
  type.Field("speed", &BonusSpeed::speed);
  type.Field("defaultSpeed", &BonusSpeed::defaultSpeed);
}
ENGINE_TYPE(BonusSpeed)

void BonusUniversal::Get(ColliderInfo* leader) {
  BonusCrowd::Get(leader);
  // With no value to pass, the type alone tells the player's crowd what to start.
  leader->Player()->StartBonus(type, {duration, sprite, permanentEffect});
}
ENGINE_TYPE(BonusUniversal)

void BonusPlus10::Get(ColliderInfo* leader) {
  BonusCrowd::Get(leader);
  // The fraction is cut off: 10 people at a factor of 1.25 make 12.
  const auto people = static_cast<int32_t>(static_cast<float>(count) * K());
  // Team -1 makes them neutral, and they appear where the bonus lay.
  if (IAIDispacther* bots = AIDispacther()) bots->SpawnBots(transform->Position(), -1, people);
}
void BonusPlus10::Describe(engine::Type& type) { type.Field("count", &BonusPlus10::count); }
ENGINE_TYPE(BonusPlus10)

void BonusReward::Get(ColliderInfo* leader) {
  BonusCrowd::Get(leader);
  // The base has already removed the bonus, so one that a bot takes is gone for the player as
  // well.
  if (!leader->Player()->IsMine() || !reward) return;
  // Scaled before Pay, so that the payment works with the new amount.
  reward->SetAmount(reward->amount * K());
  reward->Pay(Payer(), {}, 1);
}
void BonusReward::Describe(engine::Type& type) { type.Field("reward", &BonusReward::reward); }
ENGINE_TYPE(BonusReward)

}  // namespace Morvik
