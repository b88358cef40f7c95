#pragma once

#include <stdlib.h>

#include <filesystem>
#include <string>

#include "engine/Client.h"
#include "engine/FileSystem.h"

namespace engine {

// A content folder for one test, gone after it. Files are named from there: "common/Scenes/boot.json".
class ContentFolder {
 public:
  ContentFolder() : path_("/tmp/content.XXXXXX") { mkdtemp(path_.data()); }
  ~ContentFolder() { std::filesystem::remove_all(path_); }
  ContentFolder(const ContentFolder&) = delete;

  const std::string& Path() const { return path_; }
  void Write(const std::string& file, std::string_view text) {
    FileSystem::Replace(path_ + "/" + file, text);
  }

  // For a client of a project that has its content here.
  ClientSettings Settings(std::string project = {}) const {
    ClientSettings settings;
    settings.project = std::move(project);
    settings.contentFolder = path_;
    return settings;
  }
  // The lines of the log, without the folder's own name.
  std::string Lines(const LogRecorder& log) const {
    std::string lines;
    for (std::string line : log.Texts()) {
      for (size_t at; (at = line.find(path_ + "/")) != line.npos;) line.erase(at, path_.size() + 1);
      lines += line + "\n";
    }
    return lines;
  }

 private:
  std::string path_;
};

}  // namespace engine
