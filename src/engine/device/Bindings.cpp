#include "engine/device/Bindings.h"

#include "engine/objects/Type.h"

namespace engine {

void AxisBinding::Describe(engine::Type& type) {
  type.Field("negative", &AxisBinding::negative);
  type.Field("positive", &AxisBinding::positive);
  type.Field("rise", &AxisBinding::rise);
  type.Field("mouse", &AxisBinding::mouse);
  type.Field("mouseFactor", &AxisBinding::mouseFactor);
  type.Field("pad", &AxisBinding::pad);
  type.Field("padSpeed", &AxisBinding::padSpeed);
}

void Bindings::Describe(engine::Type& type) {
  type.Field("buttons", &Bindings::buttons);
  type.Field("axes", &Bindings::axes);
}
ENGINE_TYPE(Bindings)

}  // namespace engine
