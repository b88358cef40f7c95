#pragma once

#include <cstdint>

#include "core/services/IStatic.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

class IFractured;

// Lets things break on all clients alike, by their ids.
class IFracturedContainer : public virtual IStatic {
 public:
  virtual void AddFracturedObject(IFractured* obj) = 0;
  // Only tells the network; false for an unknown id.
  virtual bool ExplosionRequest(int32_t id, const engine::Vector3& point, float force, float radius) = 0;
  virtual void ExplosionReceive(int32_t id, const engine::Vector3& point, float force, float radius) = 0;
};

}  // namespace Morvik
