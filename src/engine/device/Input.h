#pragma once

#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Bindings.h"
#include "engine/device/Key.h"
#include "engine/maths/Vector2.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Map.h"

namespace engine {

ENGINE_ENUM(TouchPhase, int32_t, Began, Moved, Still, Ended)

// Confined: the mouse can't leave the window. Locked: it stands unseen in the middle, moves only its axes,
// and is neither a finger nor a pointer for the UI.
ENGINE_ENUM(CursorMode, int32_t, Free, Confined, Locked)

// A finger on the screen, in pixels from the lower left corner.
struct Touch {
  static constexpr int32_t mouse = -1;

  int32_t finger;
  Vector2 position;
  Vector2 delta;  // since the last frame
  TouchPhase phase;
};

// What a player does with the device: Client::Current().Of<Input>(). It stands still within a frame. No key
// or finger is both pressed and released in one frame: of a quick tap, the next frame sees the release.
class Input {
 public:
  CursorMode cursorMode = CursorMode::Free;
  bool isCursorVisible = true;
  // Off: a finger that comes while another one is down is ignored until it is lifted.
  bool multiTouch = true;

  Input();

  bool IsHeld(Key key) const { return StateOf(key) & Held; }           // also in the frame of the press
  bool WasPressed(Key key) const { return StateOf(key) & Pressed; }    // in this frame
  bool WasReleased(Key key) const { return StateOf(key) & Released; }  // in this frame
  // The same for a name of the Bindings, which is held while any of its keys is. Keys that write into a text
  // field don't count. A name that isn't bound is an error in the log, once.
  bool IsHeld(std::string_view button) const { return StateOf(button) & Held; }
  bool WasPressed(std::string_view button) const { return StateOf(button) & Pressed; }
  bool WasReleased(std::string_view button) const { return StateOf(button) & Released; }
  void Bind(std::string_view button, std::vector<Key> keys) { buttons_[button] = std::move(keys); }
  // Keys and pads give -1 to 1; the mouse gives its way in this frame. Only what keys give is smoothed.
  float Axis(std::string_view name) const { return FindAxis(name).smoothed; }
  float RawAxis(std::string_view name) const { return FindAxis(name).raw; }
  // What the stick on the screen says: "Horizontal" and "Vertical", together at most 1 long.
  const Vector2& Stick() const { return stick_; }
  void SetStick(const Vector2& tilt) { stick_ = tilt; }

  // Whoever has answered a key keeps it: for all others it is up until it is pressed anew.
  void Consume(Key key);

  // Of the first finger, or of the mouse: whichever moved last.
  const Vector2& PointerPosition() const { return pointer_; }
  // Steps in this frame: right and up are positive.
  const Vector2& Wheel() const { return wheel_; }
  // Real seconds since the player last did anything.
  float Rest() const { return rest_; }
  // Nobody seems to play: what only decorates may pause, since each new picture takes the processor's time.
  bool IsLeftAlone() const { return rest_ > 10; }
  // In the order in which they came. Without a touch screen the pressed mouse counts as a finger.
  const std::vector<Touch>& Touches() const { return touches_; }
  bool HasTouchScreen() const { return hasTouchScreen_; }
  void SetTouchScreen(bool has) { hasTouchScreen_ = has; }

  // What was typed in this frame, in its order: texts and keys, these again when they repeat.
  struct Typed {
    std::string text;
    Key key = Key::None;
  };
  const std::vector<Typed>& Typing() const { return typing_; }
  // Whether somebody waits for text, so that a keyboard has to be on the screen.
  bool WantsText() const { return wantsText_; }
  void SetWantsText(bool wants) { wantsText_ = wants; }

  // What happens to the device. The window or a test calls these, and the next frame sees it. A touch must
  // not come a second time as a mouse.
  void Press(Key key);  // and again when it repeats
  void Release(Key key);
  void Type(std::string text);  // also what was pasted
  void MoveMouse(const Vector2& position);
  void ShiftMouse(const Vector2& pixels);  // while it is locked
  void TiltPad(PadAxis axis, float value);
  void TurnWheel(const Vector2& steps);
  void BeginTouch(int32_t finger, const Vector2& position);
  void MoveTouch(int32_t finger, const Vector2& position);
  void EndTouch(int32_t finger, const Vector2& position);
  // When the player has turned to another window. The UI takes it for no click and no drop.
  void ReleaseAll();

  // Takes what has happened since the last frame, which was so many real seconds ago.
  void Sample(float seconds);

 private:
  friend class Pointers;

  // A pad's stick at rest is seldom quite in its middle.
  static constexpr float padDeadZone = 0.2f;

  enum KeyState : uint8_t { Held = 1, Pressed = 2, Released = 4, Consumed = 8 };
  struct Event {
    enum Kind : uint8_t { Press, Release, MoveMouse, BeginTouch, MoveTouch, EndTouch };
    Kind kind;
    int32_t source;  // the key, the mouse or the finger
    Key key;
    Vector2 position;
    bool isForced = false;  // by ReleaseAll
  };

  struct NamedAxis {
    AxisBinding binding;
    float keys = 0;  // smoothed
    float raw = 0;
    float smoothed = 0;
  };

  uint8_t StateOf(Key key) const;
  uint8_t StateOfKey(Key key) const;  // without fingers
  uint8_t StateOf(std::string_view button) const;
  uint8_t StateOf(const std::vector<Key>& keys) const;
  const NamedAxis& FindAxis(std::string_view name) const;
  void ReportUnbound(std::string_view kind, std::string_view name) const;
  float Tilt(PadAxis axis) const;

  // The parts of Sample.
  void EndLastFrame();
  void TakeEvents();
  void SamplePointer(const Vector2& before);
  void SampleAxes(float seconds);
  void MeasureRest(float seconds);

  void Add(Event::Kind kind, int32_t finger, const Vector2& position);
  // False when it has to wait for the next frame.
  bool Take(const Event& event);
  bool TakeKey(Key key, bool press);
  bool TakeTouch(const Event& event);
  void TouchWithMouse();

  std::vector<Event> events_;
  std::vector<Typed> typed_;
  std::vector<std::pair<Key, uint8_t>> keys_;  // that aren't at rest
  Map<std::string, std::vector<Key>> buttons_;
  Map<std::string, NamedAxis> axes_;
  bool areAxesAtRest_ = true;
  mutable std::set<std::string> reported_;
  std::vector<Touch> touches_;
  uint8_t touchState_ = 0;  // that of a key which any finger holds
  std::vector<Typed> typing_;
  Vector2 mouse_;
  Vector2 mouseDelta_;
  Vector2 shifted_;
  Vector2 padSticks_[2];
  Vector2 stick_;
  Vector2 pointer_;
  Vector2 pointerDelta_;
  Vector2 turned_;
  Vector2 wheel_;
  bool hasMouse_ = false;         // it has moved or was pressed
  bool isMouseFollowed_ = false;  // its place is one to which it was moved
  bool hasTouchScreen_ = false;
  bool isBrokenOff_ = false;  // what is released in this frame, the player has not let go of himself
  bool wantsText_ = false;
  bool isWriting_ = false;  // whether text was wanted when this frame began, and the one before
  bool wasWriting_ = false;
  float rest_ = 0;
};

}  // namespace engine
