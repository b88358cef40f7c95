#include "screens/hud/PanelControls.h"

#include "engine/objects/Type.h"
#include "engine/ui/canvas/Group.h"
#include "world/input/AxisValues.h"

namespace Morvik {

void PanelControls::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void PanelControls::Reaction(Message message, const Params& parameters) {
  if (message == Message::Zoom) object->SetActive(!parameters.Get<bool>());
  if (message != Message::Axis || !object->IsActive()) return;
  const AxisValues* axes = parameters.Get<AxisValues>();
  // One more with each message: the longer he moves, the faster it goes.
  if (axes && (axes->Of(Axis::Horizontal) != 0 || axes->Of(Axis::Vertical) != 0)) Start(Fade());
}

void PanelControls::EachFrame() {
  seen_ += engine::Client::Current().clock.Delta();
  if (patience > 0 && seen_ >= patience && !fade_.IsRunning())
    Start(Fade(), &fade_);  // the scope may interrupt it
}

Routine PanelControls::Fade() {
  while (canvasGroup && canvasGroup->alpha > 0) {
    canvasGroup->alpha -= engine::Client::Current().clock.Delta();
    co_await FrameEnd();
  }
  engine::Scenes::Destroy(object);
}

void PanelControls::Describe(engine::Type& type) {
  type.Field("canvasGroup", &PanelControls::canvasGroup);
  type.Field("patience", &PanelControls::patience);
}
ENGINE_TYPE(PanelControls)

}  // namespace Morvik
