#pragma once

#include "combat/aiming/AimingSystemBase.h"
#include "engine/maths/Vector3.h"
#include "world/input/Axis.h"

namespace Morvik {

// Turns against the direction of the player's stick.
class AimingSystemManual : public AimingSystemBase {
 public:
  Axis xAxis = Axis::Horizontal;
  Axis yAxis = Axis::Vertical;

  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;
  void EachFrame() override;

 private:
  // Set one component at a time, from separate messages. y is never written, so the stick steers
  // only in x and z.
  engine::Vector3 axisInput_;
};

}  // namespace Morvik
