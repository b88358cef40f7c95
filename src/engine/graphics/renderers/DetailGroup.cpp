/*
 * Each frame measures the way to the first camera, picks the level that fits it, and enables the
 * renderers of that level alone. The levels must be sorted by rising distance, since the search
 * stops at the first that is still too far. Being disabled brings back level 0, but not during
 * destruction.
 */
#include "engine/graphics/renderers/DetailGroup.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Scenery.h"
#include "engine/graphics/renderers/Renderer.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

void DetailGroup::Show(size_t level) {
  // Renderers are touched only when the level changes.
  if (std::exchange(shown_, level) == level) return;
  for (size_t i = 0; i < levels.size(); i++) {
    for (const Ref<Renderer>& renderer : levels[i].renderers) {
      if (renderer) renderer->SetEnabled(i == level);
    }
  }
}

void DetailGroup::EachFrame() {
  const std::vector<Camera*>& cameras = Client::Current().Of<Scenery>().cameras;
  if (cameras.empty()) return;
  const float distance = cameras.front()->transform->Position().DistanceTo(transform->Position());
  // With distances 0, 20 and 50, a camera 30 away gets level 1. The distance of level 0 is not
  // read.
  size_t level = 0;
  while (level + 1 < levels.size() && distance >= levels[level + 1].distance) level++;
  Show(level);
}

void DetailGroup::WhenDisabled() {
  if (!IsDestroyed()) Show(0);
}

void DetailGroup::Level::Describe(engine::Type& type) {
  type.Field("distance", &Level::distance);
  type.Field("renderers", &Level::renderers);
}

void DetailGroup::Describe(engine::Type& type) { type.Field("levels", &DetailGroup::levels); }
ENGINE_TYPE(DetailGroup)

}  // namespace engine
