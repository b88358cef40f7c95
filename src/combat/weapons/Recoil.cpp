/*
 * Runs the kick as a routine that changes the value once a frame. With peak 5 and speed 30 it
 * rises in about 0.17 seconds and sinks in 0.5.
 */
#include "combat/weapons/Recoil.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void Recoil::Start(engine::Component* host, float peak) {
  power = peak;
  // Two kicks at once would both change value_.
  routine_.Stop();
  host->Start(Kick(), &routine_);
}

Routine Recoil::Kick() {
  while (value_ < power) {
    value_ += engine::Client::Current().clock.Delta() * speed;
    co_await engine::FrameEnd();
  }
  // Cuts off the last step's overshoot, and drops at once to a new peak that is lower than the
  // present value.
  value_ = power;
  while (value_ > 0) {
    // Below 0 it would press the aim down when the next shot comes.
    value_ = std::max(value_ - engine::Client::Current().clock.Delta() * speed / 3, 0.0f);
    co_await engine::FrameEnd();
  }
}

void Recoil::Describe(engine::Type& type) {
  type.Field("power", &Recoil::power);
  type.Field("speed", &Recoil::speed);
}
ENGINE_TYPE(Recoil)

}  // namespace Morvik
