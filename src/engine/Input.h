#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Enum.h"
#include "engine/Key.h"
#include "engine/Map.h"
#include "engine/Vector2.h"

namespace engine {

ENGINE_ENUM(TouchPhase, int32_t, Began, Moved, Still, Ended)

// A finger on the screen.
struct Touch {
  int32_t finger;
  Vector2 position;  // in pixels from the lower left corner
  Vector2 delta;     // since the last frame
  TouchPhase phase;
};

// What a player does with the device: Client::Current().Of<Input>(). It stands still within a frame, and at
// most one press or release of each key and finger falls into one frame: a quick tap is pressed in a frame
// and released in the next.
class Input {
 public:
  bool IsHeld(Key key) const;       // since the frame of the press, up to that before the release
  bool WasPressed(Key key) const;   // in this frame
  bool WasReleased(Key key) const;  // in this frame
  // The same for all keys that are bound to a name, as for one key.
  bool IsHeld(std::string_view button) const;
  bool WasPressed(std::string_view button) const;
  bool WasReleased(std::string_view button) const;
  void Bind(std::string_view button, std::vector<Key> keys);

  // The mouse, or the first finger: in pixels from the lower left corner.
  const Vector2& PointerPosition() const { return pointer_; }
  const Vector2& PointerDelta() const { return pointerDelta_; }
  // Steps of the wheel in this frame: up and right are positive.
  const Vector2& Wheel() const { return wheel_; }
  // In the order in which they came; one that ended in this frame is still there. Without a touch screen the
  // pressed mouse counts as a finger.
  const std::vector<Touch>& Touches() const { return touches_; }
  bool HasTouchScreen() const { return hasTouchScreen_; }
  void SetTouchScreen(bool has) { hasTouchScreen_ = has; }

  // What was typed in this frame, in its order: texts, and keys that edit them (again when they repeat).
  struct Typed {
    std::string text;
    Key key = Key::None;
    bool shift = false;
    bool control = false;
  };
  const std::vector<Typed>& Typing() const { return typing_; }
  // Whether somebody waits for text, and a keyboard should be on the screen.
  bool WantsText() const { return wantsText_; }
  void SetWantsText(bool wants) { wantsText_ = wants; }

  // What happens to the device. The window calls these, or a test; the next frame sees it.
  void Press(Key key);  // once more for a repetition, as long as it is held
  void Release(Key key);
  void Type(std::string text);
  void MovePointer(const Vector2& position);
  void TurnWheel(const Vector2& steps);
  void BeginTouch(int32_t finger, const Vector2& position);
  void MoveTouch(int32_t finger, const Vector2& position);
  void EndTouch(int32_t finger, const Vector2& position);
  // When the window is no longer in front.
  void ReleaseAll();

  // Takes what has happened since the last frame.
  void Sample();

 private:
  struct Event {
    enum Kind : uint8_t { Press, Release, Type, MovePointer, Wheel, BeginTouch, MoveTouch, EndTouch };
    Kind kind;
    Key key;
    int32_t finger;
    Vector2 place;
    std::string text;
  };
  enum KeyState : uint8_t { Held = 1, Pressed = 2, Released = 4 };

  KeyState StateOf(Key key) const;
  KeyState StateOf(std::string_view button) const;
  bool Take(Event& event);

  std::vector<Event> events_;
  std::vector<std::pair<Key, KeyState>> keys_;
  Map<std::string, std::vector<Key>> buttons_;
  std::vector<Touch> touches_;
  std::vector<Typed> typing_;
  Vector2 pointer_;
  Vector2 pointerDelta_;
  Vector2 wheel_;
  bool hasTouchScreen_ = false;
  bool wantsText_ = false;
};

}  // namespace engine
