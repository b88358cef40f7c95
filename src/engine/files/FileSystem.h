#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Whether something was done to a file, and if not, why: a line fit for the log that names the file.
class FileResult {
 public:
  FileResult() = default;
  // `error` is an errno value, 0 for success.
  FileResult(std::string_view path, int error);

  explicit operator bool() const { return error_ == 0; }
  // The file, or a folder on the way to it, doesn't exist.
  bool IsMissing() const;
  const std::string& Message() const { return message_; }

 private:
  int error_ = 0;
  std::string message_;
};

// Whether a write waits until it would outlast a power failure.
enum class Flush : bool { Now, Later };

// Paths and names are UTF-8 with "/" between folders.
class FileSystem {
 public:
  // `content` stays as it is when the file can't be read whole.
  static FileResult Read(const std::string& path, std::string& content);
  // Writes beside the file and swaps it in when all is on the disk: whenever the client is killed, and also
  // if two clients write at once, the file holds a whole content, the old or the new one.
  static FileResult Replace(const std::string& path, std::string_view content, Flush flush = Flush::Now);
  // Renames a file that its owner can't make sense of to "NAME.broken" (or "NAME.broken2" and so on), so that
  // nothing overwrites it. `newPath` gets its new place.
  static FileResult SetAside(const std::string& path, std::string& newPath);
  // A missing file is no failure.
  static FileResult Delete(const std::string& path);
  static bool Exists(const std::string& path);
  // With all folders above it. One that exists is no failure.
  static FileResult MakeFolder(const std::string& path);
  // Names of the files and folders in a folder, folders with a "/" at the end, in the order of their bytes.
  // Hidden ones (".name") are left out.
  static FileResult List(const std::string& path, std::vector<std::string>& names);

  // Whether a path from outside stays below the folder it is meant for: relative, no part empty, "." or "..",
  // no backslashes and no control characters.
  static bool IsSafe(std::string_view path);
};

}  // namespace engine
