/*
 * Glides a rig after its target, a little ahead in the direction of the sticks, or lets a finger
 * turn it on the shop pages. Reaction stores what the messages bring: target, page, axes and zoom.
 * EachFrame then picks Follow or TurnByFinger by inShop_, which OnPage sets. Zoom runs beside this
 * as a routine of its own and moves the camera, not the rig.
 */
#include "world/cameras/TopDownCamera.h"

#include <cmath>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/values/DataLong.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "world/flow/IGameManager.h"
#include "world/input/AxisValues.h"

namespace Morvik {

using engine::Client;
using engine::Maths;
using engine::Vector2;
using engine::Vector3;

void TopDownCamera::WhenStarted() {
  CameraBehaviour::WhenStarted();
  BecomeInstance();
  // Without a rig there is nothing to move, so the target, the UI subscription and the first zoom
  // are all skipped.
  if (!rig) return;
  if (auto* game = OptionalServices::GameManager()) {
    SetTarget(game->CurrentTransform());
  }
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
  SetZoom(0);
  ChangeMode(CameraMode::Perspective);
}

void TopDownCamera::WhenDestroyed() {
  CameraBehaviour::WhenDestroyed();
  if (isBound_) ExtensionMethods::SafeUnsubscribe(cameraMode, this, &TopDownCamera::OnChangeCameraMode);
}

void TopDownCamera::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::Axis:
      if (auto* axes = parameters.Get<AxisValues>()) OnAxis(*axes);
      return;
    case Message::Choose:
      return SetTarget(parameters.Get<engine::Transform>());
    case Message::SetPage:
      return OnPage(parameters.Get<Page>());
    case Message::Zoom:
      return SetZoom(parameters.Get<float>());
    case Message::ProfileLoaded:
      // isBound_ is set only once there is a key to bind, and a later ProfileLoaded doesn't
      // subscribe a second time. WhenDestroyed relies on it to know whether to unsubscribe.
      if (!cameraMode.IsEmpty() && !std::exchange(isBound_, true)) {
        ExtensionMethods::SafeSubscribe(cameraMode, this, &TopDownCamera::OnChangeCameraMode);
      }
      return OnChangeCameraMode();
    case Message::SwitchCamera:
      return SwitchMode();
    default:
      return;
  }
}

void TopDownCamera::SetTarget(engine::Transform* followed) {
  target = followed;
  // Jumps to the new target at once; the glide is only for following it. With null the rig stays,
  // and EachFrame does nothing until the next target.
  if (followed && rig) rig->SetPosition(followed->Position());
}

engine::Ray TopDownCamera::GetRay() {
  return mainCamera->ScreenToRay(Client::Current().Of<engine::Input>().PointerPosition());
}

// Modes

void TopDownCamera::ChangeMode(CameraMode) {
  mainCamera->orthographic = false;
  mainCamera->nearPlane = 0.05f;
  SetYaw(0);
  TiltPivot();
  mode_ = CameraMode::Perspective;
}

void TopDownCamera::SwitchMode() {
  const CameraMode other =
      mode_ == CameraMode::Perspective ? CameraMode::Ortographic : CameraMode::Perspective;
  engine::Log::Warning(engine::Text::Format("Set mode: {0}", other), this);
  if (auto* stored = cameraMode.GetData<DataLong>()) stored->Set(static_cast<int64_t>(other));
}

void TopDownCamera::OnChangeCameraMode() {
  auto* stored = cameraMode.IsEmpty() ? nullptr : cameraMode.GetData<DataLong>();
  ChangeMode(stored ? static_cast<CameraMode>(stored->Value()) : mode_);
}

// Zoom

void TopDownCamera::SetZoom(float percent) {
  // Two zooms at once would pull the same clamper to different goals. The new one goes on from
  // wherever the old one had brought current.
  zoom_.Stop();
  Start(Zoom(percent, mainCamera->orthographic), &zoom_);
  const bool isFar = percent <= 0.5f;
  // Told only when the zoom crosses 0.5, or when oldPercent_ is -1. From -1, calls with 0, 0.3 and
  // 0.8 send true, nothing and false.
  if (oldPercent_ != -1 && isFar == (oldPercent_ <= 0.5f)) return;
  oldPercent_ = percent;
  Event(Message::ZoomPercent, {isFar});
}

Routine TopDownCamera::Zoom(float percent, bool isOrthographic) {
  const Ref<Clamper> range = isOrthographic ? zoomOrtographic : zoomConstraints;
  const float goal = range->GetPercent(percent);
  while (std::abs(range->current - goal) > 0.01f) {
    ApplyZoom(isOrthographic);
    co_await engine::FrameEnd();  // first, since it may be asked for many times in one frame
    // Covers a share of what is left, so it slows towards the goal: in a frame of 0.02 s that is
    // 4%, or 1.6 of 40. The loop ends within 0.01, and the goal is then set exactly.
    range->current = Maths::Lerp(range->current, goal, 2 * Client::Current().clock.Delta());
  }
  range->current = goal;
  ApplyZoom(isOrthographic);
}

