/*
 * Turns the arguments of the program into a CommandLine, or ends the program if they ask for help
 * or can't be understood. The reader goes through the words with a single cursor: ReadOption finds
 * out which option it has, and the options with values take them from the same cursor through
 * Value. All refusals go through Refuse, which doesn't return, so the code behind a check can rely
 * on it. The project is settled last, as it depends on several options together.
 */
#include "app/CommandLine.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <utility>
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
  --scene PATH    the first scene, in place of "boot"; without --project, one of content/common/
  --data FOLDER   for the player's files, in place of ~/.local/share/morvik/PROJECT
  --headless      without a window
  --size WxH      of the screen in pixels: 540x960 or 1280x720 in a window, otherwise 1080x1920 or 1920x1080
  --quality N     of the picture, from 0 (coarse) to 4 (best); without a graphics card it is otherwise measured
  --picture FILE  writes the last frame as a PNG, also headless
  --frames N      end after N frames; headless, these take 1/60 s of game time each and run as fast as they can,
                  and the exit code tells of faulty content and of errors that escaped
  --development   with the tools for development: the console, cheats, and warnings about pages
  --phone         reports an Android phone
  --verbose       shows the whole log, not only faulty content and errors that escaped;
                  Morvik.log in the data folder always has it
  --seed N        fixes the random sources
  --check         runs no game: lists what is wrong with the content of --project, or of all projects;
                  the exit code tells of faults
  --pack FOLDER FILE  runs no game: packs the content below FOLDER into the bundle FILE
  --serve [ADDRESS:PORT]  runs no game: lets players on other machines play the project together here, and prints
                  the line for their --server; without an address it listens on all of this machine
  --server LINE   plays on the server that has printed this line
  --room-server   runs no game: serves the rooms of this machine; the first client that needs it starts it
  --help, -h      shows this
)";

// Reads the options from left to right. What it doesn't understand ends the program.
class Reader {
 public:
  // Leaves out the first word, the program's own name. With a count of 0, the range is simply
  // empty.
  Reader(int count, char** arguments, const std::string& contentFolder)
      : words_(arguments + std::min(count, 1), arguments + count),
        projects_(engine::Project::All(contentFolder)),
        help_(std::string(usage) + "\nProjects:\n") {
    // Pads the names to 12 columns, so that the summaries line up: a name of 8 letters gets 4
    // spaces. One of 12 or more still gets a single space.
    for (const std::string& name : projects_)
      help_ += Text::Format("  {0}{1}{2}\n", name, std::string(name.size() < 12 ? 12 - name.size() : 1, ' '),
                            engine::Project::SummaryOf(contentFolder, name));
  }

  // When an option comes twice, the later value replaces the earlier one.
  CommandLine Read() {
    while (next_ < words_.size()) {
      option_ = words_[next_++];
      ReadOption();
    }
    // Returns before a project is filled in, so that an empty one can still stand for all
    // projects.
    if (line_.check) return line_;
    // The server's line decides on the project, even over a --project that was given.
    if (line_.server) line_.project = line_.server->project;
    // A common scene is shown without the pages that a game would put over it.
    const bool isGame = line_.scene == CommandLine().scene && IsProject("skelvane");
    // With neither --project nor --scene this gives skelvane, if that is among the projects; with
    // another scene than the usual one it gives common.
    if (line_.project.empty()) line_.project = isGame ? "skelvane" : "common";
    return line_;
  }

 private:
  // Writes the reason and the help to stderr and ends with 2, whereas --help writes to stdout and
  // ends with 0.
  [[noreturn]] void Refuse(const std::string& why) const {
    std::fprintf(stderr, "%s\n%s", why.c_str(), help_.c_str());
    std::exit(2);
  }

