/*
 * Adds the text to its client's list of rich labels when it is enabled and takes it out when
 * disabled, each time after the base class has done its own part.
 */
#include "engine/ui/canvas/RichLabel.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/ui/canvas/Canvases.h"

namespace engine {

void RichLabel::WhenEnabled() {
  TextGraphic::WhenEnabled();
  Client::Current().Of<Canvases>().richLabels_.push_back(this);
}

void RichLabel::WhenDisabled() {
  TextGraphic::WhenDisabled();
  std::erase(Client::Current().Of<Canvases>().richLabels_, this);
}

void RichLabel::Describe(engine::Type& type) {
  type.Field("outlineColor", &RichLabel::outlineColor);
  type.Field("outlineWidth", &RichLabel::outlineWidth);
}
ENGINE_TYPE(RichLabel)

}  // namespace engine
