/*
 * Gives the colour switching base its text graphic, searched for on the object when goText is
 * empty and then kept.
 */
#include "ui/displays/TextColorSwitcher.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"

namespace Morvik {

engine::Graphic* TextColorSwitcher::Target() {
  if (!goText) goText = object->Get<engine::TextGraphic>();
  return goText;
}

void TextColorSwitcher::Describe(engine::Type& type) { type.Field("goText", &TextColorSwitcher::goText); }
ENGINE_TYPE(TextColorSwitcher)

}  // namespace Morvik
