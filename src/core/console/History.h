#pragma once

#include <cstddef>
#include <string>
#include <vector>

#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Clock.h"

namespace Morvik {

// Something that the console has seen.
class History : public engine::Object {
 public:
  std::string message;
  engine::DateTime dateTime;  // local

  explicit History(std::string message = {});

  virtual bool IsDebug() const { return false; }
  // Its line in the console, and those below that.
  virtual std::string HistoryString() const { return {}; }
  virtual std::vector<std::string> Stack(size_t /*startIndex*/) const { return {}; }

 protected:
  // "[09:05:00] "
  std::string DatePart() const;
};

// A command line that was typed.
class HistoryCheat : public History {
 public:
  bool isOk;  // there is such a command

  HistoryCheat(std::string message, bool isOk) : History(std::move(message)), isOk(isOk) {}

  std::string HistoryString() const override;
};

// A line of the log.
class HistoryLog : public History {
 public:
  Link<engine::Object> context;
  std::vector<std::string> stack;
  bool showStack = false;

  HistoryLog(std::string message, engine::Object* context, std::vector<std::string> stack)
      : History(std::move(message)), context(context), stack(std::move(stack)) {}

  bool IsDebug() const override { return true; }
  std::string HistoryString() const override;
  std::vector<std::string> Stack(size_t startIndex) const override;
};

}  // namespace Morvik
