/*
 * Appends the points of a line to a list in world space, sending them through the object's
 * transform unless they are in the world already.
 */
#include "engine/graphics/renderers/LineRenderer.h"

#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace engine {

void LineRenderer::AddPoints(std::vector<Vector3>& world) const {
  for (const Vector3& point : points) world.push_back(isInWorld ? point : transform->PointToWorld(point));
}

void LineRenderer::Describe(engine::Type& type) {
  type.Field("points", &LineRenderer::points);
  type.Field("isInWorld", &LineRenderer::isInWorld);
}
ENGINE_TYPE(LineRenderer)

}  // namespace engine
