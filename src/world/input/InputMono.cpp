/*
 * Each frame, the movement of the first touch goes to the controller on the same object, once a
 * touch has begun or ended.
 */
#include "world/input/InputMono.h"

#include "engine/device/Input.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/PController.h"

namespace Morvik {

void InputMono::EachFrame() {
  const auto& touches = engine::Client::Current().Of<engine::Input>().Touches();
  if (touches.empty()) return;
  const engine::Touch& touch = touches.front();
  // Stays set once it is, so later touches steer in whatever phase they are.
  controls_ |= touch.phase == engine::TouchPhase::Began || touch.phase == engine::TouchPhase::Ended;
  if (!controls_) return;
  if (!pController_) pController_ = object->Get<PController>();
  if (pController_) pController_->SetAxis(touch.delta.x, touch.delta.y);
}

ENGINE_TYPE(InputMono)

}  // namespace Morvik
