#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A client's end of its connection to a room server. It is usable at once: what is sent before the server has
// been reached waits. Ending it tells the server nothing, as if the client had died.
class RoomLine {
 public:
  virtual ~RoomLine() = default;

  // In the order of the calls. Only a sample may be lost.
  virtual void Send(std::string_view message, bool isSample) = 0;
  // What was sent leaves now, if it has not yet.
  virtual void Flush() = 0;
  // Appends what has come. False when nothing more will.
  virtual bool Receive(std::vector<std::string>& messages) = 0;
};

// Opens a line; none when this device can't.
using RoomDialer = std::function<std::unique_ptr<RoomLine>()>;

}  // namespace engine
