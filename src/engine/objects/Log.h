#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/objects/Ref.h"

namespace engine {

ENGINE_ENUM(LogLevel, int32_t, Log, Warning, Error, Assert, Exception)

struct LogLine {
  LogLevel level;
  std::string text;
  Link<Object> context;  // the object that it is about, or none
  bool isFault = false;  // whoever started the program should see it
};

// The log of a client. Lines go to a handler, which can be replaced by one that forwards to the old one.
class Log {
 public:
  using Handler = std::function<void(const LogLine&)>;

  Log();

  // Into the log of the current client.
  static void Info(std::string text, Object* context = nullptr);
  static void Warning(std::string text, Object* context = nullptr);
  static void Error(std::string text, Object* context = nullptr);
  // A line that also reaches the terminal, since somebody has to mend its cause: faulty content, a file that
  // can't be written.
  static void Fault(std::string text, LogLevel level = LogLevel::Error);
  // An error that escaped from something the engine had called.
  static void Exception(std::exception_ptr error, Object* context = nullptr);
  // Calls the function. An error that escapes it is logged, and the caller goes on.
  template <class Function>
  static void Guard(Object* context, const Function& function) {
    try {
      function();
    } catch (...) {
      Exception(std::current_exception(), context);
    }
  }
  static void Write(LogLevel level, std::string text, Object* context = nullptr);

  // The functions that lead to the caller, one a line. Slow; for handlers that show it.
  static std::string CallStack();

  // Returns the handler that it replaces.
  Handler Replace(Handler handler);
  // How many errors have escaped so far.
  int32_t Escaped() const { return escaped_; }

 private:
  static void Write(const LogLine& line);

  Handler handler_;
  int32_t escaped_ = 0;
};

// Collects a client's log lines while it exists, in place of the usual output.
class LogRecorder {
 public:
  LogRecorder();
  ~LogRecorder();
  LogRecorder(const LogRecorder&) = delete;

  const std::vector<LogLine>& Lines() const { return lines_; }
  // All texts, each with its level in front: "Error: Subscriber is null! ...".
  std::vector<std::string> Texts() const;
  // How many lines contain the text.
  int32_t Count(std::string_view text) const;
  void Clear() { lines_.clear(); }

 private:
  Log* log_;
  Log::Handler previous_;
  std::vector<LogLine> lines_;
};

}  // namespace engine
