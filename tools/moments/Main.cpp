#include <gtest/gtest.h>

#include <cstdio>
#include <map>
#include <stdexcept>
#include <string>
#include <vector>

#include "Moments.h"
#include "engine/objects/Log.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {

// Replaces the engine's own: who makes pictures only cares for faults.
void PrintLogLine(const LogLine& line) {
  if (line.isFault) std::fprintf(stderr, "%s\n", line.text.c_str());
}

}  // namespace engine

namespace {

const std::map<std::string, void (*)(Morvik::Picture&)> moments = {
    {"arena", Morvik::ShowArena},       {"corvandel", Morvik::ShowCorvandel},
    {"crowd", Morvik::ShowCrowd},       {"farm", Morvik::ShowFarm},
    {"hero", Morvik::ShowHero},         {"krv", Morvik::ShowKrv},
    {"launch", Morvik::ShowLaunch},     {"merge", Morvik::ShowMerge},
    {"pellock", Morvik::ShowPellock},   {"plimsk", Morvik::ShowPlimsk},
    {"skelvane", Morvik::ShowSkelvane}, {"skelvane-camp", Morvik::ShowSkelvaneCamp},
    {"taxi", Morvik::ShowTaxi},         {"wendrake", Morvik::ShowWendrake},
};

}  // namespace

// For tools/pictures, which starts it in the project's folder with the names of the pictures.
int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  testing::FLAGS_gtest_throw_on_failure = true;  // the helpers of the tests check what they do
  // Nothing of the user's is read or written.
  const engine::TemporaryFolder home;
  setenv("XDG_DATA_HOME", home.Path().c_str(), true);
  std::vector<std::string> names(arguments + 1, arguments + count);
  if (names.empty()) {
    for (const auto& [name, show] : moments) names.push_back(name);
  }
  bool isWell = true;
  for (const std::string& name : names) {
    try {
      if (!moments.contains(name)) throw std::runtime_error("There is no such picture");
      Morvik::Picture picture;
      moments.at(name)(picture);
      const std::string file = "docs/pictures/" + name + ".jpg";
      picture.WriteJpeg(file);
      std::puts(file.c_str());
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s: %s\n", name.c_str(), error.what());
      isWell = false;
    }
  }
  return isWell ? 0 : 1;
}
