/*
 * Places a UI element over a world point, either gliding each frame or at once through JumpTo.
 * Both ways share PlaceOver for the position and Fade for the opacity, and both need the camera
 * and canvas that FindCamera and FindCanvas store.
 */
#include "ui/lists/ItemContext.h"

#include "core/services/OptionalServices.h"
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
  // Each lookup ends the frame's work, so gliding starts in a later frame at the earliest.
  if (!mainCamera) return FindCamera();
  if (!canvasScaler) return FindCanvas();

  constexpr float longestGlide = 200, shortestStep = 0.25f;
  const engine::Vector2 current = rectTransform->AnchoredPosition();
  engine::Vector2 next = PlaceOver(target->Position());
  // Beyond 200 canvas units the element jumps. Nearer, at 60 frames a second and a speed of 15, it
  // covers a quarter of the remaining way per frame.
  if (current.DistanceTo(next) <= longestGlide) {
    next = Maths::Lerp(current, next, engine::Client::Current().clock.Delta() * glideSpeed);
  }
  if (current.DistanceTo(next) > shortestStep) rectTransform->SetAnchoredPosition(next);
  Fade(target->Position());
}

void ItemContext::JumpToTarget() {
  if (target) JumpTo(target->Position());
}

// Does both lookups in the same call, unlike EachFrame, and leaves the element where it is if
// either fails.
void ItemContext::JumpTo(const engine::Vector3& world) {
  if (!mainCamera) FindCamera();
  if (!canvasScaler) FindCanvas();
  if (!mainCamera || !canvasScaler || !rectTransform) return;
  rectTransform->SetAnchoredPosition(PlaceOver(world));
  Fade(world);
}

void ItemContext::FindCamera() {
  // Not by the cached getter, which complains of each new scene's camera.
  if (auto* camera = OptionalServices::MainCamera()) mainCamera = camera->Camera();
}

void ItemContext::FindCanvas() {
  if (auto* canvas = object->GetAbove<engine::Canvas>()) canvasScaler = canvas->Root();
}

// Callers must have checked the camera and canvas. The offset is added before projection, so on
// the screen it shrinks with distance in a perspective view.
engine::Vector2 ItemContext::PlaceOver(const engine::Vector3& world) const {
  return mainCamera->WorldToScreen(world + localOffset).XY() / canvasScaler->ScaleFactor();
}

// Uses the point without its offset: 30 degrees off the view direction leaves about 0.67, and 90
// or more leaves 0.
void ItemContext::Fade(const engine::Vector3& world) {
  if (!canvasGroup) return;
  const engine::Transform* eye = mainCamera->transform;
  canvasGroup->alpha = Maths::Clamp01(1 - Maths::Angle(eye->Forward(), world - eye->Position()) / 90);
}

void ItemContext::Describe(engine::Type& type) {
  type.Field("localOffset", &ItemContext::localOffset);
  type.Field("canvasGroup", &ItemContext::canvasGroup);
  type.Field("glideSpeed", &ItemContext::glideSpeed);
  type.Field("target", &ItemContext::target);
}
ENGINE_TYPE(ItemContext)

}  // namespace Morvik
