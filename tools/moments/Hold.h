#pragma once

#include "engine/device/Input.h"
#include "engine/scene/Client.h"

namespace Morvik {

// Presses or releases a key or button of the current client, unless that has happened before.
inline void Hold(engine::Key key, bool down) {
  auto& input = engine::Client::Current().Of<engine::Input>();
  if (input.IsHeld(key) != down) down ? input.Press(key) : input.Release(key);
}

}  // namespace Morvik
