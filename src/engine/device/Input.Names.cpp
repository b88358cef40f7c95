// Buttons and axes by name.

#include <cmath>

#include "engine/content/Resources.h"
#include "engine/device/Input.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Whether a key that is pressed in a text field belongs to the text.
bool Writes(Key key) {
  // Buttons of the mouse and of pads start at Primary, so they never belong to the text. Escape,
  // both Enters and F1 to F12 go on working while somebody writes.
  return key < Key::Primary && key != Key::Escape && key != Key::Enter && key != Key::KeypadEnter &&
         (key < Key::F1 || key > Key::F12);
}

float Furthest(float a, float b) { return std::abs(a) >= std::abs(b) ? a : b; }

}  // namespace

Input::Input() {
  // The later path wins: a name in "input" replaces the same one from "common:input", and the
  // others stay.
  for (const char* path : {"common:input", "input"}) {
    const auto* bindings = As<Bindings>(Client::Current().Of<Resources>().Find(path, typeid(Bindings)));
    if (!bindings) continue;
    for (const auto& [name, keys] : bindings->buttons) buttons_[name] = keys;
    for (const auto& [name, binding] : bindings->axes) axes_[name] = {binding};
  }
}

void Input::ReportUnbound(std::string_view kind, std::string_view name) const {
  const std::string line = Text::Format("There is no input {0} \"{1}\"", kind, name);
  if (reported_.insert(line).second) Log::Fault(line);
}

// Joins the keys into one state by asking whether any was down in this frame and in the one
// before. Changing from one key to another within a frame (Released and Held | Pressed) thus gives
// plain Held, with no second press.
uint8_t Input::StateOf(const std::vector<Key>& keys) const {
  bool isHeld = false, wasHeld = false;
  for (Key key : keys) {
    const uint8_t state = StateOf(key);
    // Each frame is judged by its own writing flag, so a button whose key is down when writing
    // begins reads Released.
    if (!isWriting_ || !Writes(key)) isHeld = isHeld || (state & Held);
    if (!wasWriting_ || !Writes(key)) wasHeld = wasHeld || (state && !(state & Pressed));
  }
  return isHeld ? (wasHeld ? Held : Held | Pressed) : (wasHeld ? Released : 0);
}

uint8_t Input::StateOf(std::string_view button) const {
  if (const std::vector<Key>* keys = buttons_.find(button)) return StateOf(*keys);
  ReportUnbound("button", button);
  return 0;
}

const Input::NamedAxis& Input::FindAxis(std::string_view name) const {
  static const NamedAxis atRest;
  if (const NamedAxis* axis = axes_.find(name)) return *axis;
  ReportUnbound("axis", name);
  return atRest;
}

float Input::Tilt(PadAxis axis) const {
  if (axis == PadAxis::None) return 0;
  // The dead zone is round, so that it doesn't bend the stick's direction.
  const Vector2& stick = padSticks_[axis == PadAxis::RightX || axis == PadAxis::RightY];
  const float length = stick.Length();
  if (!(length > padDeadZone)) return 0;
  const float part = axis == PadAxis::LeftX || axis == PadAxis::RightX ? stick.x : stick.y;
  // The tilt grows from 0 at the edge of the dead zone. A stick at (0.36, 0.48) is 0.6 long, which
  // becomes (0.6 - 0.2) / 0.8 = 0.5, so x gives 0.3.
  return part / length * (std::min(length, 1.0f) - padDeadZone) / (1 - padDeadZone);
}

void Input::SampleAxes(float seconds) {
  areAxesAtRest_ = true;
  for (auto [name, axis] : axes_) {
    const AxisBinding& binding = axis.binding;
    const auto keys =
        static_cast<float>((StateOf(binding.positive) & Held) - (StateOf(binding.negative) & Held));
    // The opposite key needn't wait for the value to run back.
    if (keys * axis.keys < 0) axis.keys = 0;
    axis.keys = Maths::MoveToward(axis.keys, keys, binding.rise * seconds);

    const float mouse = binding.mouse == MouseAxis::X       ? mouseDelta_.x
                        : binding.mouse == MouseAxis::Y     ? mouseDelta_.y
                        : binding.mouse == MouseAxis::Wheel ? wheel_.y
                                                            : 0;
    // With a padSpeed the tilt becomes a way for this frame, like the mouse's: 0.5 at 300 over
    // 0.02 seconds is 3.
    const float pad = Tilt(binding.pad) * (binding.padSpeed != 0 ? binding.padSpeed * seconds : 1);
    const float others = Furthest(mouse * binding.mouseFactor, pad);
    axis.raw = Furthest(keys, others);
    axis.smoothed = Furthest(axis.keys, others);
    // Until the smoothed values are back at 0, Sample has to go on calling this, even if the
    // player rests.
    areAxesAtRest_ = areAxesAtRest_ && axis.raw == 0 && axis.smoothed == 0;
  }
}

}  // namespace engine
