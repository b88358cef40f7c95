#pragma once

#include <string>
#include <vector>

namespace engine {

// Looks for faults in content as the game would meet them.
class ContentChecker {
 public:
  // Reads everything in a content folder, for the common part alone and for each project. A fault is one
  // line, with file, line and column: "content/farm/Barn.json:3:14: ...".
  static std::vector<std::string> Check(const std::string& contentFolder);
  // The same for one project and the common files that it uses; "" is the common part alone.
  static std::vector<std::string> Check(const std::string& contentFolder, const std::string& project);
  // Only the files of a folder that lies over the common content, or over that of a project.
  static std::vector<std::string> CheckOverlay(const std::string& folder, const std::string& contentFolder,
                                               const std::string& project = {});
  // Fields of registered classes that content can't fill, because the record that they refer to isn't
  // registered.
  static std::vector<std::string> CheckTypes();
};

}  // namespace engine
