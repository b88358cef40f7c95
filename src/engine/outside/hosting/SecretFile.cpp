#include "engine/outside/hosting/SecretFile.h"

#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <filesystem>
#include <stdexcept>

#include "engine/files/Descriptor.h"
#include "engine/files/FileSystem.h"

namespace engine {

std::string SecretFile::ReadOrMake(const std::string& path, const std::function<std::string()>& make) {
  std::string secret;
  FileResult result = FileSystem::Read(path, secret);
  if (result.IsMissing()) {
    FileSystem::MakeFolder(std::filesystem::path(path).parent_path());
    const std::string beside = path + "." + std::to_string(getpid());
    FileSystem::Delete(beside);
    const Descriptor file(beside, O_WRONLY | O_CREAT | O_EXCL);
    // A link never takes the place of a file that another program has just made.
    const bool isMade = file >= 0 && fchmod(file, S_IRUSR | S_IWUSR) == 0 && file.WriteAt(0, make()) &&
                        fsync(file) == 0 && (link(beside.c_str(), path.c_str()) == 0 || errno == EEXIST);
    result = FileResult(path, isMade ? 0 : errno);
    FileSystem::Delete(beside);
    if (result) result = FileSystem::Read(path, secret);
  }
  if (!result) throw std::runtime_error(result.Message());
  // Everybody knows that one.
  if (secret.empty()) throw std::runtime_error(path + ": The file is empty, and can't keep a secret");
  return secret;
}

}  // namespace engine
