/*
 * Finds sprites of the atlas by name, making a sprite when it is first asked for and keeping it in
 * made_. Later changes to an entry don't reach a sprite already made from it.
 */
#include "engine/graphics/SpriteAtlas.h"

#include "engine/objects/Type.h"

namespace engine {

Sprite* SpriteAtlas::Find(std::string_view name) {
  // Keeps made_ as long as `sprites`, which may have grown since the last call; the two are
  // matched by place.
  made_.resize(sprites.size());
  for (size_t i = 0; i < sprites.size(); i++) {
    const Entry& entry = sprites[i];
    if (entry.name != name || !texture) continue;
    if (!made_[i]) {
      Sprite* sprite = Sprite::Create(texture, entry.area, entry.pivot);
      sprite->name = entry.name;
      sprite->border = entry.border;
      sprite->pixelsPerUnit = entry.pixelsPerUnit;
      made_[i] = sprite;
    }
    return made_[i];
  }
  return nullptr;
}

void SpriteAtlas::Entry::Describe(engine::Type& type) {
  type.Field("name", &Entry::name);
  type.Field("area", &Entry::area);
  type.Field("pivot", &Entry::pivot);
  type.Field("border", &Entry::border);
  type.Field("pixelsPerUnit", &Entry::pixelsPerUnit);
}

void SpriteAtlas::Describe(engine::Type& type) {
  type.Field("texture", &SpriteAtlas::texture);
  type.Field("sprites", &SpriteAtlas::sprites);
}
ENGINE_TYPE(SpriteAtlas)

}  // namespace engine
