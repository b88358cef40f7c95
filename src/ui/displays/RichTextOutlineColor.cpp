/*
 * Gives a RichLabel its outline colour and width a single time, in WhenStarted. An object without
 * a RichLabel is left alone, and a later change to either field doesn't reach the label.
 */
#include "ui/displays/RichTextOutlineColor.h"

#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/RichLabel.h"

namespace Morvik {

void RichTextOutlineColor::WhenStarted() {
  auto* label = object->Get<engine::RichLabel>();
  if (!label) return;
  // Logs the label's old colour before the assignment replaces it.
  engine::Log::Info(engine::Text::Format("set color to {0} {1}", color, label->outlineColor), this);
  label->outlineColor = color;
  engine::Log::Info(engine::Text::Format("set  {0}", label->outlineColor), this);
  label->outlineWidth = thickness;
}

void RichTextOutlineColor::Describe(engine::Type& type) {
  type.Field("color", &RichTextOutlineColor::color);
  type.Field("thickness", &RichTextOutlineColor::thickness);
}
ENGINE_TYPE(RichTextOutlineColor)

}  // namespace Morvik
