/*
 * Turns the paths of a record into loaded assets. GetSprite asks the atlas when both its path and
 * its sprite id are set, and otherwise loads the path that GetIcon builds from Icon and the parts.
 */
#include "data/references/ReferenceIcon.h"

#include "core/services/BehaviourBase.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Type.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {

engine::Sprite* ReferenceIcon::GetSprite(const std::vector<std::string>& parts) {
  return spriteFromAtlas.IsSet() ? spriteFromAtlas.GetSprite(parts) : Load<engine::Sprite>(GetIcon(parts));
}

std::string ReferenceIcon::Variant(std::string name, const std::vector<std::string>& parts) {
  // "sword" with {"slot", "lock"} grows to "sword_slot", then to "sword_slot_lock"; without parts
  // the name stays as it is.
  for (const std::string& part : parts) name += "_" + part;
  return name;
}

engine::Object* ReferenceIcon::Load(const std::type_info& asset, const std::string& path) {
  if (path.empty()) return nullptr;
  IResourcesLoader* loader = BehaviourBase::ResourcesLoader();
  return loader ? loader->DoLoad(asset, path) : engine::Resources::Load(path, asset);
}

void ReferenceIcon::Describe(engine::Type& type) {
  type.Stored("icon", &ReferenceIcon::icon);
  type.Stored("iconGroup", &ReferenceIcon::iconGroup);
  type.Field("spriteFromAtlas", &ReferenceIcon::spriteFromAtlas);
}
ENGINE_TYPE(ReferenceIcon)

}  // namespace Morvik
