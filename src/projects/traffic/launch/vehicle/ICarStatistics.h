#pragma once

#include "engine/objects/Object.h"

namespace Morvik {

class Clamper;

// The gauges of a launch car.
class ICarStatistics : public virtual engine::Interface {
 public:
  virtual Clamper* AimAngle() = 0;  // degrees
  virtual void SetAimAngle(Clamper* value) = 0;
  virtual Clamper* Tachometer() = 0;  // turns a minute
  virtual void SetTachometer(Clamper* value) = 0;
  virtual Clamper* Speed() = 0;  // km/h
  virtual void SetSpeed(Clamper* value) = 0;
  virtual Clamper* Nitro() = 0;
};

}  // namespace Morvik
