#pragma once

#include <cstdint>

#include "core/messages/Message.h"
#include "core/services/StaticType.h"
#include "engine/objects/Object.h"
#include "engine/objects/Params.h"

namespace Morvik {

// A message that waits in a queue for its time.
class EventData : public engine::Object {
 public:
  StaticType Emitter;
  Morvik::Message Message;
  int32_t Priority;  // larger is more urgent
  Params Parameters;

  EventData(StaticType emitter, Morvik::Message message, int32_t priority, const Params& parameters)
      : Emitter(emitter), Message(message), Priority(priority), Parameters(parameters) {}

  // To its service; it is lost when that doesn't exist.
  void Send();
};

}  // namespace Morvik
