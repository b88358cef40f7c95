/*
 * Puts a handler in front of the client's log that sends each line to the subscribers as
 * Message::Debug, then passes it to the handler that was there before.
 */
#include "core/console/RealtimeDebug.h"

#include <memory>

#include "core/messages/Message.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace Morvik {

// The installed handler holds only a link, so the caller must keep the returned object for as long
// as lines should be captured.
RealtimeDebug* RealtimeDebug::Create(ISubscriber* subscriber, bool debug) {
  if (!debug) return nullptr;
  auto* capture = New<RealtimeDebug>();
  engine::Log& log = engine::Client::Current().log;
  // The lambda needs the old handler, but Replace returns that only once the lambda exists. Both
  // therefore share this holder, which is filled afterwards.
  auto defaultLogHandler = std::make_shared<engine::Log::Handler>();
  *defaultLogHandler =
      log.Replace([held = Link<RealtimeDebug>(capture), defaultLogHandler](const auto& line) {
        if (held) held->Capture(line);
        if (*defaultLogHandler) (*defaultLogHandler)(line);
      });
  capture->AddSubscriber(subscriber);
  return capture;
}

void RealtimeDebug::Capture(const engine::LogLine& line) {
  Event(Message::Debug,
        {line.level, line.text, line.context, engine::Text::Split(engine::Log::CallStack(), '\n')});
}

}  // namespace Morvik
