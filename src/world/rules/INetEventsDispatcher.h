#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

enum class NetEvent : uint8_t;

// The events of a room. Its subscribers hear each one that arrives as NetMessageReceive [NetEvent,
// payload...].
class INetEventsDispatcher : public virtual IStatic {
 public:
  // To the other clients of the room; to this one too.
  virtual void RaiseEvent(NetEvent netEvent, const Params& parameters) = 0;
  virtual void RaiseEventAll(NetEvent netEvent, const Params& parameters) = 0;
};

}  // namespace Morvik
