/*
 * Reads, writes, lists and renames files, and reports failures as a FileResult made from errno.
 * Read and List collect into a local value and hand it over only on success. Replace writes a
 * hidden file next to the target under a lock and then renames it over the target, so a reader
 * meets the old content or the new. LockAs settles which of several writers may use that hidden
 * file.
 */
#include "engine/files/FileSystem.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <filesystem>
#include <system_error>

#include "engine/files/Descriptor.h"

namespace engine {

namespace {

// Waits while another client writes the same file. That one has renamed its work by then, so an opened file
// that no longer bears its name is not ours to write: false.
bool LockAs(int file, const std::string& path) {
  // Only an interrupted wait is repeated. After any other failure, as on a file system without
  // locks, the work goes on unlocked.
  while (flock(file, LOCK_EX) != 0 && errno == EINTR) {
  }
  // Inode numbers are unique only within one device, so both are compared.
  struct stat own, named;
  return fstat(file, &own) == 0 && stat(path.c_str(), &named) == 0 && own.st_ino == named.st_ino &&
         own.st_dev == named.st_dev;
}

}  // namespace

FileResult::FileResult(std::string_view path, int error) : error_(error) {
  if (error != 0) message_.append(path).append(": ").append(std::generic_category().message(error));
}

// ENOTDIR means that a part of the way is a file, such as "a" in "a/b".
bool FileResult::IsMissing() const { return error_ == ENOENT || error_ == ENOTDIR; }

FileResult FileSystem::Read(const std::string& path, std::string& content) {
  const Descriptor file(path, O_RDONLY);
  if (file < 0) return {path, errno};
  std::string result;
  // The size is only a hint: files in /proc report 0, so reading goes on until nothing more comes.
  if (struct stat info; fstat(file, &info) == 0) result.reserve(info.st_size);
  char buffer[16384];
  while (true) {
    const ssize_t count = read(file, buffer, sizeof buffer);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) return {path, errno};
    if (count == 0) break;
    result.append(buffer, count);
  }
  content = std::move(result);
  return {};
}

FileResult FileSystem::Replace(const std::string& path, std::string_view content, Flush flush) {
  // The swap would do away with a device or a pipe.
  if (std::error_code unknown; std::filesystem::is_other(path, unknown)) return {path, ENOTSUP};
  // "saves/a.txt" is written as "saves/.a.txt.new". Without a slash, npos + 1 wraps to 0 and the
  // whole path is the name. The same folder keeps both on one file system, which rename needs.
  const size_t slash = path.rfind('/');
  const std::string folder = slash == std::string::npos ? "./" : path.substr(0, slash + 1);
  // Hidden, so that one left by a kill appears in no list; the next write uses it again.
  const std::string beside = folder + "." + path.substr(slash + 1) + ".new";

  while (true) {
    // No O_TRUNC here: another client may still be writing this file, so emptying it waits for the
    // lock.
    const Descriptor file(beside, O_WRONLY | O_CREAT);
    if (file < 0) {
      const int error = errno;
      if (error == ENOENT && !Exists(folder) && MakeFolder(folder)) continue;
      return {path, error};
    }
    // The next round opens the name anew, and creates the file if the other client has renamed it
    // away.
    if (!LockAs(file, beside)) continue;
    // The content is flushed before the rename; otherwise a power failure could leave the new name
    // with incomplete content.
    if (ftruncate(file, 0) != 0 || !file.WriteAt(0, content) || (flush == Flush::Now && fsync(file) != 0) ||
        rename(beside.c_str(), path.c_str()) != 0) {
      // Kept first, since unlink may change errno.
      const int error = errno;
      unlink(beside.c_str());
      return {path, error};
    }
    break;
  }
  if (flush == Flush::Later) return {};
  // From here on the new content is in place; flushing the folder only makes it outlast a power failure.
  const Descriptor directory(folder, O_RDONLY | O_DIRECTORY);
  if (directory >= 0) fsync(directory);
  return {};
}

FileResult FileSystem::SetAside(const std::string& path, std::string& newPath) {
  std::string free = path + ".broken";
  for (int i = 2; Exists(free); ++i) free = path + ".broken" + std::to_string(i);
  if (rename(path.c_str(), free.c_str()) != 0) return {path, errno};
  newPath = std::move(free);
  return {};
}

FileResult FileSystem::Delete(const std::string& path) {
  const FileResult result(path, unlink(path.c_str()) == 0 ? 0 : errno);
  return result.IsMissing() ? FileResult() : result;
}

bool FileSystem::Exists(const std::string& path) { return access(path.c_str(), F_OK) == 0; }

FileResult FileSystem::MakeFolder(const std::string& path) {
  // Its return value is false for a folder that exists already, so only the error code counts.
  std::error_code error;
  std::filesystem::create_directories(path, error);
  return {path, error.value()};
}

FileResult FileSystem::List(const std::string& path, std::vector<std::string>& names) {
  std::error_code error;
  std::vector<std::string> result;
  std::filesystem::directory_iterator entry(path, error);
  for (; !error && entry != std::filesystem::directory_iterator(); entry.increment(error)) {
    std::string name = entry->path().filename().string();
    if (name[0] == '.') continue;
    // An entry whose kind can't be found out is listed as a file.
    std::error_code unknown;
    if (entry->is_directory(unknown)) name += '/';
    result.push_back(std::move(name));
  }
  if (error) return {path, error.value()};
  // The added "/" takes part in the order: "a.txt" comes before "a/".
  std::sort(result.begin(), result.end());
  names = std::move(result);
  return {};
}

bool FileSystem::IsSafe(std::string_view path) {
  // Without the cast, bytes of UTF-8 from 0x80 on would be negative where char is signed, and
  // count as control characters.
  const auto isBad = [](char c) { return static_cast<unsigned char>(c) < 0x20 || c == 0x7F || c == '\\'; };
  if (std::any_of(path.begin(), path.end(), isBad)) return false;
  // With <= the loop also sees the empty part behind a last slash: "a/" fails, as does an empty
  // path.
  for (size_t begin = 0; begin <= path.size();) {
    const size_t end = std::min(path.find('/', begin), path.size());
    const std::string_view part = path.substr(begin, end - begin);
    if (part.empty() || part == "." || part == "..") return false;
    begin = end + 1;
  }
  return true;
}

}  // namespace engine
