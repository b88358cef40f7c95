#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/FileSystem.h"

namespace engine {

class Archive;

// The files of a client's content, on the disk or in an open bundle. A bundle is like one more folder, so
// whoever reads content needn't know where it stands.
class ContentFiles {
 public:
  static bool Exists(const std::string& file);
  static FileResult Read(const std::string& file, std::string& content);
  // Empty for a folder that isn't there.
  static std::vector<std::string> List(const std::string& folder);

  // Gives the folder in which its files stand from now on, with a "/" at the end. The name is for logs.
  static std::string Mount(std::string_view name, std::shared_ptr<const Archive> archive);

 private:
  struct Mounted {
    std::string folder;
    std::shared_ptr<const Archive> archive;
  };

  // The archive in which a path lies, and what is left of the path there; none for the disk.
  static const Archive* Locate(std::string_view& path);

  std::vector<Mounted> mounted_;
};

}  // namespace engine
