#pragma once

#include "engine/objects/Object.h"
#include "engine/scene/Routine.h"

namespace Morvik {

// The kick of a shot: a number that rises to its peak and sinks back three times as slowly.
class Recoil : public engine::Object {
 public:
  float power = 5;   // the peak
  float speed = 30;  // of the rise, a second

  float Value() const { return value_; }
  // Goes on from the present value, in a routine of the host.
  void Start(engine::Component* host, float power);

  static void Describe(engine::Type& type);

 private:
  Routine Kick();

  float value_ = 0;
  Routine routine_;
};

}  // namespace Morvik
