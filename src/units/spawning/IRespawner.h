#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace engine {
class Transform;
}  // namespace engine

namespace Morvik {

class Clamper;

// Brings a unit back.
class IRespawner : public virtual engine::Interface {
 public:
  virtual int32_t Team() = 0;
  // The radius that it needs free.
  virtual float ObstructionSize() = 0;
  virtual Clamper* RespawnTime() = 0;
  virtual engine::Vector3 InitialPosition() = 0;
  virtual engine::Quaternion InitialRotation() = 0;
  virtual std::string SpawnTag() = 0;
  virtual void SetSpawnTag(const std::string& tag) = 0;
  virtual engine::Transform* Transform() = 0;
  virtual void PickSpawnPoint() = 0;
};

}  // namespace Morvik
