#pragma once

#include <vector>

namespace engine {

class Atmosphere;
class Camera;
class Light;
class Renderer;
class RoundShadow;
class TrailRenderer;

// All that takes part in the picture of the world and is switched on: Client::Current().Of<Scenery>(). Each
// enters and leaves its list by itself.
struct Scenery {
  std::vector<Camera*> cameras;  // these three in the order in which they were switched on
  std::vector<Light*> lights;
  std::vector<Atmosphere*> atmospheres;
  std::vector<Renderer*> renderers;  // in no order
  std::vector<RoundShadow*> shadows;
  std::vector<TrailRenderer*> trails;
};

}  // namespace engine
