#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class ICarStatistics;
enum class GamePhase : int32_t;

// A control of the launch HUD.
class IUICarControl : public virtual engine::Interface {
 public:
  // The gauges of the car, which may be none.
  virtual void UpdateData(ICarStatistics* statistics) = 0;
  virtual void UpdateGamePhase(GamePhase phase) = 0;
};

}  // namespace Morvik
