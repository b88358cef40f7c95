#include "engine/graphics/RoundShadow.h"

#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Transform.h"

namespace engine {

// Here and not while drawing, so that the physics is asked the same with and without a screen.
void RoundShadow::EachFrame() {
  const Vector3 place = transform->Position();
  if (std::exchange(measuredAt_, place) == place) return;
  // The ray begins inside the figure's own collider, and so doesn't hit that.
  constexpr float above = 0.3f, depth = 50;
  const std::optional<RayHit> ground =
      Physics::CastRay({place + Vector3::Up() * above, Vector3::Down()}, depth, Layers::Usual(), false);
  height_ = ground ? std::clamp(ground->distance - above, 0.0f, maxHeight) : 0;
}

void RoundShadow::Describe(engine::Type& type) {
  type.Field("size", &RoundShadow::size);
  type.Field("darkness", &RoundShadow::darkness);
}
ENGINE_TYPE(RoundShadow)

}  // namespace engine
