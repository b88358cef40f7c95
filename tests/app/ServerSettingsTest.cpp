/*
 * Loads a settings file as a server does at its start and checks what comes of it. Load returns
 * either the text the title would hand to players or the message of the exception, so one table
 * covers both outcomes.
 */
#include "app/ServerSettings.h"

#include <gmock/gmock.h>

#include "engine/files/FileSystem.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendTitle.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

// What the title then tells its players, or why the server doesn't start.
std::string Load(const std::string& file) {
  TestClient client;
  // These lists declare the known keys and their kinds: longs.length takes a whole number.
  client.Make(
      R"({"EngineRemoteSettingsAPI": {"longKeys": ["longs.length"], "testsKeys": ["tests.colour"]}})");
  const engine::TemporaryFolder folder;
  const std::string path = folder.Path() + "/" + ServerSettings::file;
  // An empty text stands for a folder without the file.
  if (!file.empty()) engine::FileSystem::Replace(path, file);
  try {
    ServerSettings::Load(folder.Path());
  } catch (const std::runtime_error& error) {
    return error.what();
  }
  const std::string* told = client.Of<engine::Backend>().Title().data.find("remoteSettings");
  return told ? *told : "";
}

TEST(ServerSettings, ReachThePlayersOrSayWhatIsWrong) {
  constexpr const char* good = R"({"longs.length": -90, "tests.colour": 1})";
  for (const auto& [file, answer] :
       {std::pair("", ""),
        {good, good},
        {"{\n  \"longs.length\": 90,\n}", "line 3"},
        {"[1]", "should look like"},
        {R"({"longs.lenght": 90})", "no \"longs.lenght\". This game has longs.length, tests.colour"},
        {R"({"longs.length": "90"})", "\"longs.length\" must be a whole number"},
        {R"({"longs.length": 90.5})", "\"longs.length\" must be a whole number"},
        {R"({"longs.length": 3000000000})", "\"longs.length\" must be a whole number"}})
    EXPECT_THAT(Load(file), testing::HasSubstr(answer)) << file;
}

}  // namespace
}  // namespace Morvik
