#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Vector3.h"
#include "engine/objects/Object.h"

namespace Morvik::Samples {

class Fighter;

// What a gunner notices and fires at: the fighters and turrets of other teams.
class IOpponent : public virtual engine::Interface {
 public:
  virtual int32_t Team() = 0;
  virtual bool IsAlive() = 0;
  // Where others aim.
  virtual engine::Vector3 Chest() = 0;
  // By the gun with this picture, which fights for the performer.
  virtual void TakeShot(Fighter* performer, float damage, const std::string& gun) = 0;
};

}  // namespace Morvik::Samples
