/*
 * Collects what happens to the device between frames and turns it into a state that holds for one
 * whole frame. Presses, touches and mouse moves queue up in events_, while typing, wheel and
 * locked mouse steps gather in fields of their own; Sample then ages the old state and takes all
 * of it in. An event that would hide an earlier one from the frame stays queued for the next.
 * Stick tilts skip the queue and hold until they are changed.
 */
#include "engine/device/Input.h"

#include <algorithm>

#include "engine/device/Screen.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Sources of events; fingers are numbered from 0.
constexpr int32_t firstKey = -0x10000;

bool IsOfMouse(Key key) { return key >= Key::Primary && key <= Key::Middle; }

// Keeps the three kinds of source apart: fingers from 0 up, the mouse at -1, and keys far below,
// such as A (4) at -65540. Mouse buttons share the source of mouse moves, so that a click and the
// moves around it stay in order.
int32_t SourceOf(Key key) { return IsOfMouse(key) ? Touch::mouse : firstKey - int32_t(key); }

}  // namespace

uint8_t Input::StateOfKey(Key key) const {
  auto found =
      std::find_if(keys_.begin(), keys_.end(), [&](const auto& entry) { return entry.first == key; });
  return found == keys_.end() || found->second & Consumed ? 0 : found->second;
}

uint8_t Input::StateOf(Key key) const {
  // A finger does what the primary button of the mouse does.
  return StateOfKey(key) | (key == Key::Primary ? touchState_ : 0);
}

// A repeated press reaches typed_ each time, although TakeKey swallows it for the key's state.
void Input::Press(Key key) {
  events_.push_back({Event::Press, SourceOf(key), key, {}});
  typed_.push_back({{}, key});
}

void Input::Release(Key key) { events_.push_back({Event::Release, SourceOf(key), key, {}}); }

void Input::Consume(Key key) {
  for (auto& [held, state] : keys_) {
    if (held == key) state |= Consumed;
  }
}

void Input::Type(std::string text) { typed_.push_back({std::move(text)}); }

void Input::TurnWheel(const Vector2& steps) { turned_ += steps; }

void Input::ShiftMouse(const Vector2& pixels) { shifted_ += pixels; }

void Input::TiltPad(PadAxis axis, float value) {
  if (axis == PadAxis::None) return;
  Vector2& stick = padSticks_[axis == PadAxis::RightX || axis == PadAxis::RightY];
  (axis == PadAxis::LeftX || axis == PadAxis::RightX ? stick.x : stick.y) = value;
}

void Input::Add(Event::Kind kind, int32_t finger, const Vector2& position) {
  events_.push_back({kind, finger, Key::None, position});
}
void Input::MoveMouse(const Vector2& position) { Add(Event::MoveMouse, Touch::mouse, position); }
void Input::BeginTouch(int32_t finger, const Vector2& position) { Add(Event::BeginTouch, finger, position); }
void Input::MoveTouch(int32_t finger, const Vector2& position) { Add(Event::MoveTouch, finger, position); }
void Input::EndTouch(int32_t finger, const Vector2& position) { Add(Event::EndTouch, finger, position); }

void Input::ReleaseAll() {
  const size_t first = events_.size();
  for (const auto& [key, state] : keys_) Release(key);
  for (const Touch& touch : touches_) EndTouch(touch.finger, touch.position);
  // Also what no frame has seen yet.
  for (size_t i = 0; i < first; i++) {
    // A copy, since Release and EndTouch append to events_ and may move its elements.
    const Event event = events_[i];
    if (event.kind == Event::Press) Release(event.key);
    if (event.kind == Event::BeginTouch) EndTouch(event.source, event.position);
  }
  // Only the releases added here are marked; events that were queued before remain the player's
  // own.
  for (size_t i = first; i < events_.size(); i++) events_[i].isForced = true;
  padSticks_[0] = padSticks_[1] = {};
}

void Input::Sample(float seconds) {
  EndLastFrame();
  // Read after EndLastFrame, which may put the pointer in the middle of the screen; that jump must
  // not count as movement. MeasureRest comes before SampleAxes because rest_ decides whether the
  // axes are sampled at all.
  const Vector2 before = pointer_;
  TakeEvents();
  SamplePointer(before);
  MeasureRest(seconds);
  if (rest_ == 0 || !areAxesAtRest_) SampleAxes(seconds);
}

void Input::EndLastFrame() {
  std::erase_if(keys_, [](const auto& entry) { return !(entry.second & Held); });
  // Pressed lasts for one frame, but Consumed stays until the key is up and its entry is gone.
  for (auto& [key, state] : keys_) state = Held | (state & Consumed);
  std::erase_if(touches_, [](const Touch& touch) {
    // The mouse's touch is made anew in each frame by TouchWithMouse.
    return touch.phase == TouchPhase::Ended || touch.finger == Touch::mouse;
  });
  for (Touch& touch : touches_) {
    touch.phase = TouchPhase::Still;
    touch.delta = {};
  }
  typing_ = std::exchange(typed_, {});
  wheel_ = std::exchange(turned_, {});
  mouseDelta_ = std::exchange(shifted_, {});
  // The inner exchange yields the flag of the frame that ends, which moves on to wasWriting_.
  wasWriting_ = std::exchange(isWriting_, wantsText_);
  if (cursorMode == CursorMode::Locked) {
    pointer_ = mouse_ = Client::Current().Of<Screen>().Size() / 2;
    isMouseFollowed_ = false;
  }
}

