#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <string_view>
#include <thread>

#include "engine/Client.h"
#include "engine/FileSystem.h"
#include "engine/Text.h"

namespace {

constexpr std::string_view usage = R"(Usage: run [OPTION...]
  --project NAME  the game to run: a folder of content/
  --scene PATH    the first scene, in place of "boot"
  --headless      without a window
  --frames N      end after N frames; headless, these take 1/60 s of game time each and run as fast as they can
)";

constexpr double frameLength = 1 / 60.0;

struct Options {
  std::string project;
  std::string scene = "boot";
  bool headless = false;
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
  client.scenes.Load(options.scene);

  using Clock = std::chrono::steady_clock;
  const bool isTimed = !options.headless || options.frames == 0;
  Clock::time_point last = Clock::now();
  for (int32_t frame = 1; !client.IsQuitRequested() && !stopSignal; frame++) {
    double seconds = frameLength;
    if (isTimed) {
      std::this_thread::sleep_until(last + std::chrono::duration<double>(frameLength));
      const Clock::time_point now = Clock::now();
      seconds = std::chrono::duration<double>(now - last).count();
      last = now;
    }
    client.Frame(seconds);
    if (client.scenes.Name().empty()) return 1;  // the log says why
    if (frame == options.frames) break;
  }
  return 0;
}
