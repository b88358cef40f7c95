/*
 * Keeps the list of loadable asset kinds, which static initialisers fill through Register, and
 * reads whole files under a size limit.
 */
#include "engine/content/Asset.h"

#include <filesystem>
#include <stdexcept>

#include "engine/content/ContentFiles.h"

namespace engine {

namespace {

// Made on first use, so registration works in whatever order the files' statics are initialised.
std::vector<AssetKind>& Kinds() {
  static std::vector<AssetKind> kinds;  // filled before main runs
  return kinds;
}

}  // namespace

std::string Asset::ReadBytes(const std::string& file) {
  const auto check = [](uintmax_t size) {
    if (size > 64 << 20) throw std::runtime_error("It is larger than 64 MB");
  };
  std::error_code error;
  // Turns away a large file before it is read into memory; when the size can't be told, the later
  // check decides.
  if (const uintmax_t size = std::filesystem::file_size(file, error); !error) check(size);
  std::string bytes;
  if (FileResult result = ContentFiles::Read(file, bytes); !result)
    throw std::runtime_error(result.Message());
  check(bytes.size());  // of a file in a bundle
  return bytes;
}

const std::vector<AssetKind>& AssetKind::All() { return Kinds(); }

bool AssetKind::Register(AssetKind kind) {
  Kinds().push_back(std::move(kind));
  return true;
}

}  // namespace engine
