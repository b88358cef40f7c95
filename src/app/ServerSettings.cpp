/*
 * Checks a server's settings file against the ids that the game's services declare, and hands its
 * text to the backend as title data. Load needs a current client whose scene is already loaded,
 * because KnownSettings collects the ids from components there. The parsed form serves only to
 * find faults: the backend gets the text as it was read, and gets nothing if a single entry is
 * wrong.
 */
#include "app/ServerSettings.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <vector>

#include "data/remote/EngineRemoteSettingsAPI.h"
#include "engine/files/FileSystem.h"
#include "engine/files/Json.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Text.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendTitle.h"
#include "engine/scene/Client.h"
#include "engine/scene/Scenes.h"

namespace Morvik {

namespace {

// What the game takes from outside.
std::vector<std::string> KnownSettings() {
  std::vector<std::string> known;
  for (const auto* service : engine::Client::Current().scenes.All<EngineRemoteSettingsAPI>()) {
    known.insert(known.end(), service->longKeys.begin(), service->longKeys.end());
    known.insert(known.end(), service->testsKeys.begin(), service->testsKeys.end());
  }
  return known;
}

// Or what is wrong.
std::string FaultIn(const engine::Json::Result& read) {
  if (!read) return engine::Text::Format("line {0}: {1}", read.line, read.error);
  auto* settings = As<Dictionary>(read.value.Get<engine::Object>());
  if (!settings) return R"(it should look like {"NAME": 3})";
  const std::vector<std::string> known = KnownSettings();
  for (const auto& [id, value] : *settings) {
    // One unknown id refuses the whole file, so a misspelt name is reported rather than ignored.
    if (std::ranges::count(known, id) == 0) {
      return known.empty() ? "this game has no settings"
                           : engine::Text::Format("there is no \"{0}\". This game has {1}", id,
                                                  engine::Text::Join(known, ", "));
    }
    // The cast finds numbers that don't fit into 32 bits: 4294967301 would become 5, which
    // differs, so it is refused.
    const auto number = value.Get<int64_t>();
    if (!value.Counts<int64_t>() || number != static_cast<int32_t>(number))
      return engine::Text::Format("\"{0}\" must be a whole number of at most nine digits", id);
  }
  return "";
}

}  // namespace

void ServerSettings::Load(const std::string& folder) {
  const std::string path = folder + "/" + file;
  std::string text;
  const engine::FileResult result = engine::FileSystem::Read(path, text);
  if (result.IsMissing()) return;
  if (!result) throw std::runtime_error(result.Message());
  if (const std::string fault = FaultIn(engine::Json::Read(text)); !fault.empty())
    throw std::runtime_error(path + ": " + fault);
  auto& backend = engine::Client::Current().Of<engine::Backend>();
  // Works on a copy and replaces one entry, so that the title's other data survives SetTitle.
  engine::TitleSettings title = backend.Title();
  title.data.set("remoteSettings", text);
  backend.SetTitle(std::move(title));
}

}  // namespace Morvik
