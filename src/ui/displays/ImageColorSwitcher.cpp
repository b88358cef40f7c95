/*
 * Gives the base class an image to paint, looked up on its own object at first need and then kept.
 */
#include "ui/displays/ImageColorSwitcher.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

engine::Graphic* ImageColorSwitcher::Target() {
  if (!goImage) goImage = object->Get<engine::Image>();
  return goImage;
}

void ImageColorSwitcher::Describe(engine::Type& type) { type.Field("goImage", &ImageColorSwitcher::goImage); }
ENGINE_TYPE(ImageColorSwitcher)

}  // namespace Morvik
