/*
 * Casts a ray from the camera through a screen point on each frame and keeps at most one object
 * highlighted. The start finds the point and subscribes the UI, so that it hears the events. What
 * a frame finds, an object or null, goes through Set, which turns the old one off and the new one
 * on and reports both. Disabling the component sends null the same way, so no highlight is left
 * behind.
 */
#include "screens/plates/RaycastHighlighter.h"

#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "screens/plates/IHighlightable.h"
#include "screens/plates/TeamColors.h"
#include "ui/pages/IUI.h"

namespace Morvik {

std::string RaycastHighlighter::Description() { return "[RaycastHighlighter] " + object->name; }

void RaycastHighlighter::SetDescription(const std::string& description) { object->name = description; }

void RaycastHighlighter::WhenStarted() {
  FindScreenPoint();
  if (IStatic* ui = OptionalServices::UI()) AddSubscriber(ui);
}

void RaycastHighlighter::FindScreenPoint() {
  const auto& screen = engine::Client::Current().Of<engine::Screen>();
  screenPoint_ = {static_cast<float>(screen.width / 2), static_cast<float>(screen.height / 2)};
}

void RaycastHighlighter::EachFrame() {
  if (!camera) return Set(nullptr);
  // The zoom is copied before the ray is built, because the ray through a screen point depends on
  // the field of view.
  if (fovCamera) camera->fieldOfView = fovCamera->fieldOfView;
  if (followsScreenSize) FindScreenPoint();

  constexpr float reach = 500;
  ray_ = camera->ScreenToRay(screenPoint_);
  const std::optional<engine::RayHit> hit = engine::Physics::CastRay(ray_, reach, mask);
  if (!hit) return Set(nullptr);
  // Written on a hit alone, so Point() keeps the last place while the ray meets nothing.
  hit_ = *hit;
  // The ray may strike the collider of a child, while the highlightable is looked up on the root.
  Set(hit_.collider->transform->Root()->object->Get<IHighlightable>());
}

void RaycastHighlighter::Set(IHighlightable* candidate) {
  // Staying on the same object sends nothing. A move from A to B sends an empty Highlighted first
  // and then one with B.
  if (candidate && hoByHover_ == candidate) return;
  // One that was destroyed reads none, and still has to be reported as lost.
  if (hoByHover_.IsSet()) {
    if (hoByHover_) hoByHover_->Off();
    Event(Message::Highlighted, {});
  }
  hoByHover_ = candidate;
  if (!candidate) return;
  candidate->On(TeamColors::Of(candidate->Team()));
  Event(Message::Highlighted, {candidate});
}

void RaycastHighlighter::Describe(engine::Type& type) {
  type.Field("camera", &RaycastHighlighter::camera);
  type.Field("mask", &RaycastHighlighter::mask);
  type.Field("fovCamera", &RaycastHighlighter::fovCamera);
  type.Field("followsScreenSize", &RaycastHighlighter::followsScreenSize);
}
ENGINE_TYPE(RaycastHighlighter)

}  // namespace Morvik
