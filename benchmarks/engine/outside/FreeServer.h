#pragma once

#include <unistd.h>

#include <filesystem>
#include <memory>
#include <string>

#include "engine/outside/backend/store/Calls.h"
#include "engine/outside/hosting/GameServer.h"

namespace engine {

// Gone with its end.
class BenchmarkFolder {
 public:
  ~BenchmarkFolder() { std::filesystem::remove_all(path); }
  const std::string path =
      std::filesystem::temp_directory_path() / ("morvik-hosting-" + std::to_string(getpid()));
};

// A backend in this process that grants any number of calls.
class FreeServer : private BenchmarkFolder {
 public:
  GameServer::Settings settings{.folder = path,
                                .project = "game",
                                .place = {.address = "127.0.0.1", .port = 0},
                                .calls = {.atOnce = 1e9, .perSecond = 1}};
  GameServer server{settings, MakeCalls()};

 private:
  static std::shared_ptr<const store::Calls> MakeCalls() {
    auto calls = std::make_shared<store::Calls>();
    TitleSettings title;
    title.id = "game";
    calls->title = std::make_shared<const TitleSettings>(std::move(title));
    return calls;
  }
};

}  // namespace engine
