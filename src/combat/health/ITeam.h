#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace Morvik {

// Something that belongs to a team: hit points, a weapon, a shell.
class ITeam : public virtual engine::Interface {
 public:
  virtual int32_t Team() = 0;
  virtual void SetTeam(int32_t team) = 0;
};

}  // namespace Morvik
