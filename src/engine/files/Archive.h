#pragma once

#include <cstddef>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Many files in one: the format of bundles. It knows no client, so any thread may read one.
//
// "MRVKBND1" and the number of files; for each the length of its path, its size, its flags, the path and the
// content. Numbers have four bytes, the lowest first.
class Archive {
 public:
  static constexpr size_t maxSize = 512 << 20;  // bytes
  static constexpr size_t maxDepth = 32;        // parts of a path

  struct File {
    std::string_view content;
    bool isScene = false;
  };
  using Files = std::map<std::string_view, File, std::less<>>;  // by path

  // Both raise an exception whose text says what is wrong, and neither takes a path that isn't safe.
  static std::string Write(const Files& files);
  explicit Archive(std::string bytes);
  Archive(const Archive&) = delete;

  const std::string& Bytes() const { return bytes_; }
  const Files& All() const { return files_; }
  // None when there is no such file.
  const File* Find(std::string_view path) const;
  // The names of the files that stand directly in a folder.
  std::vector<std::string> List(const std::string& folder) const;

 private:
  const std::string bytes_;
  Files files_;
};

}  // namespace engine
