#pragma once

#include <string>

#include "engine/maths/Color.h"
#include "engine/objects/Object.h"
#include "engine/objects/Type.h"
#include "units/controllers/PlayerState.h"

namespace engine {
class Font;
}  // namespace engine

namespace engine {
class Sprite;
}

namespace Morvik {

class ColorGetter;

// How a player is drawn in one state. The rows of the HUD read only the state and the image's colour.
class StateOptions : public engine::Object {
 public:
  std::string id;
  PlayerState state = PlayerState::Normal;
  bool filledState = false;
  Ref<engine::Sprite> stateSprite;
  Ref<ColorGetter> imagecolor;
  engine::Color textColor = engine::Color::White();
  Ref<engine::Font> nickNameFont;
  bool hideMainImage = false;

  // White when it names none.
  engine::Color ImageColor() const;
  static void Describe(engine::Type& type);
};

}  // namespace Morvik
