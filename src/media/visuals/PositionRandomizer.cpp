/*
 * Draws one place at random and moves the object there, with a random offset on each axis within
 * that place's own limits.
 */
#include "media/visuals/PositionRandomizer.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"

namespace Morvik {

void PositionRandomizer::WhenStarted() {
  if (positions.empty()) return;
  size_t drawn = ExtensionMethods::GetRnd(static_cast<int32_t>(positions.size()));
  // The list of limits may be shorter than that of the places: a place without an entry gets a
  // spread of zero.
  engine::Vector3 spread = drawn < delta.size() ? delta[drawn] : engine::Vector3();
  auto within = [](float most) { return ExtensionMethods::GetRndF(most, true); };
  transform->SetPosition(positions[drawn] +
                         engine::Vector3{within(spread.x), within(spread.y), within(spread.z)});
}

void PositionRandomizer::Describe(engine::Type& type) {
  type.Field("positions", &PositionRandomizer::positions);
  type.Field("delta", &PositionRandomizer::delta);
}
ENGINE_TYPE(PositionRandomizer)

}  // namespace Morvik
