#pragma once

#include <cstdint>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace Morvik {

// A unit's identity in the room, and where its owner last had it.
class ISyncLogic : public virtual engine::Interface {
 public:
  // Every event names the unit by this number.
  virtual int32_t ViewID() = 0;
  // The unit of this client's player.
  virtual bool IsMe() = 0;
  // This client runs it: its own unit, and on the master those of the room.
  virtual bool IsLocal() = 0;
  virtual engine::Vector3 Position() = 0;
  virtual engine::Quaternion Rotation() = 0;
};

}  // namespace Morvik