void Input::TakeEvents() {
  // What has to wait holds back all that comes after it from the same source.
  std::vector<Event> waiting;
  isBrokenOff_ = false;
  for (const Event& event : events_) {
    // If a key is pressed, released and pressed again between two frames, the first press is
    // taken, the release waits, and the second press has to wait behind it. Other keys and fingers
    // go on.
    bool waits = std::any_of(waiting.begin(), waiting.end(),
                             [&](const Event& other) { return other.source == event.source; });
    if (waits || !Take(event)) {
      waiting.push_back(event);
    } else if (event.isForced) {
      isBrokenOff_ = true;
    }
  }
  events_ = std::move(waiting);
}

void Input::SamplePointer(const Vector2& before) {
  pointerDelta_ = pointer_ - before;
  // The mouse acts as a finger only while no real one is listed, and pointerDelta_ must be set by
  // then, as it tells Moved from Still.
  if (touches_.empty()) {
    TouchWithMouse();
  } else {
    pointer_ = touches_.front().position;
    pointerDelta_ = touches_.front().delta;
  }
  bool wasTouched = touchState_ & Held;
  bool isTouched = std::any_of(touches_.begin(), touches_.end(),
                               [](const Touch& touch) { return touch.phase != TouchPhase::Ended; });
  // All fingers count as one key: lifting one of two leaves it Held, and only when the last has
  // ended does it read Released.
  touchState_ = isTouched ? (wasTouched ? Held : Held | Pressed) : (wasTouched ? Released : 0);
}

void Input::MeasureRest(float seconds) {
  const bool isUsed =
      !keys_.empty() || !touches_.empty() || !typing_.empty() || wheel_ != Vector2() ||
      mouseDelta_ != Vector2() || pointerDelta_ != Vector2() ||
      std::ranges::any_of(padSticks_, [](Vector2 tilt) { return tilt.Length() > padDeadZone; });
  rest_ = isUsed ? 0 : rest_ + seconds;
}

void Input::TouchWithMouse() {
  uint8_t state = hasTouchScreen_ || cursorMode == CursorMode::Locked ? 0 : StateOfKey(Key::Primary);
  if (!state) return;
  TouchPhase phase = state & Released             ? TouchPhase::Ended
                     : state & Pressed            ? TouchPhase::Began
                     : pointerDelta_ == Vector2() ? TouchPhase::Still
                                                  : TouchPhase::Moved;
  touches_.push_back({Touch::mouse, mouse_, pointerDelta_, phase});
}

bool Input::Take(const Event& event) {
  switch (event.kind) {
    case Event::Press:
      return TakeKey(event.key, true);
    case Event::Release:
      return TakeKey(event.key, false);
    case Event::MoveMouse:
      // A frame knows one place of the mouse, and that has to be the place of its press or release.
      if (std::ranges::any_of(keys_, [](const auto& key) {
            return key.first >= Key::Primary && (key.second & ~Consumed) != Held;
          })) {
        return false;
      }
      // Swallowed rather than kept waiting: while locked, movement comes through ShiftMouse.
      if (cursorMode == CursorMode::Locked) return true;
      hasMouse_ = true;
      // Where it is first seen, also after a lock, it hasn't come from anywhere.
      if (std::exchange(isMouseFollowed_, true)) mouseDelta_ += event.position - mouse_;
      pointer_ = mouse_ = event.position;
      return true;
    default:
      return TakeTouch(event);
  }
}

// Lets a key change once a frame. A quick tap reads Held | Pressed in the first frame, Released in
// the second and 0 in the third. The release of a key without an entry is taken and has no effect.
bool Input::TakeKey(Key key, bool press) {
  auto found =
      std::find_if(keys_.begin(), keys_.end(), [&](const auto& entry) { return entry.first == key; });
  if (IsOfMouse(key)) hasMouse_ = true;
  if (found == keys_.end()) {
    if (press) keys_.emplace_back(key, Held | Pressed);
    return true;
  }
  uint8_t& state = found->second;
  if (press) return state & Held;  // a repetition, or a new press in the frame of the release
  if (!(state & Held) || state & Pressed) return false;
  state = Released | (state & Consumed);
  return true;
}

bool Input::TakeTouch(const Event& event) {
  auto touch = std::find_if(touches_.begin(), touches_.end(),
                            [&](const Touch& other) { return other.finger == event.source; });
  if (event.kind == Event::BeginTouch) {
    // A finger number that is used again right after its end waits until EndLastFrame has removed
    // the old touch; a second begin of one that is still down is dropped.
    if (touch != touches_.end()) return touch->phase != TouchPhase::Ended;
    auto isDown = [](const Touch& other) { return other.phase != TouchPhase::Ended; };
    // Without an entry, the later moves and the end of this finger are dropped as well.
    if (!multiTouch && std::ranges::any_of(touches_, isDown)) return true;
    hasTouchScreen_ = true;
    touches_.push_back({event.source, event.position, {}, TouchPhase::Began});
    return true;
  }
  if (touch == touches_.end()) return true;
  if (touch->phase == TouchPhase::Began) return false;  // this frame shows where it came down
  // Several moves in one frame add up, and EndLastFrame sets the sum back to zero.
  touch->delta += event.position - touch->position;
  touch->position = event.position;
  if (event.kind == Event::EndTouch) {
    touch->phase = TouchPhase::Ended;
  } else if (touch->phase == TouchPhase::Still) {
    touch->phase = TouchPhase::Moved;
  }
  return true;
}

}  // namespace engine
