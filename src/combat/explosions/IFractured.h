#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace Morvik {

// Something that a blast breaks into pieces.
class IFractured : public virtual engine::Interface {
 public:
  // -1 until it is numbered.
  virtual int32_t Id() = 0;
  virtual std::string Name() = 0;
  virtual void Explode(const engine::Vector3& point, float force) = 0;
  virtual void Explode(const engine::Vector3& point, float force, float radius, bool playSound,
                       bool spawnEffects, bool alsoFree, bool checkStructure) = 0;
};

}  // namespace Morvik
