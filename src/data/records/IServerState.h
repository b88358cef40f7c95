#pragma once

#include "engine/objects/Object.h"

namespace engine {
class Dictionary;
}  // namespace engine

namespace Morvik {

// A record of which the backend keeps more than an amount.
class IServerState : public virtual engine::Interface {
 public:
  // In the form in which Data::Set gets it, under "inventoryData"; none when there is nothing to keep.
  virtual engine::Dictionary* ServerState() = 0;
};

}  // namespace Morvik
