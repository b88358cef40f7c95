/*
 * Holds one bundle's record; Describe registers only the descriptive fields, not the state of
 * loading.
 */
#include "world/levels/AssetBundleData.h"

#include "engine/content/Bundle.h"
#include "engine/objects/Type.h"

namespace Morvik {

engine::Bundle* AssetBundleData::Bundle() { return bundle_; }

void AssetBundleData::SetBundle(engine::Bundle* bundle) {
  bundle_ = bundle;
  // Null leaves both values below as they were, so Progress can be 1 while the bundle is none.
  if (!bundle) return;
  loaded = true;
  Progress = 1;
}

void AssetBundleData::Describe(engine::Type& type) {
  type.Field("path", &AssetBundleData::path);
  type.Field("type", &AssetBundleData::type);
  type.Field("extension", &AssetBundleData::extension);
  type.Field("version", &AssetBundleData::version);
  type.Field("additionalPath", &AssetBundleData::additionalPath);
}
ENGINE_TYPE(AssetBundleData)

}  // namespace Morvik
