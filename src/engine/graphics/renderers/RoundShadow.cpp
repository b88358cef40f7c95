#include "engine/graphics/renderers/RoundShadow.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Scenery.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "engine/scene/Transform.h"

namespace engine {

void RoundShadow::MeasureAll() {
  for (RoundShadow* shadow : Client::Current().Of<Scenery>().shadows) shadow->Measure();
}

void RoundShadow::Measure() {
  // A walk over even ground is measured at each short stride, a jump or a stair in each frame.
  constexpr float stride = 0.25f, rise = 0.01f;
  const Vector3 place = transform->Position(), way = place - measuredAt_;
  if ((way.Length() < stride && std::abs(way.y) < rise) || !IsVisible()) return;
  measuredAt_ = place;
  // The ray begins inside the figure's own collider, and so doesn't hit that.
  constexpr float above = 0.3f, depth = 50;
  const std::optional<RayHit> ground =
      Physics::CastRay({place + Vector3::Up() * above, Vector3::Down()}, depth, Layers::Usual(), false);
  height_ = ground ? std::clamp(ground->distance - above, 0.0f, maxHeight) : 0;
}

void RoundShadow::WhenEnabled() {
  Renderer::WhenEnabled();
  Client::Current().Of<Scenery>().shadows.push_back(this);
}

void RoundShadow::WhenDisabled() {
  Renderer::WhenDisabled();
  std::erase(Client::Current().Of<Scenery>().shadows, this);
}

void RoundShadow::Describe(engine::Type& type) {
  type.Field("size", &RoundShadow::size);
  type.Field("darkness", &RoundShadow::darkness);
  type.Field("lift", &RoundShadow::lift);
}
ENGINE_TYPE(RoundShadow)

}  // namespace engine
