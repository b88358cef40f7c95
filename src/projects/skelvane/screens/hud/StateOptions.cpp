/*
 * Supplies the image colour for one state of a player and registers the fields of that state by
 * name.
 */
#include "projects/skelvane/screens/hud/StateOptions.h"

#include "engine/graphics/Font.h"
#include "media/colors/ColorGetter.h"

namespace Morvik {

// The getter is asked at each call, so the result follows whatever colour it gives at that moment.
engine::Color StateOptions::ImageColor() const {
  return imagecolor ? imagecolor->Color() : engine::Color::White();
}

void StateOptions::Describe(engine::Type& type) {
  type.Field("id", &StateOptions::id);
  type.Field("state", &StateOptions::state);
  type.Field("filledState", &StateOptions::filledState);
  type.Field("stateSprite", &StateOptions::stateSprite);
  type.Field("imagecolor", &StateOptions::imagecolor);
  type.Field("textColor", &StateOptions::textColor);
  type.Field("nickNameFont", &StateOptions::nickNameFont);
  type.Field("hideMainImage", &StateOptions::hideMainImage);
}
ENGINE_TYPE(StateOptions)

}  // namespace Morvik
