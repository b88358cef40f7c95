/*
 * Swaps a caption's colour every 0.4 seconds in a coroutine that ends once the caption is gone.
 */
#include "media/visuals/ClassesTextBlincker.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

Routine ClassesTextBlincker::Blink() {
  while (captionLabel) {
    // Any colour other than red turns red, so a caption of another colour starts with red.
    captionLabel->color =
        captionLabel->color == engine::Color::Red() ? engine::Color::White() : engine::Color::Red();
    co_await Seconds(0.4f);
  }
}

void ClassesTextBlincker::Describe(engine::Type& type) {
  type.Field("captionLabel", &ClassesTextBlincker::captionLabel);
}
ENGINE_TYPE(ClassesTextBlincker)

}  // namespace Morvik
