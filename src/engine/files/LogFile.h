#pragma once

#include <cstddef>
#include <cstdint>
#include <fstream>
#include <mutex>
#include <string>
#include <string_view>

namespace engine {

// A text file that gets line after line, from any thread. Each stands in it at once, so that the file tells
// what came before a crash; those that a full disk refuses may be missing.
class LogFile {
 public:
  // Begins the file anew. It takes no more lines when it has grown beyond so many bytes.
  explicit LogFile(const std::string& path, size_t longest = SIZE_MAX) : file_(path), longest_(longest) {}

  bool IsOpen() const { return file_.is_open(); }
  void Write(std::string_view line) {
    const std::lock_guard lock(mutex_);
    if (length_ > longest_) return;
    length_ += line.size() + 1;
    file_.clear();  // there may be room again since the last line
    file_ << line << std::endl;
  }

 private:
  std::mutex mutex_;
  std::ofstream file_;
  const size_t longest_;
  size_t length_ = 0;
};

}  // namespace engine
