/*
 * Supplies the parts of a listed map that need more than a field: its icon, loaded from its path
 * at each call, its fixed item type and the table of its own described members.
 */
#include "data/levels/ReferenceScene.h"

#include "engine/graphics/Texture.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

engine::Sprite* ReferenceScene::IconSprite() { return Load<engine::Sprite>(Icon()); }

UIItemType ReferenceScene::ItemType() { return UIItemType::ItemMap; }

void ReferenceScene::Describe(engine::Type& type) {
  type.Stored("picture", &ReferenceScene::picture);
  type.Field("themes", &ReferenceScene::themes);
  type.Stored("isBattle", &ReferenceScene::isBattle);
  type.Stored("location", &ReferenceScene::location);
  // Described as "ID", although the member is called number_.
  type.Field("ID", &ReferenceScene::number_);
}
ENGINE_TYPE(ReferenceScene)
ENGINE_TYPE(ReferenceScenes)

}  // namespace Morvik
