/*
 * Makes a folder with a unique name under the temporary directory of the tests when constructed
 * and removes it with all its contents when destroyed, which is why it can't be copied.
 */
#pragma once

#include <gtest/gtest.h>
#include <stdlib.h>

#include <filesystem>
#include <string>

#include "engine/files/FileSystem.h"

namespace engine {

// A folder for one test, gone after it.
class TemporaryFolder {
 public:
  TemporaryFolder() : path_(testing::TempDir() + "test.XXXXXX") {
    // Replaces the X's within path_ itself, so that Path() gives the real name from here on.
    if (!mkdtemp(path_.data())) abort();
  }
  ~TemporaryFolder() { std::filesystem::remove_all(path_); }
  TemporaryFolder(const TemporaryFolder&) = delete;

  const std::string& Path() const { return path_; }
  void Write(const std::string& file, std::string_view text) {
    FileSystem::Replace(path_ + "/" + file, text);
  }

 private:
  std::string path_;
};

}  // namespace engine
