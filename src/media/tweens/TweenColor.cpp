/*
 * Registers the colours and the image with the engine's type; the part's Start only answers `use`.
 */
#include "media/tweens/TweenColor.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void TweenColor::Describe(engine::Type& type) {
  type.Field("startValue", &TweenColor::startValue);
  type.Field("endValue", &TweenColor::endValue);
  type.Field("image", &TweenColor::image);
}
ENGINE_TYPE(TweenColor)

}  // namespace Morvik
