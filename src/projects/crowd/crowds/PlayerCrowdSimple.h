/*
 * Holds the result of one crowd apart from the crowd itself. It is filled either in one go from a
 * PlayerCrowd or piece by piece through the setters, and is then read through the same kind of
 * interface as a live player.
 */
#pragma once

#include <string>

#include "core/messages/INamedObject.h"
#include "engine/objects/Ref.h"
#include "online/players/IPlayerBase.h"

namespace Morvik {

class PlayerCrowd;

// What the results show of a crowd, as it was at the end of the match.
class PlayerCrowdSimple : public engine::Object, public virtual IPlayerBase, public virtual INamedObject {
 public:
  // Leaves position and power at 0 and both rewards empty until the setters are called. Places in
  // a match count from 1, so 0 is none of them.
  PlayerCrowdSimple() = default;
  explicit PlayerCrowdSimple(PlayerCrowd* player);

  bool IsMine() override { return isMine_; }
  void SetIsMine(bool isMine) override { isMine_ = isMine; }
  int32_t Position() override { return position_; }
  void SetPosition(int32_t position) { position_ = position; }
  ReferenceRewardStats* Reward() override;
  void SetReward(ReferenceRewardStats* reward);
  ReferenceRewardPlace* RewardPlace() override;
  void SetRewardPlace(ReferenceRewardPlace* reward);
  int32_t Power() override { return power_; }
  void SetPower(int32_t power) { power_ = power; }
  bool IsDead() override { return isDead_; }
  void SetIsDead(bool dead) { isDead_ = dead; }
  engine::Color Color() override { return color_; }
  void SetColor(const engine::Color& color) { color_ = color; }
  std::string Name() override { return name_; }
  void SetName(const std::string& name) override { name_ = name; }

 private:
  Ref<ReferenceRewardStats> reward_;
  Ref<ReferenceRewardPlace> rewardPlace_;
  std::string name_;
  engine::Color color_;
  int32_t position_ = 0;
  int32_t power_ = 0;
  bool isMine_ = false;
  bool isDead_ = false;
};

}  // namespace Morvik
