#pragma once

#include "engine/objects/Ref.h"

namespace Morvik {

class DataGameEvent;
class DataGameEvents;

// Moves the cycle of events on, whenever its owner asks: nothing here runs on a timer.
class GameEventManager {
 public:
  // Draws and starts an event if there is none, or the pause after the last one is over.
  void Init();
  DataGameEvent* Current();
  void SetCurrent(DataGameEvent* event);

 private:
  DataGameEvents* DataEvents();
  // Resets all, and draws one by weight.
  DataGameEvent* NewEvent();

  Link<DataGameEvents> dataEvents_;
};

}  // namespace Morvik
