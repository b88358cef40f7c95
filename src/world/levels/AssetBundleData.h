#pragma once

#include <cstdint>
#include <string>

#include "data/references/AssetBundleType.h"
#include "engine/objects/Ref.h"

namespace engine {
class Bundle;
}

namespace Morvik {

// One bundle that a game wants, and how far it has come.
class AssetBundleData : public engine::Object {
 public:
  std::string path;  // of its file, on the device and on the server
  AssetBundleType type = AssetBundleType::None;
  std::string extension = ".prefab";  // of its assets; for scenes without the dot: "scn"
  int64_t version = 0;                // a download is kept until this changes
  std::string additionalPath;         // the folder of its assets, with its stroke: "units/"
  bool loaded = false;
  float Progress = 0;

  engine::Bundle* Bundle();
  // An open one also counts as loaded and complete.
  void SetBundle(engine::Bundle* bundle);

  static void Describe(engine::Type& type);

 private:
  Ref<engine::Bundle> bundle_;
};

}  // namespace Morvik
