/*
 * Passes scene requests on to the loader of asset bundles, which may be absent: a load request
 * then does nothing and the random map is an empty path. GetMapEntity hands such an empty path to
 * the base class. A path that isn't empty is first looked up in the dictionary of maps, and AddMap
 * is called only when that finds nothing.
 */
#include "world/levels/ScenesFromBundles.h"

#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/references/AssetBundleType.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "world/levels/IAssetBundlesLoader.h"

namespace Morvik {

void ScenesFromBundles::LoadLevelMethod(const std::string& sceneName) {
  if (auto* bundles = OptionalServices::AssetBundlesLoader())
    bundles->LoadSceneFullPath(AssetBundleType::Scenes, sceneName);
}

std::string ScenesFromBundles::GetRandomMap() {
  auto* bundles = OptionalServices::AssetBundlesLoader();
  return bundles ? ExtensionMethods::RandomElement(bundles->GetAllScenesPath(AssetBundleType::Scenes)) : "";
}

IMapEntity* ScenesFromBundles::GetMapEntity(const std::string& path) {
  // The bundle had no scene to draw: nothing will arrive, so no loading is announced.
  if (path.empty()) return Scenes::GetMapEntity(path);
  if (const Ref<IMapEntity>* map = MapsDictionary().find(path)) return *map;
  engine::Log::Warning(engine::Text::Format("Scene by name '{0}' is not found!", path), this);
  return AddMap(path);
}

ENGINE_TYPE(ScenesFromBundles)

}  // namespace Morvik
