#pragma once

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <string>
#include <string_view>

namespace engine {

// An open file or folder; closing it also gives up its lock. It is below 0 when it couldn't be opened.
class Descriptor {
 public:
  Descriptor(const std::string& path, int flags) : value_(open(path.c_str(), flags | O_CLOEXEC, 0666)) {}
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;
  ~Descriptor() {
    if (value_ >= 0) close(value_);
  }

  operator int() const { return value_; }

  // False when not all of it could be written; errno says why.
  bool WriteAt(size_t offset, std::string_view content) const {
    while (!content.empty()) {
      const ssize_t written = pwrite(value_, content.data(), content.size(), static_cast<off_t>(offset));
      if (written < 0 && errno == EINTR) continue;
      if (written < 0) return false;
      content.remove_prefix(written);
      offset += written;
    }
    return true;
  }

 private:
  int value_;
};

}  // namespace engine
