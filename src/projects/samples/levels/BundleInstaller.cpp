/*
 * Packs each listed folder and writes it, under the folder's own name, to where the bundle loader
 * keeps its local files.
 */
#include "projects/samples/levels/BundleInstaller.h"

#include "engine/content/Bundle.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Type.h"
#include "world/levels/AssetBundlesLoader.h"

namespace Morvik::Samples {

void BundleInstaller::WhenCreated() {
  const engine::ClientSettings& settings = engine::Client::Current().settings;
  const std::string target = AssetBundlesLoader::LocalFolder();
  // Without a local folder there is nowhere to install to, so nothing is packed.
  if (target.empty()) return;
  for (const std::string& name : folders) {
    const std::string bytes =
        engine::Bundle::Pack(settings.contentFolder + "/" + settings.project + "/Bundles/" + name);
    // A write that fails is logged and the loop goes on, so the other folders still arrive.
    const engine::FileResult written = engine::FileSystem::Replace(target + "/" + name, bytes);
    if (!written) engine::Log::Error(written.Message(), this);
  }
}

void BundleInstaller::Describe(engine::Type& type) { type.Field("folders", &BundleInstaller::folders); }
ENGINE_TYPE(BundleInstaller)

}  // namespace Morvik::Samples
