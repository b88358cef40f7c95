/*
 * Opens the listed bundles from the shipped folder, in their order, and loads the first scene path
 * of each. A bundle that can't be opened ends the whole pass, while one without scenes is logged
 * and passed over.
 */
#include "world/levels/ScenesLoader.h"

#include "engine/content/Bundle.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ScenesLoader::WhenStarted() {
  for (const std::string& name : pathToScenes) {
    engine::Bundle* bundle = engine::Bundle::Open(engine::Bundle::ShippedFolder() + "/" + name);
    if (!bundle)
      return engine::Log::Error(engine::Text::Format("Failed to load AssetBundle '{0}'!", name), this);
    // This test must come first, because front() on an empty list is undefined.
    if (bundle->ScenePaths().empty()) {
      engine::Log::Error(engine::Text::Format("AssetBundle '{0}' has no scene", name), this);
    } else {
      bundle->LoadScene(bundle->ScenePaths().front());
    }
  }
}

void ScenesLoader::Describe(engine::Type& type) { type.Field("pathToScenes", &ScenesLoader::pathToScenes); }
ENGINE_TYPE(ScenesLoader)

}  // namespace Morvik
