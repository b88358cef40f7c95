#pragma once

#include <string>

#include "engine/scene/Client.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {

// A content folder for one test, gone after it. Files are named from there: "common/Scenes/boot.json".
class ContentFolder : public TemporaryFolder {
 public:
  // For a client of a project that has its content here.
  ClientSettings Settings(std::string project = {}) const {
    return {.project = std::move(project), .contentFolder = Path()};
  }
  // The lines of the log, without the folder's own name.
  std::string Lines(const LogRecorder& log) const {
    std::string lines;
    for (std::string line : log.Texts()) {
      for (size_t at; (at = line.find(Path() + "/")) != line.npos;) line.erase(at, Path().size() + 1);
      lines += line + "\n";
    }
    return lines;
  }
};

}  // namespace engine
