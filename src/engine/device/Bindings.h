#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/content/Asset.h"
#include "engine/device/Key.h"
#include "engine/objects/Map.h"

namespace engine {

ENGINE_ENUM(MouseAxis, int32_t, None, X, Y, Wheel)

// What moves an axis. Of several sources the one that is furthest from 0 counts.
struct AxisBinding {
  std::vector<Key> negative;
  std::vector<Key> positive;
  float rise = 3;  // how fast the smoothed value follows the keys, per real second
  MouseAxis mouse = MouseAxis::None;
  float mouseFactor = 0.1f;  // for a pixel, or a step of the wheel
  PadAxis pad = PadAxis::None;
  // 0: the axis is where the pad's stick is. Else it is a way covered in this frame, as with the mouse, and
  // this is the way in a second at full tilt.
  float padSpeed = 0;

  static void Describe(engine::Type& type);
};

// The names of buttons and axes: the asset "input". That of a project adds to the common one, name by name.
class Bindings : public Asset {
 public:
  Map<std::string, std::vector<Key>> buttons;
  Map<std::string, AxisBinding> axes;

  static void Describe(engine::Type& type);
};

}  // namespace engine
