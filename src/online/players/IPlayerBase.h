#pragma once

#include <cstdint>

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"

namespace Morvik {

class ReferenceRewardPlace;
class ReferenceRewardStats;

// What a table of results shows of a player.
class IPlayerBase : public virtual engine::Interface {
 public:
  // This client's own player.
  virtual bool IsMine() = 0;
  virtual void SetIsMine(bool isMine) = 0;
  // His place, from 1.
  virtual int32_t Position() = 0;
  // For what he did, and for his place.
  virtual ReferenceRewardStats* Reward() = 0;
  virtual ReferenceRewardPlace* RewardPlace() = 0;
  virtual int32_t Power() = 0;
  virtual bool IsDead() = 0;
  virtual engine::Color Color() = 0;
};

}  // namespace Morvik
