#pragma once

#include <cstdint>

#include "core/services/IStatic.h"
#include "engine/objects/Map.h"

namespace Morvik {

class TeamNet;

// The rules of a shooter's match.
class IGameRules : public virtual IStatic {
 public:
  // By their ids; none while there are no rules.
  virtual engine::Map<int32_t, Ref<TeamNet>>* Teams() = 0;
};

}  // namespace Morvik
