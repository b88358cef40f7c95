#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

class IMapEntity;
enum class MapType : int32_t;

// Loads levels.
class IScenesManager : public virtual IStatic {
 public:
  virtual bool InBattle() = 0;
  // The map that is loaded, or being loaded.
  virtual IMapEntity* Current() = 0;
  // The id of a map for a new match; from these only, unless the list is empty.
  virtual std::string GetRandom(MapType mapType, const std::vector<std::string>& availables) = 0;
};

}  // namespace Morvik
