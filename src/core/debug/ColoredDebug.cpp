/*
 * Colours the bracketed parts of a message and logs the result as information. The version for a
 * single colour wraps the whole message in brackets and goes through the one for a list.
 */
#include "core/debug/ColoredDebug.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"

namespace Morvik {

using engine::Text;

void ColoredDebug::Log(const std::string& message, engine::Object* context,
                       const std::vector<std::string>& colors) {
  auto colored = [&](const std::string& text, size_t color) {
    return ExtensionMethods::FormatString(text, "color:" + colors[color]);
  };
  const std::vector<std::string> parts = Text::Split(message, '[');
  // Two opening brackets give three parts and need two colours. With fewer, both counts are
  // logged, and the message follows whole in the first colour, or plain if there is none.
  if (colors.size() < parts.size() - 1) {
    engine::Log::Info(Text::Format("Parts: {0}; Colors: {1}", parts.size(), colors.size()));
    return engine::Log::Info(colors.empty() ? message : colored(message, 0), context);
  }
  std::string line = parts[0];
  // "[Anna] hit [Ben]" splits into "", "Anna] hit " and "Ben]". Part 0 lies before any bracket and
  // stays plain; part i takes colour i - 1, and the brackets themselves are dropped.
  for (size_t i = 1; i < parts.size(); i++) {
    const std::vector<std::string> pieces = Text::Split(parts[i], ']');
    line += colored(pieces[0], i - 1);
    if (pieces.size() > 1) line += pieces[1];
  }
  engine::Log::Info(line, context);
}

void ColoredDebug::Log(const std::string& message, engine::Object* context, RichColor color) {
  Log("[" + message + "]", context, {ExtensionMethods::ToStringColor(color)});
}

}  // namespace Morvik
