#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/content/Asset.h"

namespace engine {

// Who walks in a project, and on what: the asset "navigation" in its folder. Lengths are in metres.
class NavigationSettings : public Asset {
 public:
  float radius = 0.5f;  // the distance that paths keep from walls and edges
  float height = 2;
  float stepHeight = 0.4f;
  float slopeLimit = 45;           // degrees
  float reach = 256;               // from the origin along x and z; beyond it there are no paths
  int32_t layers = -1;             // of the colliders that count
  std::vector<std::string> areas;  // numbered from 2, after "Walkable" and "Not Walkable"

  static void Describe(engine::Type& type);
};

}  // namespace engine
