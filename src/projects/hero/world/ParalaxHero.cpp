/*
 * Shifts a layer of scenery against the camera's movement, adds a steady drift and wraps the
 * result so that the layer stays near the view.
 */
#include "projects/hero/world/ParalaxHero.h"

#include <cmath>

#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "projects/hero/world/ICameraController.h"

namespace Morvik {

void ParalaxHero::WhenStarted() {
  offset_ = transform->Position().x;
  height_ = transform->Position().y;
}

void ParalaxHero::EachFrame() {
  auto* camera = OptionalServices::MainCamera<ICameraController>();
  if (!camera) return;
  const engine::Vector3& eye = camera->TransformCamera()->Position();
  constexpr float farthestMove = 8;  // metres in a frame; beyond that the whole world has moved with it
  // The last position is updated even when a jump is ignored, so the next frame measures from the
  // new place.
  const float move = eye.x - std::exchange(lastCamera_, eye.x);
  if (std::abs(move) < farthestMove) offset_ -= move * nearness;
  offset_ += drift * engine::Client::Current().clock.Delta();
  // Wraps by whole widths to within half a width of the camera: with a width of 20, an offset of
  // 13 becomes -7. The width must not be 0.
  offset_ -= width * std::round(offset_ / width);
  transform->SetPosition({eye.x + offset_, height_ + eye.y * (1 - nearness), transform->Position().z});
}

void ParalaxHero::Describe(engine::Type& type) {
  type.Field("nearness", &ParalaxHero::nearness);
  type.Field("drift", &ParalaxHero::drift);
  type.Field("width", &ParalaxHero::width);
  type.SetOrder(10);  // after the camera
}
ENGINE_TYPE(ParalaxHero)

}  // namespace Morvik
