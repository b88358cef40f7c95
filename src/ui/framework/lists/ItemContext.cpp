/*
 * Keeps a UI element over a target in the world, gliding for short ways and jumping for long ones.
 * The camera and the canvas are looked up in separate frames before the first placement, and each
 * lookup is retried every frame until it succeeds.
 */
#include "ui/framework/lists/ItemContext.h"

#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/Group.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

using engine::Maths;

void ItemContext::SetTarget(engine::Transform* target) {
  this->target = target;
  object->SetActive(target != nullptr);
}

void ItemContext::EachFrame() {
  if (!target) return;
  if (!mainCamera) {
    // Not by the cached getter, which complains of each new scene's camera.
    if (auto* camera = As<IMainCamera>(ExtensionsBase::Instance(StaticType::MainCamera)))
      mainCamera = camera->Camera();
    return;
  }
  if (!canvasScaler) {
    if (auto* canvas = object->GetAbove<engine::Canvas>()) canvasScaler = canvas->Root();
    return;
  }

  constexpr float longestGlide = 200, glideSpeed = 15, shortestStep = 0.25f;
  const engine::Vector2 current = rectTransform->AnchoredPosition();
  // Dividing by the scale factor turns screen pixels into canvas units: 960 pixels at a factor of
  // 2 become 480.
  engine::Vector2 next =
      mainCamera->WorldToScreen(target->Position() + localOffset).XY() / canvasScaler->ScaleFactor();
  if (current.DistanceTo(next) <= longestGlide) {
    next = Maths::Lerp(current, next, engine::Client::Current().clock.Delta() * glideSpeed);
  }
  // Tiny steps are dropped, so the element can rest slightly short of its goal.
  if (current.DistanceTo(next) > shortestStep) rectTransform->SetAnchoredPosition(next);

  if (canvasGroup) {
    const engine::Transform* eye = mainCamera->transform;
    // Straight ahead gives 1, 45 degrees gives 0.5, and 90 or more gives 0.
    canvasGroup->alpha =
        Maths::Clamp01(1 - Maths::Angle(eye->Forward(), target->Position() - eye->Position()) / 90);
  }
}

void ItemContext::Describe(engine::Type& type) {
  type.Field("localOffset", &ItemContext::localOffset);
  type.Field("canvasGroup", &ItemContext::canvasGroup);
  type.Field("target", &ItemContext::target);
}
ENGINE_TYPE(ItemContext)

}  // namespace Morvik
