/*
 * Copies the state of one tagged lamp to the HUD in each frame, and searches for a lamp as long as
 * it holds none.
 */
#include "projects/minor/pellock/town/SignalRepeater.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/objects/Type.h"

namespace Morvik::PELLOCK {

void SignalRepeater::EachFrame() {
  if (!lamp_) {
    const auto lamps = engine::Client::Current().scenes.FindTagged("Signal");
    if (!lamps.empty()) lamp_ = lamps.front()->transform;
  }
  // Stands before the return, so that place is also hidden while there is no lamp.
  ExtensionMethods::SafeSetGOstate(place, lamp_);
  if (!lamp_) return;
  const bool isRed = lamp_->LocalScale().x > 1;  // a lamp that is off shrinks to a point
  ExtensionMethods::SafeSetGOstate(red, isRed);
  ExtensionMethods::SafeSetGOstate(green, !isRed);
}

void SignalRepeater::Describe(engine::Type& type) {
  type.Field("place", &SignalRepeater::place);
  type.Field("red", &SignalRepeater::red);
  type.Field("green", &SignalRepeater::green);
}
ENGINE_TYPE(SignalRepeater)

}  // namespace Morvik::PELLOCK
