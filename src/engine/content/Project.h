#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/objects/Enum.h"

namespace engine {

ENGINE_ENUM(ScreenShape, int32_t, Portrait, Landscape)

// What a project says of itself: the asset "project" in its folder.
class Project : public Asset {
 public:
  std::string title = "Morvik";  // of its window
  std::string summary;           // one line for --help: what the player does
  ScreenShape shape = ScreenShape::Portrait;
  std::string basedOn;  // another project, whose content serves where its own has nothing

  // That of the current client.
  static Project* Current();
  // The names of all projects in a content folder.
  static std::vector<std::string> All(const std::string& contentFolder);
  // The summary of a project. Unlike Current, this works without a client.
  static std::string SummaryOf(const std::string& contentFolder, const std::string& project);
  // Where the content of a project is looked up: its own folder, those that it is based on, and the common
  // one.
  static std::vector<std::string> Folders(const std::string& contentFolder, const std::string& project);

  static void Describe(engine::Type& type);
};

}  // namespace engine
