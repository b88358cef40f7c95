#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/services/PlainService.h"
#include "engine/objects/Map.h"
#include "engine/objects/Text.h"
#include "world/levels/AssetBundleData.h"
#include "world/levels/IAssetBundlesLoader.h"

namespace engine {
class BundleDownload;
}

namespace Morvik {

// Opens the bundles of a game once, one after the other: from the device where the file is there, else from
// URL/VERSION/PLATFORM/PATH. One that fails stays closed.
class AssetBundlesLoader : public PlainService, public virtual IAssetBundlesLoader {
 public:
  std::string url;
  int64_t bundleVersion = 0;  // of the content as a whole
  std::vector<Ref<AssetBundleData>> bundles;
  bool debug = true;  // traces each step, as errors

  Morvik::StaticType StaticType() override { return StaticType::AssetBundlesLoader; }

  // The mean of all bundles, 0 to 1.
  float SummaryProgress() const;
  // Where bundles stand on the device; empty for a client that keeps no files.
  static std::string LocalFolder();

  void LoadScene(AssetBundleType type, const std::string& scene) override;
  void LoadSceneFullPath(AssetBundleType type, const std::string& scene) override;
  std::vector<std::string> GetAllScenesPath(AssetBundleType type) override;
  std::vector<engine::Object*> DoGetAll(const std::type_info& wanted, AssetBundleType type) override;
  engine::Object* DoGet(const std::type_info& wanted, AssetBundleType type, const std::string& path) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  Routine OpenBundles();
  engine::Bundle* LoadFromFile(const std::string& path);
  Routine LoadFromServer(Ref<AssetBundleData> data);
  Routine FollowProgress(Ref<AssetBundleData> data, Ref<engine::BundleDownload> download);
  void ReportFailure(AssetBundleType type, const std::string& address,
                     const engine::BundleDownload& download);
  // None, and a line that says why, unless the bundle is open.
  AssetBundleData* FindOpen(AssetBundleType type);
  void OpenScene(AssetBundleData& data, const std::string& path);
  template <class... P>
  void Trace(std::string_view pattern, const P&... parameters) {
    if (debug) engine::Log::Error(engine::Text::Format(pattern, parameters...), this);
  }

  // Those whose opening is over, for better or worse; none before the start.
  std::optional<engine::Map<AssetBundleType, Ref<AssetBundleData>>> dictionary_;
};

}  // namespace Morvik
