/*
 * One endless coroutine moves `timer` up and down, and `Paint` turns its position into the alpha
 * of the image. At the top it pauses and turns round; at the bottom it also changes the picture,
 * while that can't be seen.
 */
#include "ui/displays/ImageRandomSetter.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/graphics/Texture.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

void ImageRandomSetter::WhenStarted() {
  if (!image) image = object->Get<engine::Image>();
  if (image) Start(Cycle());
}

Routine ImageRandomSetter::Cycle() {
  PickPicture();
  timer->Reset();
  Paint();
  co_await Seconds(startDelay->RandomValue());
  for (float dir = 1; image;) {
    timer->current += engine::Client::Current().clock.Delta() * dir;
    Paint();
    // Testing the direction as well keeps an end from being handled again right after the turn,
    // while the timer still stands there.
    if (dir > 0 && timer->Peaked()) {
      timer->Refresh();
      dir = -1;
      co_await Seconds(delay->RandomValue());
      co_await NextFrame();
    } else if (dir < 0 && timer->Minimum()) {
      timer->Reset();
      dir = 1;
      PickPicture();
      co_await Seconds(delay->RandomValue());
    } else {
      co_await NextFrame();
    }
  }
}

void ImageRandomSetter::PickPicture() {
  // With three sprites the fourth pick starts a new round, and it may repeat the third. With an
  // empty list the image keeps its picture and still fades.
  if (currentSprites_.empty()) currentSprites_ = sprites;
  if (currentSprites_.empty()) return;
  const std::string path = ExtensionMethods::GetAtRandom(currentSprites_, 0, INT32_MAX, true);
  if (IResourcesLoader* loader = ResourcesLoader()) image->SetSprite(loader->Load<engine::Sprite>(path));
}

void ImageRandomSetter::Paint() {
  // The last step of a fade can carry the timer past its end, so the share is clamped.
  color.a = engine::Maths::Clamp01(timer->Percent());
  image->color = color;
}

void ImageRandomSetter::Describe(engine::Type& type) {
  type.Field("image", &ImageRandomSetter::image);
  type.Field("sprites", &ImageRandomSetter::sprites);
  type.Field("color", &ImageRandomSetter::color);
  type.Field("timer", &ImageRandomSetter::timer);
  type.Field("delay", &ImageRandomSetter::delay);
  type.Field("startDelay", &ImageRandomSetter::startDelay);
}
ENGINE_TYPE(ImageRandomSetter)

}  // namespace Morvik
