#pragma once

#include <memory>
#include <ostream>
#include <string>

#include "engine/objects/Log.h"

namespace Morvik {

// A handler of the log that writes each line into a file with its call stack, for hunting down who logs it:
// `client.log.Replace(FileDebug(path))`.
class FileDebug {
 public:
  // Raises an error when the file can't be written.
  explicit FileDebug(const std::string& path);

  void operator()(const engine::LogLine& line) const;

 private:
  std::shared_ptr<std::ostream> file_;  // handlers are copied
};

}  // namespace Morvik
