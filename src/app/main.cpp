#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <iostream>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "app/CommandLine.h"
#include "app/LogOutput.h"
#include "app/ServerSettings.h"
#include "engine/content/Bundle.h"
#include "engine/content/ContentChecker.h"
#include "engine/content/Project.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Drawing.h"
#include "engine/files/DataFolder.h"
#include "engine/files/FileSystem.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/backend/BackendStore.h"
#include "engine/outside/hosting/GameServer.h"
#include "engine/outside/hosting/RemoteBackend.h"
#include "engine/outside/hosting/UserKey.h"
#include "engine/outside/rooms/LocalRoomServer.h"
#include "engine/outside/rooms/RoomService.h"
#include "engine/outside/secrets/KeyRing.h"
#include "engine/scene/Client.h"
#include "engine/scene/Restart.h"
#include "engine/sound/SoundOutput.h"

namespace {

using Morvik::CommandLine;

constexpr double frameLength = 1 / 60.0;

volatile std::sig_atomic_t stopSignal = 0;

// Whatever asks the program to end, it ends as for its player, and saves.
void WatchSignals() {
  const auto end = [](int signal) { stopSignal = signal; };
  std::signal(SIGINT, end);
  std::signal(SIGTERM, end);
  // The terminal closes. A program that was started with nohup ignores that, and goes on.
  if (std::signal(SIGHUP, end) == SIG_IGN) std::signal(SIGHUP, SIG_IGN);
  // Whoever reads our output has gone: the game goes on. A handler, unlike SIG_IGN, isn't left to programs
  // that are started from here.
  std::signal(SIGPIPE, [](int) {});
}

// Beside the program, or in the nearest folder above it that has one.
std::string FindContent() {
  std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe");
  while (folder.has_relative_path()) {
    folder = folder.parent_path();
    if (std::filesystem::exists(folder / "content/common")) return folder / "content";
  }
  return "content";
}

void SizeScreen(engine::Screen& screen, const CommandLine& line, bool hasWindow) {
  if (line.width) {
    screen.width = line.width;
    screen.height = line.height;
  } else if (line.project == "common" ||
             engine::Project::Current()->shape == engine::ScreenShape::Landscape) {
    screen.width = hasWindow ? 1280 : 1920;
    screen.height = hasWindow ? 720 : 1080;
  } else {
    screen.width = hasWindow ? 540 : 1080;
    screen.height = hasWindow ? 960 : 1920;
  }
}

// None for a client that runs headless. Without a window nobody could see or end the game, so that is an
// error for all others.
std::unique_ptr<engine::Display> OpenWindow(engine::Client& client, const CommandLine& line) {
  if (line.headless) return nullptr;
  SizeScreen(client.Of<engine::Screen>(), line, true);
  try {
    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY"))
      throw std::runtime_error("there is no display");
    return std::make_unique<engine::Display>(client, engine::Project::Current()->title);
  } catch (const std::exception& error) {
    throw std::runtime_error(std::string("No window can be opened: ") + error.what() +
                             ". With --headless the game runs without one");
  }
}

// False when no scene could be opened.
bool RunFrames(engine::Client& client, engine::Display* display, const CommandLine& line) {
  const auto& device = client.Of<engine::Device>();
  const auto& rooms = client.Of<engine::RoomService>();
  using Clock = std::chrono::steady_clock;
  const bool isTimed = display || line.frames == 0;
  Clock::time_point last = Clock::now();
  for (int32_t frame = 0; frame < line.frames || line.frames == 0;) {
    const bool rests = client.IsPaused() && !device.runInBackground && !rooms.IsActive();
    double seconds = frameLength;
    if (isTimed) {
      const double wait = rests                        ? 0.1
                          : device.targetFrameRate > 0 ? 1.0 / device.targetFrameRate
                                                       : frameLength;
      std::this_thread::sleep_until((rests ? Clock::now() : last) + std::chrono::duration<double>(wait));
      const std::chrono::duration<double> past = Clock::now() - last;
      const double pause = client.Of<engine::Drawing>().Pause() - past.count();
      if (pause > 0 && !rests && !rooms.IsActive()) display->Wait(pause);
    }
    if (display) display->Read();
    if (client.IsQuitRequested() || stopSignal) break;
    if (rests && client.IsPaused()) continue;
    if (isTimed) {
      const Clock::time_point now = Clock::now();
      seconds = std::chrono::duration<double>(now - last).count();
      last = now;
    }
    // Frames that run as fast as they can would outrun the backend's thread, and end before the login.
    if (!isTimed && !client.Of<engine::Backend>().line.IsIdle())
      std::this_thread::sleep_for(std::chrono::duration<double>(frameLength));
    client.Frame(seconds);
    if (display) display->Show();
    if (client.scenes.Name().empty()) return false;  // the log says why
    frame++;
  }
  return true;
}

void WriteFile(const std::string& file, std::string_view bytes) {
  const engine::FileResult result = engine::FileSystem::Replace(file, bytes);
  if (!result) throw std::runtime_error(result.Message());
}

// One for all projects and players of this user.
engine::LocalRoomServer RoomServer() { return engine::LocalRoomServer(engine::DataFolder::Home()); }

// It lets in only who has logged in to the backend.
void ServeRooms() {
  engine::BackendStore backend(engine::BackendStore::HomeFile());
  const auto check = [&](const std::string& appId, const std::string& username, const std::string& token) {
    return backend.CheckToken(appId, username, token) ? std::optional(username) : std::nullopt;
  };
  RoomServer().Run(check, [] { return stopSignal != 0; });
}

// Serves players on other machines until a signal ends it.
void Serve(const CommandLine& line, const std::string& contentFolder) {
  const engine::DataFolder data(
      line.data.empty() ? engine::DataFolder::Home() + "/" + line.project + "-server" : line.data, true);
  // The services of the game's first scene know its title and give it its cloud functions. Then no more
  // frames run, and nobody plays here.
  engine::Client game({.project = line.project, .contentFolder = contentFolder, .development = false});
  game.log.Replace([](const engine::LogLine& fault) {
    if (fault.isFault) std::cerr << fault.text << std::endl;
  });
  game.scenes.Load(line.scene);
  game.Frame(frameLength);
  Morvik::ServerSettings::Load(data.Path());
  engine::GameServer server({.folder = data.Path(), .project = line.project, .place = *line.serve},
                            game.Of<engine::Backend>().AllCalls());
  std::printf("%s\n", server.Address().Line().c_str());
  std::fflush(stdout);
  server.Run([] { return stopSignal != 0; });
  data.AnnounceEnd();
}

// The services of the machine's user, or those of a server.
void ConnectServices(engine::Client& client, const std::optional<engine::ServerAddress>& server) {
  if (server) {
    return engine::RemoteBackend::Join(client, *server, engine::UserKey::Load(engine::DataFolder::Home()));
  }
  client.Of<engine::RoomService>().dial =
      RoomServer().Dialer({std::filesystem::read_symlink("/proc/self/exe"), "--room-server"});
  client.Of<engine::Backend>().line.Connect(
      std::make_shared<engine::BackendStore>(engine::BackendStore::HomeFile()));
}

// Each server has a folder of its own, so that the progress there and that here stay apart.
std::string PlayersFolder(const CommandLine& line) {
  std::string folder = line.data.empty() ? engine::DataFolder::Home() + "/" + line.project : line.data;
  while (folder.size() > 1 && folder.ends_with('/')) folder.pop_back();
  return line.server ? folder + "@" + line.server->fingerprint.substr(0, 8) : folder;
}

// Whether there is nothing wrong with it.
bool CheckContent(const std::string& project, const std::string& contentFolder) {
  const std::vector<std::string> faults =
      project.empty() ? engine::ContentChecker::Check(contentFolder)
                      : engine::ContentChecker::Check(contentFolder, project == "common" ? "" : project);
  for (const std::string& fault : faults) std::puts(fault.c_str());
  if (faults.empty()) std::puts("The content has no faults");
  return faults.empty();
}

// One client, from its start to its end. `restarts` says whether it wants another one in its place.
bool PlayOnce(const CommandLine& line, const std::string& contentFolder, const engine::DataFolder& data,
              bool& restarts) {
  engine::Client client({.project = line.project == "common" ? "" : line.project,
                         .contentFolder = contentFolder,
                         .dataFolder = data.Path(),
                         .development = line.development,
                         .seed = line.seed});
  Morvik::LogOutput::Connect(client, std::cerr, line.verbose);
  client.clock.SetLongestDelta(1 / 3.0);
  ConnectServices(client, line.server);
  if (line.phone) client.Of<engine::Device>().platform = engine::Platform::Android;
  if (line.quality) client.Of<engine::Drawing>().fixedDetail = static_cast<engine::Detail>(*line.quality);
  const std::unique_ptr<engine::Display> display = OpenWindow(client, line);
  if (display) {
    client.Of<engine::Device>().Connect();
    client.Of<engine::KeyRing>().Connect(data.Path());
    client.Of<engine::SoundOutput>().Open();
  } else {
    SizeScreen(client.Of<engine::Screen>(), line, false);
  }

  client.scenes.Load(line.scene);
  const bool hasRun = RunFrames(client, display.get(), line);
  restarts = client.Of<engine::Restart>().IsRequested() && !stopSignal;
  if (restarts) return true;
  data.AnnounceEnd();
  if (!hasRun) return false;

  if (!line.picture.empty()) {
    const engine::Texture& picture = client.Of<engine::Drawing>().Draw();
    if (!client.Of<engine::Drawing>().CanDraw()) return false;  // the log says why
    WriteFile(line.picture, picture.EncodePng());
  }
  const bool isTrial = !display && line.frames > 0;
  return !isTrial || (client.log.Escaped() == 0 && !client.Of<engine::Resources>().HasReported());
}

bool Play(const CommandLine& line, const std::string& contentFolder) {
  const engine::DataFolder data(PlayersFolder(line));
  while (true) {
    bool restarts = false;
    const bool hasSucceeded = PlayOnce(line, contentFolder, data, restarts);
    if (!restarts) return hasSucceeded;
  }
}

}  // namespace

int main(int count, char** arguments) {
  WatchSignals();
  try {
    const std::string contentFolder = FindContent();
    const CommandLine line = CommandLine::Read(count, arguments, contentFolder);
    if (line.roomServer) {
      ServeRooms();
      return 0;
    }
    if (line.serve) {
      Serve(line, contentFolder);
      return 0;
    }
    if (line.check) return CheckContent(line.project, contentFolder) ? 0 : 1;
    if (line.packFile.empty()) return Play(line, contentFolder) ? 0 : 1;
    WriteFile(line.packFile, engine::Bundle::Pack(line.packFolder));
    return 0;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
