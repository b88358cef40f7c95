/*
 * Resolves a state's colour through its ColorGetter, or white without one; imageAlpha replaces the
 * alpha in both cases, so fading belongs there.
 */
#include "ui/displays/StateColor.h"

#include "engine/objects/Type.h"
#include "media/colors/ColorGetter.h"

namespace Morvik {

engine::Color StateColor::Color() const {
  return (colorG ? colorG->Color() : engine::Color::White()).WithAlpha(imageAlpha);
}

void StateColor::Describe(engine::Type& type) {
  type.Field("state", &StateColor::state);
  type.Field("colorG", &StateColor::colorG);
  type.Field("imageAlpha", &StateColor::imageAlpha);
}
ENGINE_TYPE(StateColor)

}  // namespace Morvik
