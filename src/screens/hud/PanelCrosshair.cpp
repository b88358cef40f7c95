/*
 * Shows and hides the scope on Zoom, and the countdown inside it on AutoShotTimer. ShowScope
 * switches the whole object, ShowTimer just the slider with its text.
 */
#include "screens/hud/PanelCrosshair.h"

#include "core/helpers/DecimalMark.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/values/Clamper.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Slider.h"
#include "world/cameras/ICameraEffecter.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void PanelCrosshair::WhenCreated() {
  UIBase::WhenCreated();
  // Subscribing comes here and not in WhenStarted, as that one already hides the panel, which a
  // later Zoom has to bring back.
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
}

void PanelCrosshair::Reaction(Message message, const Params& parameters) {
  if (message == Message::Zoom) ShowScope(parameters.Get<bool>());
  if (message == Message::AutoShotTimer) ShowTimer(parameters.Get<Clamper>());
}

void PanelCrosshair::ShowScope(bool zoomed) {
  object->SetActive(zoomed);
  // The countdown stays hidden after each Zoom, in or out, until the next AutoShotTimer shows it.
  ExtensionMethods::SafeSetGOstate(timerImage, false);
  if (!zoomed || !zoomValue || !firstZoom) return;
  IMainCamera* camera = MainCamera();
  if (!camera || !camera->Effecter()) return;
  zoomValue->SetValue(camera->Effecter()->ZoomFOV()->Percent());
  // Reached only once the camera's zoom has been copied. If the camera or its effecter was not
  // there, the next Zoom tries again.
  firstZoom = false;
}

void PanelCrosshair::ShowTimer(const Clamper* countdown) {
  // A countdown that is full or run out is not under way: of 3 seconds, 3 and 0 hide the slider,
  // and 2.5 shows it.
  const bool isCounting = countdown && countdown->current > 0 && countdown->current != countdown->max;
  ExtensionMethods::SafeSetGOstate(timerImage, isCounting);
  if (!isCounting) return;
  const float seconds = ExtensionMethods::Round(countdown->current, 2);
  ExtensionMethods::SafeSetText(timerText, "{" + DecimalMark::In(engine::Text::Fixed(seconds, 2)) + "}");
  ExtensionMethods::SafeSetValue(timerImage, countdown->Percent());
}

void PanelCrosshair::Describe(engine::Type& type) {
  type.Field("timerText", &PanelCrosshair::timerText);
  type.Field("timerImage", &PanelCrosshair::timerImage);
  type.Field("zoomValue", &PanelCrosshair::zoomValue);
  type.Field("firstZoom", &PanelCrosshair::firstZoom);
}
ENGINE_TYPE(PanelCrosshair)

}  // namespace Morvik
