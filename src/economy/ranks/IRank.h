#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace engine {
class Sprite;
}

namespace Morvik {

class Clamper;
class ReferenceRewardsUniversal;

// A rank of the player's account.
class IRank : public virtual engine::Interface {
 public:
  // The experience has changed within the rank.
  virtual engine::Event<>& OnUpdate() = 0;
  virtual std::string Name() = 0;
  virtual engine::Sprite* IconSprite() = 0;
  // The experience at which it is reached.
  virtual double Cost() = 0;
  // The player's experience between this rank's cost and the next one's.
  virtual Clamper* Expa() = 0;
  virtual void SetExpa(Clamper* expa) = 0;
  virtual int64_t Level() = 0;
  virtual void SetLevel(int64_t level) = 0;
  virtual ReferenceRewardsUniversal* Rewards() = 0;
  virtual std::string Icon() = 0;
};

}  // namespace Morvik