  void ReadOption() {
    // Pointers to members, so a further plain switch or text needs no more than a row in these
    // tables and a line in the usage.
    constexpr std::pair<std::string_view, bool CommandLine::*> switches[] = {
        {"--headless", &CommandLine::headless}, {"--development", &CommandLine::development},
        {"--phone", &CommandLine::phone},       {"--verbose", &CommandLine::verbose},
        {"--check", &CommandLine::check},       {"--room-server", &CommandLine::roomServer},
    };
    constexpr std::pair<std::string_view, std::string CommandLine::*> texts[] = {
        {"--scene", &CommandLine::scene},
        {"--data", &CommandLine::data},
        {"--picture", &CommandLine::picture},
    };
    for (const auto& [name, isOn] : switches) {
      if (option_ == name) return void(line_.*isOn = true);
    }
    for (const auto& [name, text] : texts) {
      if (option_ == name) return void(line_.*text = Value());
    }
    if (option_ == "--project") return ReadProject();
    if (option_ == "--size") return ReadSize();
    if (option_ == "--quality") return ReadQuality();
    if (option_ == "--frames") return void(line_.frames = Number(1));
    if (option_ == "--seed") return void(line_.seed = Number(0));
    if (option_ == "--pack") return ReadPack();
    if (option_ == "--serve") return ReadServe();
    if (option_ == "--server") return ReadServer();
    // Whatever has matched nothing so far is refused here, which leaves only the two forms of help
    // for the lines below. They end the program at once, so words after them are never read.
    if (option_ != "--help" && option_ != "-h") Refuse("There is no option \"" + option_ + "\"");
    std::fputs(help_.c_str(), stdout);
    std::exit(0);
  }

  void ReadProject() {
    line_.project = Value();
    // "common" is accepted even if it isn't in the list of projects.
    if (!IsProject(line_.project) && line_.project != "common")
      Refuse("There is no project \"" + line_.project + "\"");
  }

  void ReadSize() {
    const std::vector<std::string> sides = Text::Split(Value(), 'x');
    // A wrong number of parts and a side that is no number both become 0, which the check then
    // refuses. So "540x960x2", with three parts, fails just as "540x" does.
    const auto side = [&](size_t i) {
      const int32_t length = sides.size() == 2 ? Text::ParseInt32(sides[i]).value_or(0) : 0;
      if (length < 1 || length > engine::Texture::maxSide)
        Refuse("--size needs a width and a height, such as 540x960");
      return length;
    };
    line_.width = side(0);
    line_.height = side(1);
  }

  void ReadQuality() {
    line_.quality = Number(0);
    // Number has already refused what is below 0, so only the upper end is left to check.
    if (line_.quality > static_cast<int32_t>(engine::Detail::Best)) Refuse("--quality goes from 0 to 4");
  }

  void ReadPack() {
    line_.packFolder = Value();
    // The order of these two calls is the order of the words: first the folder, then the file.
    line_.packFile = Value();
  }

  void ReadServe() {
    line_.serve = engine::HttpsServer::Place{.address = "0.0.0.0", .port = usualPort};
    // The address may be left out. At the end of the words, or before a word that starts with a
    // dash, the place set above stays, on all addresses and the usual port.
    if (next_ == words_.size() || words_[next_].starts_with('-')) return;
    const std::vector<std::string> parts = Text::Split(Value(), ':');
    // Anything but two parts with a number as the second gives -1 and is refused. Port 0 passes,
    // since -1 is what stands for a mistake.
    const int32_t port = parts.size() == 2 ? Text::ParseInt32(parts[1]).value_or(-1) : -1;
    if (port < 0 || port > UINT16_MAX)
      Refuse("--serve needs an address and a port, such as 192.168.1.5:7714");
    line_.serve->address = parts[0];
    line_.serve->port = static_cast<uint16_t>(port);
  }

  void ReadServer() {
    line_.server = engine::ServerAddress::Read(Value());
    // The line may be well formed and still name a project that this machine doesn't have, which
    // is refused too.
    if (!line_.server || !IsProject(line_.server->project))
      Refuse("--server needs the whole line that the server has printed");
  }

  bool IsProject(const std::string& name) const { return std::ranges::count(projects_, name) > 0; }

  // The next one of the option.
  std::string Value() {
    // An empty word counts as missing. One that starts with a dash is taken as the value, unlike
    // in ReadServe.
    if (next_ == words_.size() || words_[next_].empty()) Refuse(option_ + " needs a value");
    return words_[next_++];
  }

  // The least value is part of what is allowed: --frames asks for 1, so 0 is refused there, while
  // --seed takes it.
  int32_t Number(int32_t least) {
    const std::optional<int32_t> read = Text::ParseInt32(Value());
    if (!read || *read < least) Refuse(Text::Format("{0} needs a whole number from {1} on", option_, least));
    return *read;
  }

  const std::vector<std::string> words_;
  // Points to the next word to be read; ReadOption is called when it is already past the option
  // itself.
  size_t next_ = 0;
  std::string option_;  // that is being read
  const std::vector<std::string> projects_;
  std::string help_;
  CommandLine line_;
};

}  // namespace

CommandLine CommandLine::Read(int count, char** arguments, const std::string& contentFolder) {
  return Reader(count, arguments, contentFolder).Read();
}

}  // namespace Morvik
