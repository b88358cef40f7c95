/*
 * Loads an atlas by its path and finds sprites in it by name. Sprite goes through GetSprite and
 * that through Atlas, so the atlas is loaded at the first request. A load or search that fails
 * isn't kept and is tried again.
 */
#include "data/references/SpriteFromAtlas.h"

#include "data/references/ReferenceIcon.h"
#include "engine/graphics/SpriteAtlas.h"
#include "engine/objects/Type.h"

namespace Morvik {

engine::SpriteAtlas* SpriteFromAtlas::Atlas() {
  if (!atlas_) atlas_ = ReferenceIcon::Load<engine::SpriteAtlas>(atlasPath);
  return atlas_;
}

engine::Sprite* SpriteFromAtlas::Sprite() {
  if (!sprite_) sprite_ = GetSprite({});
  return sprite_;
}

// Keeps no variants: each call searches the atlas again.
engine::Sprite* SpriteFromAtlas::GetSprite(const std::vector<std::string>& parts) {
  engine::SpriteAtlas* atlas = Atlas();
  return atlas ? atlas->Find(ReferenceIcon::Variant(spriteId, parts)) : nullptr;
}

void SpriteFromAtlas::Describe(engine::Type& type) {
  type.Field("atlasPath", &SpriteFromAtlas::atlasPath);
  type.Field("spriteId", &SpriteFromAtlas::spriteId);
}

}  // namespace Morvik
