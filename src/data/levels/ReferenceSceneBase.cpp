/*
 * Registers the members of a loadable map with the engine's type description, some through Stored
 * and the others through Field. The names given here are plain text: renaming a member leaves its
 * key as it was.
 */
#include "data/levels/ReferenceSceneBase.h"

#include "engine/objects/Type.h"

namespace Morvik {

void ReferenceSceneBase::Describe(engine::Type& type) {
  type.Stored("description", &ReferenceSceneBase::description);
  type.Stored("path", &ReferenceSceneBase::path);
  type.Stored("mapType", &ReferenceSceneBase::mapType);
  type.Field("tipsPrefix", &ReferenceSceneBase::tipsPrefix);
  type.Field("tipsCount", &ReferenceSceneBase::tipsCount);
  type.Stored("isAvailable", &ReferenceSceneBase::isAvailable);
  type.Stored("leftTopPoint", &ReferenceSceneBase::leftTopPoint);
  type.Stored("rightBottomPoint", &ReferenceSceneBase::rightBottomPoint);
  type.Stored("levelsCount", &ReferenceSceneBase::levelsCount);
  type.Field("requirement", &ReferenceSceneBase::requirement);
}
ENGINE_TYPE(ReferenceSceneBase)

}  // namespace Morvik