void TopDownCamera::ApplyZoom(bool isOrthographic) {
  engine::Transform* eye = mainCamera->transform;
  if (isOrthographic) {
    mainCamera->orthographicSize = zoomOrtographic->current;
  } else {
    // Keeps y, which OnPage sets for the page, so a zoom under way doesn't undo it.
    eye->SetLocalPosition({0, eye->LocalPosition().y, zoomConstraints->current});
  }
}

// Pages

void TopDownCamera::OnPage(Page page) {
  page_ = page;
  inShop_ =
      page == Page::Equipment || page == Page::CloakRoom || page == Page::Inventory || page == Page::Shop;
  // Pages without a branch below, such as Battle, get their mask here but keep the eye, yaw and
  // zoom of the page before.
  mainCamera->cullingMask = inShop_ ? shopCullingMask : mainCullingMask;

  engine::Transform* eye = mainCamera->transform;
  if (page == Page::Base || page == Page::Main) {
    eye->SetLocalPosition({0, shopYPerspective, eye->LocalPosition().z});
    SetZoom(0);
    TiltPivot();
    // An element of 90 gives a yaw of 135 degrees.
    SetYaw(45 + ExtensionMethods::RandomElement(randomY));
  } else if (page == Page::GameMode) {
    eye->SetLocalPosition({0, 0, eye->LocalPosition().z});
  } else if (inShop_) {
    TiltPivot();
    eye->SetLocalPosition({0, shopYPerspective, 0});
    SetYaw(180);
    SetZoom(page == Page::Shop ? shopZoom : effectsZoom);
  }
}

void TopDownCamera::TiltPivot() {
  // Tilts the camera's parent, not the camera, whose own rotation is left alone; without a parent
  // nothing is tilted.
  if (engine::Transform* pivot = mainCamera->transform->Parent())
    pivot->SetLocalEulerAngles({rotatorX, 0, 0});
}

void TopDownCamera::SetYaw(float degrees) {
  // yaw_ and the rig change together here, because TurnByFinger adds to yaw_ and doesn't read the
  // rig.
  yaw_ = degrees;
  rig->SetEulerAngles({0, yaw_, 0});
}

// Frames

void TopDownCamera::OnAxis(const AxisValues& axes) {
  const Vector2 stick{axes.Of(Axis::Horizontal), axes.Of(Axis::Vertical)};
  // In a battle the view stays pushed in the last direction.
  if (stick != Vector2::Zero() || page_ != Page::Battle) axisLeft_ = stick;
  axisRight_ = {axes.Of(Axis::Mouse_X), axes.Of(Axis::Mouse_Y)};
}

void TopDownCamera::EachFrame() {
  if (!rig || !target) return;
  const float seconds = Client::Current().clock.Delta();
  inShop_ ? TurnByFinger(seconds) : Follow(seconds);
}

void TopDownCamera::TurnByFinger(float seconds) {
  const auto& touches = Client::Current().Of<engine::Input>().Touches();
  const Vector2 screen = Client::Current().Of<engine::Screen>().Size();
  // The half of the screen with the larger y: 540 to 1080 on a height of 1080. Only the first
  // touch is tested, by where it is now.
  rectInput = {0, screen.y / 2, screen.x, screen.y / 2};
  if (touches.empty() || !rectInput.Contains(touches.front().position)) return;
  SetYaw(yaw_ + touches.front().delta.x * seconds * rotationSpeed);
}

void TopDownCamera::Follow(float seconds) {
  // The left stick gives only a direction, so (0.3, 0) counts as (1, 0), while the right one adds
  // its full size.
  const Vector2 push = axisLeft_.Normalized() + axisRight_;
  // Turned by the rig's yaw, so that a push forward leads ahead in the view, not along a fixed
  // axis of the world.
  const Vector3 ahead = engine::Quaternion::Euler(0, rig->EulerAngles().y, 0) * Vector3{push.x, 0, push.y};
  // The goal is the target's position shifted by offset along the push. With a speed of 5, a frame
  // of 0.02 s covers a tenth of the way there.
  rig->SetPosition(Maths::Slerp(rig->Position(), target->Position() + ahead * offset, seconds * speed));
}

void TopDownCamera::Describe(engine::Type& type) {
  type.Field("speed", &TopDownCamera::speed);
  type.Field("rotationSpeed", &TopDownCamera::rotationSpeed);
  type.Field("rotatorX", &TopDownCamera::rotatorX);
  type.Field("offset", &TopDownCamera::offset);
  type.Field("zoomConstraints", &TopDownCamera::zoomConstraints);
  type.Field("zoomOrtographic", &TopDownCamera::zoomOrtographic);
  type.Field("mainCullingMask", &TopDownCamera::mainCullingMask);
  type.Field("shopCullingMask", &TopDownCamera::shopCullingMask);
  type.Field("shopZoom", &TopDownCamera::shopZoom);
  type.Field("effectsZoom", &TopDownCamera::effectsZoom);
  type.Field("shopYPerspective", &TopDownCamera::shopYPerspective);
  type.Field("cameraMode", &TopDownCamera::cameraMode);
  type.Field("randomY", &TopDownCamera::randomY);
  type.Field("target", &TopDownCamera::target);
}
ENGINE_TYPE(TopDownCamera)

}  // namespace Morvik
