#pragma once

#include <cstdint>
#include <vector>

#include "engine/Pointer.h"
#include "engine/Ref.h"
#include "engine/Vector2.h"

namespace engine {

class SceneObject;

// Turns a client's input into pointer events: Client::Current().Of<Pointers>().
class Pointers {
 public:
  // How far a pressed pointer moves before a drag begins, in pixels.
  float dragDistance = 10;

  // Sends the events of this frame.
  void Update();

  // The mouse and all fingers that are on the screen.
  const std::vector<Pointer>& All() const { return pointers_; }
  // The topmost object that catches a pointer there, or none.
  static SceneObject* Hit(const Vector2& screen);

 private:
  std::vector<Pointer> pointers_;
};

}  // namespace engine
