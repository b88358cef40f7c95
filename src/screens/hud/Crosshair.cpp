/*
 * Turns Shot messages into a spread that EachFrame drains and applies as the scale of the
 * transform.
 */
#include "screens/hud/Crosshair.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Image.h"

namespace Morvik {

void Crosshair::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::UI, this); }

void Crosshair::Reaction(Message message, const Params& parameters) {
  if (message == Message::Zoom) ExtensionMethods::SafeSetGOstate(image, !parameters.Get<bool>());
  // With the defaults a shot adds 1 / 5 = 0.2, and the sum stops at 1.
  if (message == Message::Shot) currentValue = std::min(dumpForce, currentValue + dumpForce / dumpDelta);
}

void Crosshair::EachFrame() {
  // The floor of 0 keeps the scale from falling below 1. At 0.5 a second, a full spread of 1 is
  // gone after two seconds.
  currentValue = std::max(0.0f, currentValue - dumpTime * engine::Client::Current().clock.Delta());
  transform->SetLocalScale({1 + currentValue, 1 + currentValue, 0});
}

void Crosshair::Describe(engine::Type& type) {
  type.Field("image", &Crosshair::image);
  type.Field("dumpForce", &Crosshair::dumpForce);
  type.Field("dumpDelta", &Crosshair::dumpDelta);
  type.Field("dumpTime", &Crosshair::dumpTime);
  type.Field("currentValue", &Crosshair::currentValue);
}
ENGINE_TYPE(Crosshair)

}  // namespace Morvik
