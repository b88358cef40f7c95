#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace engine {

// The shape of a thing, as triangles. Any of it may be written; what is drawn follows at once.
class Mesh : public Asset {
 public:
  std::vector<Vector3> vertices;  // in metres
  std::vector<Vector2> uv;   // places in the texture, one a vertex: (0, 0) is its lower left corner; or empty
  std::vector<Vector2> uv2;  // a second set, for whatever a shader makes of it
  // Three vertices each, clockwise as seen from outside.
  std::vector<int32_t> triangles;

  // From a Wavefront OBJ file. Those are right-handed; x is turned round.
  static Mesh* Read(const std::string& file);
};

}  // namespace engine
