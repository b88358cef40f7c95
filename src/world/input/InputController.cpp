/*
 * Polls the engine's input each frame and sends it on as button, axis and aiming messages. Clicks
 * are judged first, because SendButtons relies on the result to hold back Fire1. Each axis then
 * merges touch, desktop and externally set values into one. Mouse and finger movement share one
 * smoothing buffer, which takes at most one sample per frame.
 */
#include "world/input/InputController.h"

#include <algorithm>
#include <cmath>

#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Pointers.h"
#include "world/cameras/IMainCamera.h"
#include "world/levels/IScenesManager.h"

namespace Morvik {

using engine::Client;
using engine::Input;
using engine::Vector2;

namespace {

constexpr int32_t mostLookSamples = 20;
constexpr float lookPerPixel = 0.02f;  // of a finger

bool IsLook(Axis axis) { return axis == Axis::Mouse_X || axis == Axis::Mouse_Y; }

// The first among equals.
float Strongest(std::initializer_list<float> values) {
  // Compares by size but keeps the sign: of 0.2, -0.7 and 0.5 it gives -0.7.
  return std::ranges::max(values, {}, [](float value) { return std::abs(value); });
}

}  // namespace

void InputController::WhenCreated() {
  StaticBehaviour::WhenCreated();
  resultDictionary_ = New<AxisValues>();
  // One more than the most that count, since the oldest sample is kept but not weighed.
  mouseLookSmoothBuffer_.reserve(mostLookSamples + 1);
}

void InputController::WhenStarted() {
  // The names are made once here, so later changes to the two lists don't reach the polling.
  for (ButtonKey key : buttonsEnums) buttons_.push_back({key, engine::ToText(key)});
  for (Axis axis : axisesEnums) axises_.push_back({axis, engine::ToText(axis)});
  Client::Current().Of<Input>().multiTouch = true;
}

void InputController::EachFrame() {
  const Input& input = Client::Current().Of<Input>();
  const bool isMobile = Client::Current().Of<engine::Device>().IsMobile();
  NoticeClicks(input);
  SendButtons(input, isMobile);
  SendAxes(input, isMobile);
  if (sendAimer) SendAiming();
}

// Buttons

// A click that is meant for a button fires nothing, though the button and the cursor may just have gone.
void InputController::NoticeClicks(const Input& input) {
  constexpr double reaction = 0.3;  // seconds
  // Real time, so that a slowed world doesn't stretch the reaction span.
  const double now = Client::Current().clock.RealNowExact();
  const bool hasCursor = input.cursorMode != engine::CursorMode::Locked;
  if (hasCursor) cursorTime_ = now;
  if (input.WasPressed(engine::Key::Primary)) {
    // With the cursor last seen at 10.0 s, a press at 10.2 s still counts as a click, while one at
    // 10.4 s fires.
    isClick_ = Client::Current().Of<engine::Pointers>().HoldsButton() ||
               (!hasCursor && now - cursorTime_ < reaction);
  } else if (!input.IsHeld(engine::Key::Primary) && !input.WasReleased(engine::Key::Primary)) {
    // Not cleared in the frame of the release, so the Up of a click is held back like its Down.
    isClick_ = false;
  }
}

void InputController::SendButtons(const Input& input, bool isMobile) {
  if (input.Rest() > 0) return;
  for (const auto& [key, name] : buttons_) {
    // There every finger would fire: those two come from buttons on the screen.
    if (isMobile && (key == ButtonKey::Fire1 || key == ButtonKey::Fire2)) continue;
    if (isClick_ && key == ButtonKey::Fire1) continue;
    // These are separate checks because one frame can send several modes, in the order Down,
    // Press, Up.
    if (input.WasPressed(name)) SendButton(key, ButtonMode::Down);
    if (input.IsHeld(name)) SendButton(key, ButtonMode::Press);
    if (input.WasReleased(name)) SendButton(key, ButtonMode::Up);
  }
}

void InputController::SendButton(ButtonKey key, ButtonMode mode) {
  if (debug)
    engine::Log::Info(engine::Text::Format("{0} ButtonsUpdate: {1}; {2}", object->name, key, mode), this);
  Event(Message::Button, {key, mode});
}

// Takes a position in buttonsEnums, not the number of a key: 0 is the first entry, whichever key
// that is. Reordering the list changes what such a button does. The filters of SendButtons don't
// apply here.
void InputController::ButtonDown(int32_t button) {
  Event(Message::Button, {buttonsEnums.at(button), ButtonMode::Down});
}

void InputController::ButtonUp(int32_t button) {
  Event(Message::Button, {buttonsEnums.at(button), ButtonMode::Up});
}

// Axes

void InputController::SendAxes(const Input& input, bool isMobile) {
  for (const auto& [axis, name] : axises_) {
    // There the mouse is a finger.
    const bool hasDesktop = !isMobile || !IsLook(axis);
    const float desktop = hasDesktop ? ReadDesktop(input, axis, name) : 0;
    // Null until a value has been set for this axis; it then counts as 0.
    const float* outside = additionDictionary_.find(axis);
    const float value = Strongest({ReadTouches(input, axis), desktop, outside ? *outside : 0});
    if (axisAsDictionary) {
      resultDictionary_->set(static_cast<int32_t>(axis), value);
    } else {
      Event(Message::Axis, {axis, value});
    }
  }
  // Sent after the loop, so that receivers find the values of all axes from this frame.
  if (axisAsDictionary && !axises_.empty()) Event(Message::Axis, {resultDictionary_});
}

float InputController::ReadDesktop(const Input& input, Axis axis, const std::string& name) {
  // Smoothing needs both flags and a look axis; otherwise the engine's own value goes through.
  if (!sendMouse || !smoothMouseMove || !IsLook(axis)) return input.Axis(name);
  // Both directions go in together, because only the first call in a frame takes a sample. The
  // other look axis then reads its half of the stored result.
  const Vector2 look = GetSmoothLook(input.RawAxis("Mouse_X"), input.RawAxis("Mouse_Y"));
  return axis == Axis::Mouse_X ? look.x : look.y;
}

float InputController::ReadTouches(const Input& input, Axis axis) {
  if (axis == Axis::Horizontal) return input.Stick().x;
  if (axis == Axis::Vertical) return input.Stick().y;
  if (!IsLook(axis)) return 0;
  const auto& screen = Client::Current().Of<engine::Screen>();
  const auto half = static_cast<float>(screen.width / 2);
  // The right half of the screen: with a width of 1920 it begins at 960 and is 960 wide.
  rectInput = {half, 0, half, screen.Size().y};
  Vector2 look;
  for (const engine::Touch& touch : input.Touches()) {
    if (!rectInput.Contains(touch.position)) continue;
    // With several fingers in this half the first one counts, as later calls in the frame return
    // the stored look.
    look = GetSmoothLook(touch.delta.x * lookPerPixel, touch.delta.y * lookPerPixel);
  }
  return axis == Axis::Mouse_X ? look.x : look.y;
}

// Frame length measured in sixtieths of a second: 1 at 60 frames per second, 2 at 30.
float InputController::Delta() const { return Client::Current().clock.Delta() * 60; }

Vector2 InputController::GetSmoothLook(float x, float y) {
  const engine::Clock& clock = Client::Current().clock;
  if (std::exchange(lastMouseLookFrame_, clock.Frame()) == clock.Frame()) return currentMouseLook_;
  // A frame without length gives no look, and would be a division by zero further down.
  if (Delta() <= 0) return currentMouseLook_ = {};

  // The limits are written back to the fields. At least one step is needed for any sample to
  // count, and the upper limit keeps the buffer within its reserve.
  mouseLookSmoothSteps = std::clamp(mouseLookSmoothSteps, 1, mostLookSamples);
  mouseLookSmoothWeight = engine::Maths::Clamp01(mouseLookSmoothWeight);
  std::vector<Vector2>& samples = mouseLookSmoothBuffer_;
  // Trimmed before the new sample is added: with 10 steps the buffer grows to 11, of which the
  // newest 10 count.
  if (std::ssize(samples) > mouseLookSmoothSteps)
    samples.erase(samples.begin(), samples.end() - mouseLookSmoothSteps);
  // The scale makes the look slow down along with the world.
  samples.push_back(Vector2{x, y} * clock.Scale());

  // In very short frames the weights outgrow a float. The oldest sample never counts.
  const double decay = std::min(static_cast<double>(mouseLookSmoothWeight) / Delta(), 1e12);
  double sumX = 0, sumY = 0, total = 0, weight = 1;
  // Runs from the newest sample back, each weighing decay times the one after it. With a weight of
  // 0.5 at 60 frames per second, x values of 4 (newest), 2 and an uncounted oldest give (4 + 1) /
  // 1.5, about 3.33.
  for (size_t i = samples.size() - 1; i > 0; i--, weight *= decay) {
    sumX += samples[i].x * weight;
    sumY += samples[i].y * weight;
    total += weight;
  }
  // The total is 0 when the buffer holds a single sample; the result is then 0 instead of a
  // division by zero.
  total = std::max(total, 1.0);
  return currentMouseLook_ = {static_cast<float>(sumX / total), static_cast<float>(sumY / total)};
}

void InputController::SendAiming() {
  auto* scenes = OptionalServices::ScenesManager();
  // Aiming is sent only in a battle, and only if there is a main camera.
  if (!scenes || !scenes->InBattle()) return;
  if (auto* camera = OptionalServices::MainCamera()) {
    Event(Message::Aiming, {camera->PointFromCamera()});
  }
}

void InputController::Describe(engine::Type& type) {
  type.Field("debug", &InputController::debug);
  type.Field("buttonsEnums", &InputController::buttonsEnums);
  type.Field("axisesEnums", &InputController::axisesEnums);
  type.Field("sendAimer", &InputController::sendAimer);
  type.Field("smoothMouseMove", &InputController::smoothMouseMove);
  type.Field("mouseLookSmoothSteps", &InputController::mouseLookSmoothSteps);
  type.Field("mouseLookSmoothWeight", &InputController::mouseLookSmoothWeight);
  type.Field("axisAsDictionary", &InputController::axisAsDictionary);
  type.Field("sendMouse", &InputController::sendMouse);
  // Registered with the fields, so the two can also be found by name.
  type.Method("ButtonDown", &InputController::ButtonDown);
  type.Method("ButtonUp", &InputController::ButtonUp);
}
ENGINE_TYPE(InputController)

}  // namespace Morvik
