/*
 * Moves the use button to the object named by the latest SetCurrentInteract and corrects its place
 * on the canvas after each move.
 */
#include "screens/plates/InteractiveButtonContext.h"

#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

void InteractiveButtonContext::WhenCreated() {
  ItemContext::WhenCreated();
  ExtensionsBase::AddSubscriber(StaticType::InteractiveContainer, this);
  object->SetActive(false);
}

void InteractiveButtonContext::Reaction(Message message, const Params& parameters) {
  if (message != Message::SetCurrentInteract) return;
  SetTarget(parameters.Get<engine::Transform>());
  JumpToTarget();
  KeepToItsPlace();
}

void InteractiveButtonContext::EachFrame() {
  WorldItem::EachFrame();
  // Has to follow the base step, because it corrects the anchored position that it finds.
  KeepToItsPlace();
}

void InteractiveButtonContext::KeepToItsPlace() {
  if (!target || !mainCamera || !canvasScaler) return;
  const engine::Vector2 canvas = As<engine::Rectangle>(canvasScaler->transform)->Size();
  const engine::Transform* eye = mainCamera->transform;
  // A point behind the camera can still project into the canvas, so the horizontal range alone
  // would not hide the button.
  const bool isAhead = eye->Forward().Dot(target->Position() - eye->Position()) > 0;
  engine::Vector2 place = rectTransform->AnchoredPosition();
  if (isAhead && place.x >= least.x * canvas.x && place.x <= most.x * canvas.x) {
    // Height is clamped, not tested: on a canvas 1000 high with the default shares, 50 becomes 300
    // and 900 becomes 650.
    place.y = engine::Maths::Clamp(place.y, least.y * canvas.y, most.y * canvas.y);
  } else {
    // A whole canvas to the left and below, hence out of view.
    place = canvas * -1;
  }
  rectTransform->SetAnchoredPosition(place);
}

void InteractiveButtonContext::Describe(engine::Type& type) {
  type.Field("least", &InteractiveButtonContext::least);
  type.Field("most", &InteractiveButtonContext::most);
}

ENGINE_TYPE(InteractiveButtonContext)

}  // namespace Morvik
