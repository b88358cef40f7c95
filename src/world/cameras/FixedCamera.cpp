/*
 * Turns fingers or the mouse into moves of a camera over a board. EachFrame hands the input to
 * FollowFingers or FollowMouse, which sort it into Swipe, Zoom, Pan and Tap. checkInput_ and
 * inMove_ last from frame to frame, so that the end of a drag isn't taken for a tap. Zoom and tilt
 * live in clampers and are copied from there to the transforms. A level step is a routine over
 * several frames, started by an arrow key or, with swipeRotate off, by a long vertical swipe.
 */
#include "world/cameras/FixedCamera.h"

#include <cmath>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

using engine::Client;
using engine::Key;
using engine::Vector2;
using engine::Vector3;

void FixedCamera::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::Input, this);
  // Brings the camera to the zoom held in zoomConstraints before the first gesture.
  PlaceCamera();
  // Zoom and pan by touch need the second finger to be reported.
  Client::Current().Of<engine::Input>().multiTouch = true;
}

void FixedCamera::Reaction(Message message, const Params& parameters) {
  if (message != Message::Button || parameters.Get<ButtonMode>() != ButtonMode::Down) return;
  if (parameters.Get<ButtonKey>() == ButtonKey::LeftArrow) StepLevel(-1);
  if (parameters.Get<ButtonKey>() == ButtonKey::RightArrow) StepLevel(1);
}

// Gestures

void FixedCamera::EachFrame() {
  const auto& screen = Client::Current().Of<engine::Screen>();
  // On a screen of 1920 by 1080 the area spans 320 to 1600 in x and 135 to 1080 in y. Swipes and
  // taps outside it are ignored; zoom and pan work anywhere.
  const auto side = static_cast<float>(screen.width / 6);
  const auto bottom = static_cast<float>(screen.height / 8);
  const engine::Rect area{side, bottom, screen.Size().x - 2 * side, screen.Size().y - bottom};
  const auto& input = Client::Current().Of<engine::Input>();
  Client::Current().Of<engine::Device>().IsMobile() ? FollowFingers(input, area) : FollowMouse(input, area);
}

void FixedCamera::FollowFingers(const engine::Input& input, const engine::Rect& area) {
  const std::vector<engine::Touch>& touches = input.Touches();
  const bool isOneInside = touches.size() == 1 && area.Contains(touches[0].position);
  // With no finger left after a move, the first frame still bars a tap and the next allows it. A
  // single finger changes nothing here, so when one of two fingers lifts, the end of the other is
  // no tap either.
  if (touches.size() != 1) checkInput_ = !std::exchange(inMove_, false);
  if (isOneInside && Swipe(touches[0].delta)) BeginMove();

  if (touches.size() == 2) {
    checkInput_ = false;
    const float distance = touches[0].position.DistanceTo(touches[1].position);
    // In the first frame with two fingers oldDistance_ is stale, so the change counts as 0. A
    // change too small for Zoom makes the gesture a pan, by the mean of both deltas reversed: (10,
    // 0) and (6, 0) give (-8, 0).
    zoomInProcess_ = Zoom(inZoom_ ? distance - oldDistance_ : 0);
    oldDistance_ = distance;
    if (!zoomInProcess_) Pan((touches[0].delta + touches[1].delta) * -0.5f);
  }
  inZoom_ = touches.size() == 2;

  if (checkInput_ && isOneInside && touches[0].phase == engine::TouchPhase::Ended) Tap(touches[0].position);
}

void FixedCamera::FollowMouse(const engine::Input& input, const engine::Rect& area) {
  constexpr float pixelsPerStep = 50;  // of the wheel and of the mouse's axes
  const Vector2 pointer = input.PointerPosition();
  const bool isInside = area.Contains(pointer);
  const bool primary = input.IsHeld(Key::Primary);
  const bool secondary = input.IsHeld(Key::Secondary);
  const bool isReleased = input.WasReleased(Key::Primary);
  // On the way to its place the mouse turns nothing, even if it gets there in the frame of the click.
  if (input.WasPressed(Key::Primary)) oldMousePosition_ = pointer;
  if (isInside && primary && !secondary) {
    if (Swipe(pointer - oldMousePosition_)) BeginMove();
  } else if (isInside) {
    // Reads inMove_ before the release clears it: the release that ends a drag is no tap, and the
    // next frame allows one again.
    checkInput_ = !inMove_;
    if (isReleased) inMove_ = false;
  }
  oldMousePosition_ = pointer;

  Zoom(input.Wheel().y * pixelsPerStep);
  if (primary && secondary) Pan(Vector2{input.Axis("Mouse_X"), input.Axis("Mouse_Y")} * pixelsPerStep);
  if (checkInput_ && isReleased && isInside) Tap(pointer);
}

void FixedCamera::BeginMove() {
  checkInput_ = false;
  inMove_ = true;
}

