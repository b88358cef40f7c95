#include "engine/Asset.h"

namespace engine {

namespace {

std::vector<AssetKind>& Kinds() {
  static std::vector<AssetKind> kinds;  // filled before main runs
  return kinds;
}

}  // namespace

const std::vector<AssetKind>& AssetKind::All() { return Kinds(); }

bool AssetKind::Register(AssetKind kind) {
  Kinds().push_back(std::move(kind));
  return true;
}

}  // namespace engine
