#include "app/CommandLine.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <vector>

#include "engine/content/Project.h"
#include "engine/drawing/Detail.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/Text.h"

namespace Morvik {

namespace {

using engine::Text;

constexpr uint16_t usualPort = 7714;

constexpr const char* usage = R"(Usage: run [OPTION...]
  --project NAME  the game to run; without it, skelvane
  --scene PATH    the first scene, in place of "boot"
  --data FOLDER   for the player's files, in place of ~/.local/share/morvik/PROJECT
  --headless      without a window
  --size WxH      of the screen in pixels: 540x960 or 1280x720 in a window, otherwise 1080x1920 or 1920x1080
  --quality N     of the picture, from 0 (coarse) to 4 (best); without a graphics card it is otherwise measured
  --picture FILE  writes the last frame as a PNG, also headless
  --frames N      end after N frames; headless, these take 1/60 s of game time each and run as fast as they can,
                  and the exit code tells of faulty content and of errors that escaped
  --release       as players get it: without the tools for development
  --phone         reports an Android phone
  --verbose       shows the whole log, not only faulty content and errors that escaped;
                  Morvik.log in the data folder always has it
  --seed N        fixes the random sources
  --pack FOLDER FILE  runs no game: packs the content below FOLDER into the bundle FILE
  --serve [ADDRESS:PORT]  runs no game: lets players on other machines play the project together here, and prints
                  the line for their --server; without an address it listens on all of this machine
  --server LINE   plays on the server that has printed this line
  --room-server   runs no game: serves the rooms of this machine; the first client that needs it starts it
  --help, -h      shows this
)";

}  // namespace

CommandLine CommandLine::Read(int count, char** arguments, const std::string& contentFolder) {
  const std::vector<std::string> projects = engine::Project::All(contentFolder);
  const auto isProject = [&](const std::string& name) {
    return std::count(projects.begin(), projects.end(), name);
  };
  std::string help = std::string(usage) + "\nProjects:\n";
  for (const std::string& name : projects)
    help += Text::Format("  {0}{1}{2}\n", name, std::string(name.size() < 12 ? 12 - name.size() : 1, ' '),
                         engine::Project::SummaryOf(contentFolder, name));
  const auto refuse = [&](const std::string& why) {
    std::fprintf(stderr, "%s\n%s", why.c_str(), help.c_str());
    std::exit(2);
  };

  CommandLine line;
  line.project = isProject("skelvane") ? "skelvane" : "common";
  for (int i = 1; i < count; i++) {
    const std::string name = arguments[i];
    const auto value = [&]() -> std::string {
      if (++i == count || !*arguments[i]) refuse(name + " needs a value");
      return arguments[i];
    };
    const auto number = [&](int32_t least) {
      const std::optional<int32_t> read = Text::ParseInt32(value());
      if (!read || *read < least) refuse(Text::Format("{0} needs a whole number from {1} on", name, least));
      return *read;
    };
    if (name == "--project") {
      line.project = value();
      if (!isProject(line.project) && line.project != "common")
        refuse("There is no project \"" + line.project + "\"");
    } else if (name == "--scene") {
      line.scene = value();
    } else if (name == "--data") {
      line.data = value();
    } else if (name == "--headless") {
      line.headless = true;
    } else if (name == "--size") {
      const std::vector<std::string> sides = Text::Split(value(), 'x');
      const auto side = [&](size_t i) {
        const int32_t length = sides.size() == 2 ? Text::ParseInt32(sides[i]).value_or(0) : 0;
        if (length < 1 || length > engine::Texture::maxSide)
          refuse("--size needs a width and a height, such as 540x960");
        return length;
      };
      line.width = side(0);
      line.height = side(1);
    } else if (name == "--quality") {
      line.quality = number(0);
      if (line.quality > static_cast<int32_t>(engine::Detail::Best)) refuse("--quality goes from 0 to 4");
    } else if (name == "--picture") {
      line.picture = value();
    } else if (name == "--frames") {
      line.frames = number(1);
    } else if (name == "--release") {
      line.release = true;
    } else if (name == "--phone") {
      line.phone = true;
    } else if (name == "--verbose") {
      line.verbose = true;
    } else if (name == "--seed") {
      line.seed = number(0);
    } else if (name == "--pack") {
      line.packFolder = value();
      line.packFile = value();
    } else if (name == "--serve") {
      line.serve = engine::HttpsServer::Place{.address = "0.0.0.0", .port = usualPort};
      if (i + 1 < count && *arguments[i + 1] != '-') {
        const std::vector<std::string> parts = Text::Split(value(), ':');
        const int32_t port = parts.size() == 2 ? Text::ParseInt32(parts[1]).value_or(-1) : -1;
        if (port < 0 || port > UINT16_MAX)
          refuse("--serve needs an address and a port, such as 192.168.1.5:7714");
        line.serve->address = parts[0];
        line.serve->port = static_cast<uint16_t>(port);
      }
    } else if (name == "--server") {
      line.server = engine::ServerAddress::Read(value());
      if (!line.server || !isProject(line.server->project))
        refuse("--server needs the whole line that the server has printed");
    } else if (name == "--room-server") {
      line.roomServer = true;
    } else if (name == "--help" || name == "-h") {
      std::fputs(help.c_str(), stdout);
      std::exit(0);
    } else {
      refuse("There is no option \"" + name + "\"");
    }
  }
  if (line.server) line.project = line.server->project;
  return line;
}

}  // namespace Morvik
