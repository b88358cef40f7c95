/*
 * Waits for the first movement of the player, then fades the group out and destroys the whole
 * object.
 */
#include "screens/hud/PanelControls.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "world/input/AxisValues.h"

namespace Morvik {

void PanelControls::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::Input, this); }

void PanelControls::Reaction(Message message, const Params& parameters) {
  // A hidden hint does not fade, so it is still there when it is shown later.
  if (message != Message::Axis || !object->IsActive()) return;
  const AxisValues* axes = parameters.Get<AxisValues>();
  // One more with each message: the longer he moves, the faster it goes.
  if (axes && (axes->Of(Axis::Horizontal) != 0 || axes->Of(Axis::Vertical) != 0)) Start(Fade());
}

Routine PanelControls::Fade() {
  while (canvasGroup && canvasGroup->alpha > 0) {
    // One Fade takes 1 from the alpha in a second; three at once take 3. Without a group the loop
    // is skipped and the object goes at once.
    canvasGroup->alpha -= engine::Client::Current().clock.Delta();
    co_await FrameEnd();
  }
  engine::Scenes::Destroy(object);
}

void PanelControls::Describe(engine::Type& type) { type.Field("canvasGroup", &PanelControls::canvasGroup); }
ENGINE_TYPE(PanelControls)

}  // namespace Morvik
