#pragma once

#include "core/values/Clamper.h"

namespace Morvik {

// A gear: in which range of speed it is used, and how fast the engine turns there.
class VehicleTransmission : public engine::Object {
 public:
  int32_t index = 0;
  Ref<Clamper> speed = New<Clamper>(0.0f, 0.0f, 60.0f);        // km/h
  Ref<Clamper> RPM = New<Clamper>(1000.0f, 1000.0f, 7500.0f);  // turns a minute

  // Sets the speed, clamped to the range.
  float GetRPM(float value);

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
