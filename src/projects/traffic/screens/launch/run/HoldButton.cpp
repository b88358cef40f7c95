/*
 * Merges a touch and an optional input key into one held state, and raises changed through Set
 * when that state flips.
 */
#include "projects/traffic/screens/launch/run/HoldButton.h"

#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"

namespace Morvik {

void HoldButton::Set(bool isDown) {
  // The key calls this in each frame while it is held; comparing with the old state keeps changed
  // from being raised again.
  if (std::exchange(isDown_, isDown) != isDown) changed(isDown);
}

void HoldButton::WhenPressed(const engine::Pointer& pointer) {
  if (isDown_ || !interactable) return;
  finger_ = pointer.finger;
  Set(true);
}

void HoldButton::WhenReleased(const engine::Pointer& pointer) {
  // Another finger that is lifted doesn't release the button.
  if (pointer.finger == finger_) Set(false);
}

void HoldButton::EachFrame() {
  if (key.empty()) return;
  const auto& input = engine::Client::Current().Of<engine::Input>();
  if (input.IsHeld(key) && interactable) Set(true);
  if (input.WasReleased(key)) Set(false);
}

void HoldButton::Describe(engine::Type& type) {
  type.Field("changed", &HoldButton::changed);
  type.Field("key", &HoldButton::key);
}
ENGINE_TYPE(HoldButton)

}  // namespace Morvik
