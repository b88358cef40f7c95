#pragma once

#include "engine/scene/Client.h"

namespace engine {

// For what only a new start can change: Client::Current().Of<Restart>().Request().
class Restart {
 public:
  // The client quits after the current frame, and its program starts another one in its place.
  void Request() {
    isRequested_ = true;
    Client::Current().RequestQuit();
  }
  bool IsRequested() const { return isRequested_; }

 private:
  bool isRequested_ = false;
};

}  // namespace engine
