/*
 * Builds the console's text for typed commands and for log lines. Both begin with the time at
 * which the entry was made, and log entries can add the lines of their call stack.
 */
#include "core/console/History.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/scene/Client.h"

namespace Morvik {

History::History(std::string message)
    : message(std::move(message)), dateTime(engine::Client::Current().clock.Local()) {}

std::string History::DatePart() const {
  return ExtensionMethods::Color("[" + ExtensionMethods::GetTimeString(dateTime) + "] ", "cyan");
}

std::string HistoryCheat::HistoryString() const {
  return DatePart() + message +
         ExtensionMethods::Color(isOk ? " - done" : " - not found!", isOk ? "green" : "red");
}

std::string HistoryLog::HistoryString() const {
  // The link is empty if the line had no object or that object is gone by now; the line then names
  // no source.
  if (!context) return DatePart() + message;
  return DatePart() + message + " from " +
         ExtensionMethods::Color(ExtensionMethods::GetName(context), "yellow");
}

std::vector<std::string> HistoryLog::Stack(size_t startIndex) const {
  // The bound check keeps the start iterator inside the vector: from index 5, a stack of 7 lines
  // gives the last two and one of 4 gives none.
  if (!showStack || startIndex >= stack.size()) return {};
  return {stack.begin() + static_cast<ptrdiff_t>(startIndex), stack.end()};
}

}  // namespace Morvik
