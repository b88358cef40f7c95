#include "engine/outside/hosting/UserKey.h"

#include <sys/file.h>

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <vector>

#include "engine/device/Mishaps.h"
#include "engine/files/Crypto.h"
#include "engine/files/Descriptor.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/outside/hosting/SecretFile.h"

namespace engine {

namespace {

constexpr size_t digits = 64;
// Two keys have some four digits in common. A damaged one has most of its own.
constexpr size_t mostDamagedDigits = 16;

// An editor may have added a line's end, which then belongs to the secret.
bool IsKey(const std::string& text) {
  const std::string key = Text::Trim(text);
  return key.size() == digits && key.find_first_not_of("0123456789abcdef") == key.npos;
}

bool IsDamaged(const std::string& key, const std::string& copy) {
  const std::string own = Text::Trim(key), kept = Text::Trim(copy);
  size_t different = 0;
  for (size_t i = 0; i < digits; i++) different += own[i] != kept[i];
  return different > 0 && different <= mostDamagedDigits;
}

// The copy ends with a checksum, so that of two files that differ the right one is known.
std::string WithChecksum(const std::string& key) { return key + " " + Crypto::ToHex(Crypto::Md5(key)); }

std::optional<std::string> ReadCopy(const std::string& path) {
  std::string text;
  if (!FileSystem::Read(path, text)) return std::nullopt;
  std::string key = text.substr(0, text.rfind(' '));
  return IsKey(key) && text == WithChecksum(key) ? std::optional(std::move(key)) : std::nullopt;
}

// What a file held before is kept beside it.
std::string SetAside(const std::string& path) {
  std::string newPath;
  return FileSystem::SetAside(path, newPath) ? "; the old file is now " + newPath : "";
}

// The folder of the game that starts now is there already, but without saves if it is the first time.
bool HasPlayedOnServers(const std::string& folder) {
  std::vector<std::string> names;
  FileSystem::List(folder, names);
  return std::ranges::any_of(names, [&](const std::string& name) {
    return Text::Contains(name, "@") && FileSystem::Exists(folder + "/" + name + "/player");
  });
}

}  // namespace

std::string UserKey::Load(const std::string& folder) {
  const std::string path = folder + "/user.key", copyPath = path + ".copy";
  FileSystem::MakeFolder(folder);
  // Of several clients that start at once, one makes or restores it for all.
  const Descriptor lock(path + ".lock", O_RDONLY | O_CREAT);
  flock(lock, LOCK_EX);

  std::string key;
  const FileResult read = FileSystem::Read(path, key);
  const std::optional<std::string> copy = ReadCopy(copyPath);
  if (read && IsKey(key) && !(copy && IsDamaged(key, *copy))) {
    if (copy == key) return key;
    if (copy) Log::Warning("Another " + path + " has been put in place" + SetAside(copyPath));
    SecretFile::Replace(copyPath, WithChecksum(key));
    return key;
  }

  const std::string problem = read ? path + " is damaged" : read.Message();
  if (copy) {
    Log::Fault(problem + ". It is restored from " + copyPath + SetAside(path));
    Mishaps::Report(Mishap::FileRestored);
    SecretFile::Replace(path, *copy);
    return *copy;
  }
  if (!read && !read.IsMissing()) throw std::runtime_error(problem);
  if (read || HasPlayedOnServers(folder)) {
    Log::Fault(problem + ". Servers take you for a new player until you put the old one back" +
               SetAside(path));
    Mishaps::Report(Mishap::AccountLost);
  }
  key = Crypto::ToHex(Crypto::RandomBytes(digits / 2));
  SecretFile::Replace(path, key);
  SecretFile::Replace(copyPath, WithChecksum(key));
  return key;
}

}  // namespace engine
