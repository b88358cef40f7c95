#pragma once

#include <string>

#include "core/messages/Sender.h"
#include "engine/objects/Log.h"

namespace Morvik {

// Tells its subscribers of each line of the log before that goes its usual way: Message::Debug, with the
// level, the text, the object that it is about and the lines of the call stack. When nobody holds it any
// more, the log goes on as before.
class RealtimeDebug : public engine::Object, public Sender {
 public:
  std::string name = "Realtime Debug";

  // None without `debug`.
  static RealtimeDebug* Create(ISubscriber* subscriber, bool debug);

  std::string Description() override { return "[RealtimeDebug] " + name; }
  void SetDescription(const std::string& description) override { name = description; }

 private:
  void Capture(const engine::LogLine& line);
};

}  // namespace Morvik
