#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Params.h"
#include "engine/objects/Ref.h"

namespace engine {
class Image;
class Transform;
}  // namespace engine

namespace Morvik {

class ColorGetter;
class DataUnitSkelvane;
class IPlayer;

// What the screens of a match have in common.
class MatchScreens {
 public:
  // The hunter's team while there is no local player.
  static int32_t LocalTeam();
  // Whether the player is in the local player's squad.
  static bool IsInMyGroup(IPlayer* player);
  // Gives the images the colour of that team.
  static void TintBySide(const std::vector<Ref<engine::Image>>& images, int32_t team,
                         ColorGetter* survivorColor, ColorGetter* maniacColor);
  // The scheme's colour for the quarter in which the character's energy is: the prefix and 0 to 3.
  static engine::Color EnergyColor(const std::string& prefix, DataUnitSkelvane* character);
  // Puts an item over a point of the world. Its anchors must be in the lower left corner of its parent. Tells
  // where the point is seen, from 0 to 1 across the screen; none without a point or a camera.
  static std::optional<engine::Vector2> Follow(engine::Transform* item, engine::Transform* point,
                                               float offset);
  // The n-th whole number of a payload, whatever its width; 0 when there are fewer.
  static int64_t WholeNumber(const Params& parameters, int32_t n = 0);
};

}  // namespace Morvik
