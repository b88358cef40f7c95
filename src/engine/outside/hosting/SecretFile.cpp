#include "engine/outside/hosting/SecretFile.h"

#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <stdexcept>

#include "engine/files/Descriptor.h"
#include "engine/files/FileSystem.h"

namespace engine {

namespace {

// A new file beside the path, with the secret in it; `place` brings it there. errno says what has failed.
template <class Place>
bool WriteBeside(const std::string& path, std::string_view secret, const Place& place) {
  const std::string beside = path + "." + std::to_string(getpid());
  FileSystem::Delete(beside);
  const Descriptor file(beside, O_WRONLY | O_CREAT | O_EXCL);
  const bool isDone = file >= 0 && fchmod(file, S_IRUSR | S_IWUSR) == 0 && file.WriteAt(0, secret) &&
                      fsync(file) == 0 && place(beside);
  const int error = errno;
  FileSystem::Delete(beside);
  errno = error;
  return isDone;
}

}  // namespace

std::string SecretFile::ReadOrMake(const std::string& path, const std::function<std::string()>& make) {
  std::string secret;
  FileResult result = FileSystem::Read(path, secret);
  if (result.IsMissing()) {
    FileSystem::MakeFolder(std::filesystem::path(path).parent_path());
    // A link never takes the place of a file that another program has just made.
    const bool isMade = WriteBeside(path, make(), [&](const std::string& beside) {
      return link(beside.c_str(), path.c_str()) == 0 || errno == EEXIST;
    });
    result = FileResult(path, isMade ? 0 : errno);
    if (result) result = FileSystem::Read(path, secret);
  }
  if (!result) throw std::runtime_error(result.Message());
  // Everybody knows that one.
  if (secret.empty()) throw std::runtime_error(path + ": The file is empty, and can't keep a secret");
  return secret;
}

void SecretFile::Replace(const std::string& path, std::string_view secret) {
  const bool isDone = WriteBeside(
      path, secret, [&](const std::string& beside) { return rename(beside.c_str(), path.c_str()) == 0; });
  if (!isDone) throw std::runtime_error(FileResult(path, errno).Message());
}

}  // namespace engine
