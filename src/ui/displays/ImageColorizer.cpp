/*
 * Applies the scheme's colour with `imageAlpha` on enabling only, so a colour that changes later
 * shows after the next switch off and on. Without a colour or an image nothing is painted.
 */
#include "ui/displays/ImageColorizer.h"

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "media/colors/ColorGetter.h"

namespace Morvik {

void ImageColorizer::WhenEnabled() {
  if (!goImage) goImage = object->Get<engine::Image>();
  if (Color && goImage) goImage->color = Color->Color().WithAlpha(imageAlpha);
}

void ImageColorizer::Describe(engine::Type& type) {
  type.Field("Color", &ImageColorizer::Color);
  type.Field("imageAlpha", &ImageColorizer::imageAlpha);
  type.Field("goImage", &ImageColorizer::goImage);
}
ENGINE_TYPE(ImageColorizer)

}  // namespace Morvik
