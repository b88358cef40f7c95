#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Display.h"
#include "engine/drawing/Drawing.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"
#include "engine/sound/SoundOutput.h"

namespace {

constexpr std::string_view usage = R"(Usage: run [OPTION...]
  --project NAME  the game to run: a folder of content/
  --scene PATH    the first scene, in place of "boot"
  --headless      without a window
  --size WxH      of the screen in pixels: 540x960 in a window, otherwise 1080x1920
  --picture FILE  writes the last frame as a PNG, also headless
  --frames N      end after N frames; headless, these take 1/60 s of game time each and run as fast as they can
)";

constexpr double frameLength = 1 / 60.0;

struct Options {
  std::string project;
  std::string scene = "boot";
  bool headless = false;
  int32_t width = 0, height = 0;  // 0: as usual
  std::string picture;
  int32_t frames = 0;  // 0: until somebody quits
};

[[noreturn]] void Refuse(const std::string& why) {
  std::fprintf(stderr, "%s\n%s", why.c_str(), usage.data());
  std::exit(2);
}

Options ReadOptions(int count, char** arguments) {
  Options options;
  for (int i = 1; i < count; i++) {
    const std::string name = arguments[i];
    const auto value = [&]() -> std::string {
      if (++i == count) Refuse(name + " needs a value");
      return arguments[i];
    };
    if (name == "--project") {
      options.project = value();
      const bool isThere = engine::FileSystem::IsSafe(options.project) &&
                           engine::FileSystem::Exists("content/" + options.project);
      if (!isThere) Refuse("There is no project \"" + options.project + "\"");
    } else if (name == "--scene") {
      options.scene = value();
    } else if (name == "--headless") {
      options.headless = true;
    } else if (name == "--size") {
      const std::vector<std::string> sides = engine::Text::Split(value(), 'x');
      const auto side = [&](size_t i) {
        const int32_t length = i < sides.size() ? engine::Text::ParseInt32(sides[i]).value_or(0) : 0;
        if (length < 1 || length > engine::Texture::maxSide || sides.size() != 2) {
          Refuse("--size needs a width and a height, such as 540x960");
        }
        return length;
      };
      options.width = side(0);
      options.height = side(1);
    } else if (name == "--picture") {
      options.picture = value();
    } else if (name == "--frames") {
      options.frames = engine::Text::ParseInt32(value()).value_or(0);
      if (options.frames <= 0) Refuse("--frames needs a whole number above 0");
    } else if (name == "--help") {
      std::fputs(usage.data(), stdout);
      std::exit(0);
    } else {
      Refuse("There is no option \"" + name + "\"");
    }
  }
  return options;
}

volatile std::sig_atomic_t stopSignal = 0;

}  // namespace

int main(int count, char** arguments) {
  Options options = ReadOptions(count, arguments);
  if (!options.headless && !std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) {
    std::puts("There is no display: running headless");
    options.headless = true;
  }
  std::signal(SIGINT, [](int signal) { stopSignal = signal; });
  std::signal(SIGTERM, [](int signal) { stopSignal = signal; });

  engine::ClientSettings settings;
  settings.project = options.project;
  settings.dataFolder = "data";
  engine::Client client(settings);
  client.clock.SetLongestDelta(1 / 3.0);
  auto& screen = client.Of<engine::Screen>();
  if (!options.headless) {
    screen.width = 540;
    screen.height = 960;
  }
  if (options.width) {
    screen.width = options.width;
    screen.height = options.height;
  }
  std::unique_ptr<engine::Display> display;
  if (!options.headless) {
    try {
      display =
          std::make_unique<engine::Display>(client, options.project.empty() ? "Morvik" : options.project);
    } catch (const std::exception& error) {
      std::printf("No window can be opened (%s): running headless\n", error.what());
      options.headless = true;
    }
  }
  auto& device = client.Of<engine::Device>();
  if (display) {
    device.Connect();
    client.Of<engine::SoundOutput>().Open();
  }
  client.scenes.Load(options.scene);

  using Clock = std::chrono::steady_clock;
  const bool isTimed = !options.headless || options.frames == 0;
  Clock::time_point last = Clock::now();
  for (int32_t frame = 0; frame < options.frames || options.frames == 0;) {
    const bool rests = client.IsPaused() && !device.runInBackground;
    double seconds = frameLength;
    if (isTimed) {
      const double wait = rests                        ? 0.1
                          : device.targetFrameRate > 0 ? 1.0 / device.targetFrameRate
                                                       : frameLength;
      std::this_thread::sleep_until((rests ? Clock::now() : last) + std::chrono::duration<double>(wait));
    }
    if (display) display->Read();
    if (client.IsQuitRequested() || stopSignal) break;
    if (rests && client.IsPaused()) continue;
    if (isTimed) {
      const Clock::time_point now = Clock::now();
      seconds = std::chrono::duration<double>(now - last).count();
      last = now;
    }
    client.Frame(seconds);
    if (display) display->Show();
    if (client.scenes.Name().empty()) return 1;  // the log says why
    frame++;
  }
  if (!options.picture.empty()) {
    const std::string png = client.Of<engine::Drawing>().Draw().EncodePng();
    if (engine::FileResult result = engine::FileSystem::Replace(options.picture, png); !result) {
      std::fprintf(stderr, "%s\n", result.Message().c_str());
      return 1;
    }
  }
  return 0;
}
