/*
 * One routine walks the list of bundles at the start, opens each from a local file or else by
 * download, and then enters its record in the dictionary under its type. The getters and scene
 * loaders go through FindOpen, which searches that dictionary, so a bundle can be used only after
 * the routine has passed it. During a download a second routine copies the progress into the
 * record, and SummaryProgress reads it from there. A lookup that fails is logged and gives null or
 * an empty list.
 */
#include "world/levels/AssetBundlesLoader.h"

#include "core/debug/IDevelopmentInfo.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "engine/content/Bundle.h"
#include "engine/device/Device.h"
#include "engine/objects/Type.h"
#include "engine/outside/download/BundleDownload.h"
#include "ui/pages/IUI.h"

namespace Morvik {

using engine::Log;
using engine::Text;

void AssetBundlesLoader::WhenCreated() {
  PlainService::WhenCreated();
  transform->Root()->object->KeepAcrossScenes();
}

void AssetBundlesLoader::WhenStarted() {
  // Must exist before the routine starts, which writes into it; FindOpen takes its absence as a
  // call before the start.
  dictionary_.emplace();
  Start(OpenBundles());
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
}

float AssetBundlesLoader::SummaryProgress() const {
  float mean = 0;
  // Of four bundles at 1, 1, 0.5 and 0 the shares are 0.25 + 0.25 + 0.125 + 0 = 0.625. An empty
  // list gives 0, since the division is never reached.
  for (const AssetBundleData* data : bundles) mean += data->Progress / static_cast<float>(bundles.size());
  return mean;
}

// Opening

Routine AssetBundlesLoader::OpenBundles() {
  // An index and a held reference stay valid across the wait below, even if the list grows in the
  // meantime.
  for (size_t i = 0; i < bundles.size(); i++) {
    const Ref<AssetBundleData> data = bundles[i];
    data->SetBundle(LoadFromFile(data->path));
    if (!data->Bundle()) {
      Routine download = LoadFromServer(data);
      // The next bundle waits for this one, so a slow download delays those behind it.
      co_await download;
    }
    // Reached after a failed download too: FindOpen then says "not loaded yet", while a type whose
    // turn hasn't come is "not found".
    dictionary_->set(data->type, data);
  }
}

std::string AssetBundlesLoader::LocalFolder() {
  engine::Client& client = engine::Client::Current();
  if (client.Of<engine::Device>().isEditor) return engine::Bundle::ShippedFolder();
  // Without the test an empty data folder would turn into "/assetbundles", at the root of the
  // disk.
  return client.settings.dataFolder.empty() ? "" : client.settings.dataFolder + "/assetbundles";
}

engine::Bundle* AssetBundlesLoader::LoadFromFile(const std::string& path) {
  const std::string folder = LocalFolder();
  // Null sends OpenBundles on to the server.
  if (path.empty() || folder.empty()) return nullptr;
  const std::string file = folder + "/" + path;
  Trace("Try to load from file '{0}': '{1}'", path, file);
  return engine::Bundle::Open(file);
}

Routine AssetBundlesLoader::LoadFromServer(Ref<AssetBundleData> data) {
  // The platform is a part of the address, so without this service there is nothing to ask for.
  // The bundle stays closed and OpenBundles goes on with the next.
  if (!OptionalServices::DevelopmentInfo()) {
    Log::Error("Put 'DevelopmentData' into 'SystemInstantiator' folder! " + object->name, this);
    co_return;
  }
  co_await engine::FrameEnd();
  const std::string address =
      Text::Format("{0}/{1}/{2}/{3}", url, bundleVersion, DevelopmentInfo()->Platform(), data->path);
  // bundleVersion chooses the folder on the server, while the record's own version goes with the
  // download. It is cut to 32 bits, so two versions that differ only above those look the same.
  const Ref<engine::BundleDownload> download =
      New<engine::BundleDownload>(address, static_cast<uint32_t>(data->version));
  Trace("Try to load asset from server '{0}', '{1}'", data->type, address);
  // Runs beside this routine and isn't awaited; it ends by itself when the download is done.
  Start(FollowProgress(data, download));
  download->Send();
  co_await engine::Until(download, &engine::BundleDownload::IsDone);

  if (!download->Result()) ReportFailure(data->type, address, *download);
  data->SetBundle(download->Result());
  // Written after a failure as well: it marks the end of the attempt, not its success.
  Trace(ExtensionMethods::FormatString("Loading done! asset from server '{0}', '{1}'", "color:green"),
        data->type, address);
}

void AssetBundlesLoader::ReportFailure(AssetBundleType type, const std::string& address,
                                       const engine::BundleDownload& download) {
  const auto report = [&](std::string_view what, const std::string& reason) {
    Log::Error(Text::Format("{0} on load '{1}' from '{2}' is '{3}'", what, type, address, reason), this);
  };
  if (download.IsNetworkError()) report("Network Error", download.Error());
  if (download.IsHttpError()) report("HTTP Error", download.Error());
  // When all has arrived and is no bundle, no other line says why.
  const bool isExplained = download.IsNetworkError() || download.IsHttpError();
  report("Bundle is null", isExplained ? "!" : download.Error() + "!");
}

Routine AssetBundlesLoader::FollowProgress(Ref<AssetBundleData> data, Ref<engine::BundleDownload> download) {
  const auto report = [this](AssetBundleData* of, float progress) {
    of->Progress = progress;
    // The cast drops the fraction, so 0.999 is logged as 99%.
    Log::Info(Text::Format("{0}: {1}%", of->type, static_cast<int32_t>(progress * 100)), this);
  };
  while (!download->IsDone()) {
    co_await engine::FrameEnd();
    // Asked again because the download may have finished during the wait, and the final report
    // follows below. A negative progress is skipped and the last value stays.
    if (!download->IsDone() && download->Progress() >= 0) report(data, download->Progress());
  }
  // A failed download ends at 1 too, so SummaryProgress can be complete while a bundle is closed.
  report(data, 1);
}

// Handing out

AssetBundleData* AssetBundlesLoader::FindOpen(AssetBundleType type) {
  // Checked from the outside in: the dictionary, the record, its bundle. Whoever gets a record
  // back can therefore use its bundle without another test.
  if (!dictionary_) {
    Log::Error("Dicionary is null", this);
  } else if (const Ref<AssetBundleData>* data = dictionary_->find(type); !data) {
    Log::Warning(Text::Format("Bundles data '{0}' is not found!", type), this);
  } else if (!(*data)->Bundle()) {
    Log::Error(Text::Format("Bundles data '{0}' is not loaded yet!", type), this);
  } else {
    return *data;
  }
  return nullptr;
}

engine::Object* AssetBundlesLoader::DoGet(const std::type_info& wanted, AssetBundleType type,
                                          const std::string& path) {
  AssetBundleData* data = FindOpen(type);
  if (!data) return nullptr;
  // With the folder "units/" and the extension ".prefab", "Tank" becomes
  // "assets/morvik/_assetbundles/units/tank.prefab". Only `path` is put into lower case; folder
  // and extension go in as they are written.
  const std::string name =
      "assets/morvik/_assetbundles/" + data->additionalPath + Text::ToLower(path) + data->extension;
  Trace("Try to load '{0}': '{1}'", type, name);
  return data->Bundle()->Find(name, wanted);
}

std::vector<engine::Object*> AssetBundlesLoader::DoGetAll(const std::type_info& wanted,
                                                          AssetBundleType type) {
  AssetBundleData* data = FindOpen(type);
  if (!data) return {};
  Trace("Try to loadAll '{0}'", type);
  return data->Bundle()->FindAll(wanted);
}

std::vector<std::string> AssetBundlesLoader::GetAllScenesPath(AssetBundleType type) {
  AssetBundleData* data = FindOpen(type);
  return data ? data->Bundle()->ScenePaths() : std::vector<std::string>();
}

void AssetBundlesLoader::LoadScene(AssetBundleType type, const std::string& scene) {
  // The dot is added here, so "Arena" with the extension "scn" gives
  // "Assets/Morvik/_Scenes/Arena.scn". Unlike in DoGet, the case of the name is kept.
  if (auto* data = FindOpen(type)) OpenScene(*data, "Assets/Morvik/_Scenes/" + scene + "." + data->extension);
}

void AssetBundlesLoader::LoadSceneFullPath(AssetBundleType type, const std::string& scene) {
  if (auto* data = FindOpen(type)) OpenScene(*data, scene);
}

void AssetBundlesLoader::OpenScene(AssetBundleData& data, const std::string& path) {
  const std::vector<std::string>& scenes = data.Bundle()->ScenePaths();
  // Logged before the attempt, so that a path that fails can be compared with what the bundle
  // holds.
  for (size_t i = 0; i < scenes.size(); i++) Log::Info(Text::Format("[{0}]: {1}", i, scenes[i]), this);
  if (!data.Bundle()->LoadScene(path)) {
    Log::Error(Text::Format("Bundle '{0}' does not contain scene '{1}'!", data.type, path), this);
  }
}

void AssetBundlesLoader::Describe(engine::Type& type) {
  type.Field("url", &AssetBundlesLoader::url);
  type.Field("bundleVersion", &AssetBundlesLoader::bundleVersion);
  type.Field("bundles", &AssetBundlesLoader::bundles);
  type.Field("debug", &AssetBundlesLoader::debug);
}
ENGINE_TYPE(AssetBundlesLoader)

}  // namespace Morvik
