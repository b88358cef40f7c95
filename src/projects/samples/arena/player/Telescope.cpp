/*
 * Switches the camera on its object between its usual angle and the zoomed one, as the UI's
 * messages ask.
 */
#include "projects/samples/arena/player/Telescope.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::Samples {

void Telescope::WhenStarted() {
  // Read once, before any message can arrive: each Zoom or ZoomPercent out of zoom writes this
  // value back over whatever the camera has by then.
  usualFOV_ = object->Get<engine::Camera>()->fieldOfView;
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void Telescope::Reaction(Message message, const Params& parameters) {
  if (message == Message::Zoom) {
    inZoom_ = parameters.Get<bool>();
  } else if (message == Message::ZoomPercent) {
    // Kept even out of zoom, where the camera's angle doesn't change until the next Zoom.
    zoomFOV->SetByPercent(engine::Maths::Clamp01(parameters.Get<float>()));
  } else {
    return;
  }
  object->Get<engine::Camera>()->fieldOfView = inZoom_ ? zoomFOV->current : usualFOV_;
}

void Telescope::Describe(engine::Type& type) { type.Field("zoomFOV", &Telescope::zoomFOV); }
ENGINE_TYPE(Telescope)

}  // namespace Morvik::Samples
