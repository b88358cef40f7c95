#include "app/LogOutput.h"

#include <algorithm>
#include <memory>
#include <ostream>
#include <string_view>

#include "engine/device/Device.h"
#include "engine/files/LogFile.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace Morvik {

namespace {

// What stands between < and >. Anything else there is text, such as "a < b" and "List<int>".
bool IsMarkup(std::string_view tag) {
  constexpr std::string_view plain[] = {"b", "/b", "i", "/i", "/color", "/size"};
  const bool hasValue = tag.starts_with("color=") || tag.starts_with("size=");
  return hasValue ? tag.find('<') == tag.npos : std::ranges::count(plain, tag) > 0;
}

// Whatever a server or another player has written, nothing may steer the terminal.
bool IsControl(char letter) { return (letter >= 0 && letter < ' ' && letter != '\t') || letter == 127; }

std::string PlainText(std::string_view text) {
  std::string plain;
  for (size_t i = 0; i < text.size(); i++) {
    const size_t end = text[i] == '<' ? text.find('>', i) : text.npos;
    if (end != text.npos && IsMarkup(text.substr(i + 1, end - i - 1))) {
      i = end;
    } else if (text[i] == '\n') {
      plain += "\n    ";  // or it would look like an entry of its own
    } else if (!IsControl(text[i])) {
      plain += text[i];
    }
  }
  return plain;
}

}  // namespace

std::string LogOutput::FileOf(engine::Client& client) {
  return client.settings.dataFolder + "/" + client.Of<engine::Device>().product + ".log";
}

void LogOutput::Connect(engine::Client& client, std::ostream& terminal, bool verbose) {
  auto file = std::make_shared<engine::LogFile>(FileOf(client));
  if (!file->IsOpen()) terminal << "The log can't be written to " << FileOf(client) << std::endl;
  client.log.Replace([file, &clock = client.clock, &terminal, verbose](const engine::LogLine& line) {
    const std::string level = line.level == engine::LogLevel::Log ? "" : engine::ToText(line.level) + ": ";
    const std::string text = level + PlainText(line.text);
    file->Write(engine::Text::Format("[{0:f2}] ", clock.RealNowExact()) + text);
    if (verbose || line.isFault) terminal << text << std::endl;
  });
}

}  // namespace Morvik
