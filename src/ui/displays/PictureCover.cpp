/*
 * Sizes its image in each frame so that it covers the parent completely and keeps the sprite's
 * proportions; what exceeds the parent sticks out.
 */
#include "ui/displays/PictureCover.h"

#include <algorithm>

#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void PictureCover::WhenCreated() {
  rectangle_ = As<engine::Rectangle>(transform);
  image_ = object->Get<engine::Image>();
}

void PictureCover::EachFrame() {
  const engine::Rectangle* parent = rectangle_ ? rectangle_->Outer() : nullptr;
  const engine::Sprite* sprite = image_ ? image_->VisibleSprite() : nullptr;
  if (!parent || !sprite || sprite->area.width <= 0 || sprite->area.height <= 0) return;
  const engine::Vector2 size = parent->Size();
  // The larger ratio wins: a 1000 by 1000 sprite in a 1920 by 1080 parent gets scale 1.92 and
  // becomes 1920 by 1920.
  const float scale = std::max(size.x / sprite->area.width, size.y / sprite->area.height);
  rectangle_->SetSize({sprite->area.width * scale, sprite->area.height * scale});
}

void PictureCover::Describe(engine::Type&) {}
ENGINE_TYPE(PictureCover)

}  // namespace Morvik
