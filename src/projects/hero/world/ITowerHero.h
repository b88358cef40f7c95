#pragma once

#include <vector>

#include "core/messages/ISubscriber.h"
#include "engine/objects/Ref.h"

namespace engine {
class Transform;
}

namespace Morvik {

class TowerLevel;

// The tower of the hub.
class ITowerHero : public virtual ISubscriber {
 public:
  virtual std::vector<Ref<TowerLevel>>& TowerBlocks() = 0;
  // Where the hub shows what its next block costs.
  virtual engine::Transform* MenuPoint() = 0;
  virtual void DeactivateAllVisually() = 0;
};

}  // namespace Morvik
