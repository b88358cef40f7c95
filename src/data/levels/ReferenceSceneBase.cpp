#include "data/levels/ReferenceSceneBase.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceSceneBase::Keys(RecordKeys& keys) {
  Reference::Keys(keys);
  keys("description", description);
  keys("path", path);
  keys("mapType", mapType);
  keys("leftTopPoint", leftTopPoint);
  keys("rightBottomPoint", rightBottomPoint);
  keys("levelsCount", levelsCount);
  keys("isAvailable", isAvailable);
}

void ReferenceSceneBase::Describe(engine::Type& type) {
  type.Field("description", &ReferenceSceneBase::description);
  type.Field("path", &ReferenceSceneBase::path);
  type.Field("mapType", &ReferenceSceneBase::mapType);
  type.Field("tipsPrefix", &ReferenceSceneBase::tipsPrefix);
  type.Field("tipsCount", &ReferenceSceneBase::tipsCount);
  type.Field("isAvailable", &ReferenceSceneBase::isAvailable);
  type.Field("leftTopPoint", &ReferenceSceneBase::leftTopPoint);
  type.Field("rightBottomPoint", &ReferenceSceneBase::rightBottomPoint);
  type.Field("levelsCount", &ReferenceSceneBase::levelsCount);
  type.Field("requirement", &ReferenceSceneBase::requirement);
}
ENGINE_TYPE(ReferenceSceneBase)

}  // namespace Morvik
