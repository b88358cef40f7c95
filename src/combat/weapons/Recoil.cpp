#include "combat/weapons/Recoil.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void Recoil::Start(engine::Component* host, float peak) {
  power = peak;
  routine_.Stop();
  host->Start(Kick(), &routine_);
}

Routine Recoil::Kick() {
  while (value_ < power) {
    value_ += engine::Client::Current().clock.Delta() * speed;
    co_await engine::FrameEnd();
  }
  value_ = power;
  while (value_ > 0) {
    value_ -= engine::Client::Current().clock.Delta() * speed / 3;
    co_await engine::FrameEnd();
  }
  value_ = 0;
}

void Recoil::Describe(engine::Type& type) {
  type.Field("power", &Recoil::power);
  type.Field("speed", &Recoil::speed);
}
ENGINE_TYPE(Recoil)

}  // namespace Morvik
