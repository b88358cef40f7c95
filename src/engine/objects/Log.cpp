/*
 * Turns messages into LogLines and hands each to the handler of the current client, or prints it
 * at once when there is no client. Info, Warning, Error, Fault and Exception all end in the
 * private Write, which picks the receiver. LogRecorder swaps in a handler of its own and puts the
 * former one back when it ends, so recorders on the same log must end in reverse order.
 */
#include "engine/objects/Log.h"

#include <cxxabi.h>
#include <execinfo.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <unordered_map>

#include "engine/scene/Client.h"

namespace engine {

// Takes the lines that nobody else handles. Weak: the tests have one that lets a test fail for an error.
[[gnu::weak]] void PrintLogLine(const LogLine& line) {
  std::FILE* out = line.level >= LogLevel::Error ? stderr : stdout;
  if (line.level == LogLevel::Log) {
    std::fprintf(out, "%s\n", line.text.c_str());
  } else {
    std::fprintf(out, "%s: %s\n", ToText(line.level).c_str(), line.text.c_str());
  }
}

Log::Log() : handler_(&PrintLogLine) {}

void Log::Write(LogLevel level, std::string text, Object* context) {
  // Assert and Exception lines are faults by their level; an Error becomes one only through Fault.
  Write({level, std::move(text), context, level > LogLevel::Error});
}

void Log::Write(const LogLine& line) {
  Client* client = Client::Find();
  if (!client) return PrintLogLine(line);
  Handler handler = client->log.handler_;  // a handler may replace itself
  // An empty handler drops the line.
  if (handler) handler(line);
}

void Log::Info(std::string text, Object* context) { Write(LogLevel::Log, std::move(text), context); }
void Log::Warning(std::string text, Object* context) { Write(LogLevel::Warning, std::move(text), context); }
void Log::Error(std::string text, Object* context) { Write(LogLevel::Error, std::move(text), context); }
void Log::Fault(std::string text, LogLevel level) { Write({level, std::move(text), {}, true}); }

void Log::Exception(std::exception_ptr error, Object* context) {
  std::string text;
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& exception) {
    text = exception.what();
  } catch (...) {
    text = "Unknown error";
  }
  // Counted before the line is written, so the handler already sees the new number.
  if (Client* client = Client::Find()) client->log.escaped_++;
  if (context) text += " (in " + context->ToString() + ")";
  Write(LogLevel::Exception, std::move(text), context);
}

namespace {

// The function at an address of the program. Its name takes long to find, and a log asks for the same ones
// again.
const std::string& FunctionAt(void* address) {
  // One table per thread needs no lock, and its strings stay in place while it grows, so the
  // returned reference holds.
  thread_local std::unordered_map<void*, std::string> known;
  const auto [found, isNew] = known.try_emplace(address);
  std::string& line = found->second;
  if (!isNew) return line;
  // "program(_ZN6engine3Log5WriteEv+0x1f) [0x...]"
  char** names = backtrace_symbols(&address, 1);
  if (names) line = names[0];
  std::free(names);
  const size_t from = line.find('('), to = line.find('+', from);
  // In the example '(' is at 7 and '+' at 30, which leaves the 22 characters between them. A frame
  // without a name, "(+0x1f)", keeps its whole line.
  if (from != line.npos && to != line.npos && to > from + 1) {
    line = line.substr(from + 1, to - from - 1);
    // Null for names that aren't mangled, such as main; they stay as they are.
    if (char* readable = abi::__cxa_demangle(line.c_str(), nullptr, nullptr, nullptr)) {
      line = readable;
      std::free(readable);
    }
  }
  return line;
}

}  // namespace

std::string Log::CallStack() {
  void* frames[64];
  const int count = backtrace(frames, 64);
  std::string stack;
  // Frame 0 is CallStack itself.
  for (int i = 1; i < count; i++) stack.append(FunctionAt(frames[i])) += '\n';
  return stack;
}

Log::Handler Log::Replace(Handler handler) { return std::exchange(handler_, std::move(handler)); }

LogRecorder::LogRecorder() : log_(&Client::Current().log) {
  previous_ = log_->Replace([this](const LogLine& line) { lines_.push_back(line); });
}

LogRecorder::~LogRecorder() { log_->Replace(std::move(previous_)); }

std::vector<std::string> LogRecorder::Texts() const {
  std::vector<std::string> texts;
  for (const LogLine& line : lines_) texts.push_back(ToText(line.level) + ": " + line.text);
  return texts;
}

// Counts lines, not hits: a line that has the text twice counts once, and an empty text matches
// every line.
int32_t LogRecorder::Count(std::string_view text) const {
  return static_cast<int32_t>(std::count_if(lines_.begin(), lines_.end(), [&](const LogLine& line) {
    return line.text.find(text) != line.text.npos;
  }));
}

}  // namespace engine
