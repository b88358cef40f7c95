#pragma once

#include <cstdint>

#include "engine/graphics/Texture.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Ref.h"
#include "engine/ui/canvas/Graphic.h"

namespace engine {

ENGINE_ENUM(ImageKind, int32_t, Simple, Sliced, Filled)

// From which side a filled image fills; Ring goes round clockwise from the top.
ENGINE_ENUM(ImageFill, int32_t, Left, Right, Bottom, Top, Ring)

// Draws a sprite over its rectangle, or a plain colour without one.
class Image : public Graphic {
 public:
  // Sliced: the sprite's border keeps its size, or its shape if it is only at the sides; the rest stretches.
  // Filled: a part of the sprite. With a border it is sliced into that part, so that a bar keeps both ends.
  ImageKind kind = ImageKind::Simple;
  ImageFill fill = ImageFill::Left;

  engine::Sprite* Sprite() const { return sprite_; }
  void SetSprite(engine::Sprite* sprite) { sprite_ = sprite; }
  // Drawn instead of the sprite while it is set. Copies don't have it.
  engine::Sprite* OverrideSprite() const { return overrideSprite_; }
  void SetOverrideSprite(engine::Sprite* sprite) { overrideSprite_ = sprite; }
  // The one that is drawn.
  engine::Sprite* VisibleSprite() const { return overrideSprite_ ? OverrideSprite() : Sprite(); }

  // How much of a filled image is seen, 0 to 1.
  float FillAmount() const { return fillAmount_; }
  void SetFillAmount(float amount);

  // Gives the rectangle the size of the sprite that is drawn.
  void SetNativeSize();

  static void Describe(engine::Type& type);

 private:
  Ref<engine::Sprite> sprite_;
  Ref<engine::Sprite> overrideSprite_;
  float fillAmount_ = 1;
};

}  // namespace engine
