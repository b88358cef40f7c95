/*
 * Moves the knob by the two key axes, each passed through a FreshAxis that is begun anew on
 * enabling, and swaps the two hints while either axis is held over.
 */
#include "projects/traffic/screens/launch/run/KeyStick.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void KeyStick::WhenEnabled() {
  horizontal_.Begin();
  vertical_.Begin();
}

void KeyStick::EachFrame() {
  const auto& input = engine::Client::Current().Of<engine::Input>();
  if (!knob || input.Stick() != engine::Vector2()) return;  // a finger holds it
  engine::Vector2 tilt = {horizontal_.Value(input.Axis("Horizontal")),
                          vertical_.Value(input.Axis("Vertical"))};
  const bool isHeldOver = horizontal_.IsHeldOver() || vertical_.IsHeldOver();
  ExtensionMethods::SafeSetGOstate(hint, !isHeldOver);
  ExtensionMethods::SafeSetGOstate(hintAgain, isHeldOver);
  // Keeps the knob within its circle: two keys give (1, 1) with length 1.41, which becomes about
  // (0.71, 0.71), while shorter tilts stay as they are.
  if (tilt.Length() > 1) tilt /= tilt.Length();
  // The knob is placed on a change alone, so keys at rest don't pull it back in each frame.
  if (std::exchange(tilt_, tilt) != tilt) knob->SetAnchoredPosition(tilt * radius);
}

void KeyStick::Describe(engine::Type& type) {
  type.Field("knob", &KeyStick::knob);
  type.Field("radius", &KeyStick::radius);
  type.Field("hint", &KeyStick::hint);
  type.Field("hintAgain", &KeyStick::hintAgain);
}
ENGINE_TYPE(KeyStick)

}  // namespace Morvik
