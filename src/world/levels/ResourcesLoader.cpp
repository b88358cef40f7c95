/*
 * A table from path to asset stands in front of the engine's resources.
 */
#include "world/levels/ResourcesLoader.h"

#include "engine/objects/Type.h"

namespace Morvik {

engine::Object* ResourcesLoader::DoLoad(const std::type_info& type, const std::string& resourcePath) {
  auto known = cache_.find(resourcePath);
  // A path has one entry: asking for another type loads again and, if that succeeds, replaces it.
  // An asset that is gone counts as unknown.
  if (known != cache_.end() && *known->second.type == type && known->second.asset) return known->second.asset;
  engine::Object* asset = engine::Resources::Load(resourcePath, type);
  if (asset) cache_.insert_or_assign(resourcePath, Entry{&type, asset});
  return asset;
}

void ResourcesLoader::Unload(const std::string& resourcePath) {
  // An unknown path does nothing.
  if (auto entry = cache_.extract(resourcePath)) engine::Resources::Release(entry.mapped().asset);
}

void ResourcesLoader::UnloadAll() {
  cache_.clear();
  engine::Resources::ReleaseAll();
}

ENGINE_TYPE(ResourcesLoader)

}  // namespace Morvik
