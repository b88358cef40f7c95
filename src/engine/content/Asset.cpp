#include "engine/content/Asset.h"

#include <filesystem>
#include <stdexcept>

#include "engine/files/FileSystem.h"

namespace engine {

namespace {

std::vector<AssetKind>& Kinds() {
  static std::vector<AssetKind> kinds;  // filled before main runs
  return kinds;
}

}  // namespace

std::string Asset::ReadBytes(const std::string& file) {
  std::error_code error;
  if (std::filesystem::file_size(file, error) > 64 << 20 && !error) {
    throw std::runtime_error("It is larger than 64 MB");
  }
  std::string bytes;
  if (FileResult result = FileSystem::Read(file, bytes); !result) throw std::runtime_error(result.Message());
  return bytes;
}

const std::vector<AssetKind>& AssetKind::All() { return Kinds(); }

bool AssetKind::Register(AssetKind kind) {
  Kinds().push_back(std::move(kind));
  return true;
}

}  // namespace engine
