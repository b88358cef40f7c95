#include "data/levels/ReferenceScene.h"

#include "engine/graphics/Texture.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

engine::Sprite* ReferenceScene::IconSprite() { return Load<engine::Sprite>(Icon()); }

UIItemType ReferenceScene::ItemType() { return UIItemType::ItemMap; }

void ReferenceScene::Keys(RecordKeys& keys) {
  ReferenceSceneBase::Keys(keys);
  keys("picture", picture);
  keys("isBattle", isBattle);
  keys("location", location);
}

void ReferenceScene::Describe(engine::Type& type) {
  type.Field("picture", &ReferenceScene::picture);
  type.Field("themes", &ReferenceScene::themes);
  type.Field("isBattle", &ReferenceScene::isBattle);
  type.Field("location", &ReferenceScene::location);
  type.Field("ID", &ReferenceScene::number_);
}
ENGINE_TYPE(ReferenceScene)
ENGINE_TYPE(ReferenceScenes)

}  // namespace Morvik