bool FixedCamera::Swipe(Vector2 movement) {
  if (movement.Length() < 0.1f) return false;
  const float seconds = Client::Current().clock.Delta();
  // The larger axis wins, and a tie counts as vertical. At the default speed a movement of 30 to
  // the side in a frame of 0.02 s turns by 6 degrees.
  if (std::abs(movement.x) > std::abs(movement.y)) {
    transform->SetLocalEulerAngles(transform->LocalEulerAngles() +
                                   Vector3{0, movement.x * seconds * rotationSpeed, 0});
  } else if (swipeRotate) {
    swipeConstraints->Plus(movement.y * seconds * swipeSpeed);
    const Vector3 angles = swipeTransform->LocalEulerAngles();
    swipeTransform->SetLocalEulerAngles({swipeConstraints->current, angles.y, angles.z});
  } else if (std::abs(movement.y) > static_cast<float>(Client::Current().Of<engine::Screen>().height / 8)) {
    StepLevel(movement.y > 0 ? 1 : -1);
  }
  // True even if the swipe was too short to step a level, so it still can't end as a tap.
  return true;
}

bool FixedCamera::Zoom(float change) {
  // Smaller changes are left to Pan when two fingers are down. A wheel value of 0.2 comes here as
  // 10 and does nothing.
  if (std::abs(change) < 15) return false;
  zoomConstraints->Plus(Client::Current().clock.Delta() * change * zoomSpeed);
  PlaceCamera();
  return true;
}

void FixedCamera::PlaceCamera() {
  camera->transform->SetLocalPosition(
      Vector3::From(camera->transform->LocalPosition().XY(), zoomConstraints->current));
}

void FixedCamera::Pan(Vector2 movement) {
  BeginMove();
  // The height is dropped to keep the pan level, which also shortens the way along a tilted view.
  const Vector3 way = camera->transform->DirectionToWorld({movement.x, 0, movement.y});
  // The speed falls as Percent() rises: with the default movementSpeed it is 100 at 0 and 50 at 1.
  const float speed = movementSpeed * (2 - zoomConstraints->Percent());
  transform->Move(Vector3{way.x, 0, way.z} * (Client::Current().clock.Delta() * speed));
}

void FixedCamera::Tap(Vector2 point) {
  const auto hit = engine::Physics::CastRay(camera->ScreenToRay(point), cast, mask);
  if (!hit) return;
  engine::SceneObject* tapped = hit->collider->object;
  if (tapped->tag == "Cube" || tapped->tag == "Field") {
    ExtensionsBase::Reaction(StaticType::UI, Message::Hit, {hit->point, tapped});
  }
}

// Levels

void FixedCamera::StepLevel(int32_t direction) {
  // A step asked for while another runs is dropped, not queued; two routines would pull towards
  // different goals.
  if (!levelStep_.IsRunning()) Start(MoveLevel(direction), &levelStep_);
}

Routine FixedCamera::MoveLevel(int32_t direction) {
  // From a height of 1 a step down ends at 0; from below 1 it is refused, and no Movement is sent.
  if (direction < 0 && transform->LocalPosition().y < 1) co_return;
  const Vector3 goal = transform->LocalPosition() + Vector3::Up() * static_cast<float>(direction);
  while (transform->LocalPosition().DistanceTo(goal) > 0.05f) {
    const float factor = upSpeed * Client::Current().clock.Delta();
    transform->SetLocalPosition(engine::Maths::Slerp(transform->LocalPosition(), goal, factor));
    co_await engine::NextFrame();
  }
  // Closes the last 0.05, since the next step reckons its goal from this position and the
  // remainders would add up.
  transform->SetLocalPosition(goal);
  ExtensionsBase::Reaction(StaticType::UI, Message::Movement, {direction});
}

void FixedCamera::Describe(engine::Type& type) {
  type.Field("movementSpeed", &FixedCamera::movementSpeed);
  type.Field("zoomSpeed", &FixedCamera::zoomSpeed);
  type.Field("zoomConstraints", &FixedCamera::zoomConstraints);
  type.Field("upSpeed", &FixedCamera::upSpeed);
  type.Field("rotationSpeed", &FixedCamera::rotationSpeed);
  type.Field("swipeSpeed", &FixedCamera::swipeSpeed);
  type.Field("swipeConstraints", &FixedCamera::swipeConstraints);
  type.Field("swipeTransform", &FixedCamera::swipeTransform);
  type.Field("cast", &FixedCamera::cast);
  type.Field("mask", &FixedCamera::mask);
  type.Field("camera", &FixedCamera::camera);
  type.Field("swipeRotate", &FixedCamera::swipeRotate);
  type.Method("SetSwipeRotate", &FixedCamera::SetSwipeRotate);
}
ENGINE_TYPE(FixedCamera)

}  // namespace Morvik
