/*
 * Keeps the fill amount set by code within 0 to 1, fits the rectangle to the sprite, and describes
 * the image to the type system.
 */
#include "engine/ui/canvas/Image.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {

void Image::SetFillAmount(float amount) { fillAmount_ = Maths::Clamp01(amount); }

void Image::SetNativeSize() {
  // An override sprite decides the size while it is set. Without a sprite the size stays.
  engine::Sprite* sprite = VisibleSprite();
  if (sprite && rectangle) rectangle->SetSize(sprite->area.Size());
}

void Image::Describe(engine::Type& type) {
  type.Field("sprite", &Image::sprite_);
  type.Field("kind", &Image::kind);
  type.Field("fill", &Image::fill);
  type.Field("fillAmount", &Image::fillAmount_);
  type.Method("SetFillAmount", &Image::SetFillAmount);
  type.Method("SetSprite", &Image::SetSprite);
}
ENGINE_TYPE(Image)

}  // namespace engine
