#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Vector2.h"
#include "engine/objects/Ref.h"
#include "engine/ui/canvas/Pointer.h"

namespace engine {

class SceneObject;
class Transform;

// Turns a client's input into pointer events: Client::Current().Of<Pointers>(). A press that no UI catches
// goes to the collider in the world that the main camera sees there.
class Pointers {
 public:
  // How far a pressed pointer moves before a drag begins, in pixels.
  float dragDistance = 10;

  // Sends the events of this frame.
  void Update();

  // The topmost object that catches a pointer there, or none.
  static SceneObject* Hit(const Vector2& screen);

  // What pointers do to an object and those below it, except for those that take clicks of their own. A press
  // counts while its release would be a click.
  enum class Contact { None, Hover, Press };
  Contact ContactWith(const Transform* place) const;
  // Whether a pointer is held that was pressed on something which takes clicks.
  bool HoldsButton() const;

 private:
  // A pointer and the objects that hear of it. They hear the end of what they have heard the beginning of,
  // even if they were switched off or destroyed since.
  struct State {
    Pointer pointer;
    Link<SceneObject> entered;
    Link<SceneObject> toExit;
    Link<SceneObject> pressed;  // these four since the press
    Link<SceneObject> up;
    Link<SceneObject> click;
    Link<SceneObject> toDrag;
    bool isTaken = false;  // while one of the last three is there
  };

  void Move(State& state, const Vector2& position);
  void Press(State& state);
  void PressHeld(State& state);
  void Release(State& state);
  void Hover(State& state, SceneObject* hit);
  void Turn(State& state, const Vector2& steps);
  State& Find(int32_t finger);

  std::vector<State> states_;
};

}  // namespace engine
