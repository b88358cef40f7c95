#pragma once

#include <cstdint>

#include "engine/maths/Vector2.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {

class SceneObject;

// The mouse or a finger, as the events tell of it. Places are on the screen, in pixels from the lower left
// corner.
struct Pointer {
  int32_t finger = -1;  // Touch::mouse for the mouse
  Vector2 position;
  Vector2 delta;          // since the last frame
  Vector2 pressPosition;  // where it was pressed last
  bool pressed = false;
  bool dragging = false;
  Link<SceneObject> hit;      // the topmost object under it that catches pointers
  Link<SceneObject> dragged;  // the one that it drags
};

// A component that wants to hear of pointers implements one or more of these. An event goes to the object
// that was hit, or to the nearest one above it that has an enabled component for it; all such components of
// that object hear it.
class HandlesPointerDown : public virtual Interface {
 public:
  virtual void WhenPressed(const Pointer& pointer) = 0;
};
// Comes to the object that took the press, wherever the pointer is by then, and also to the one under it.
class HandlesPointerUp : public virtual Interface {
 public:
  virtual void WhenReleased(const Pointer& pointer) = 0;
};
// Pressed and released on the same object without a drag between. Comes before the release.
class HandlesClick : public virtual Interface {
 public:
  virtual void WhenClicked(const Pointer& pointer) = 0;
};
// Also while a press is held that began elsewhere.
class HandlesPointerEnter : public virtual Interface {
 public:
  virtual void WhenEntered(const Pointer& pointer) = 0;
};
class HandlesPointerExit : public virtual Interface {
 public:
  virtual void WhenLeft(const Pointer& pointer) = 0;
};
// The nearest object that handles any of the next three is dragged, and hears all of them.
class HandlesBeginDrag : public virtual Interface {
 public:
  virtual void WhenDragBegins(const Pointer& pointer) = 0;
};
class HandlesDrag : public virtual Interface {
 public:
  virtual void WhenDragged(const Pointer& pointer) = 0;  // each frame in which it moved
};
// Comes last, also when the drop has destroyed the dragged object.
class HandlesEndDrag : public virtual Interface {
 public:
  virtual void WhenDragEnds(const Pointer& pointer) = 0;
};
// Something else was dragged here and released.
class HandlesDrop : public virtual Interface {
 public:
  virtual void WhenDroppedOn(const Pointer& pointer) = 0;
};
class HandlesWheel : public virtual Interface {
 public:
  virtual void WhenWheelTurns(const Pointer& pointer, const Vector2& steps) = 0;
};

// A component that lets pointers through some places of its object and of all below it.
class PointerFilter : public virtual Interface {
 public:
  virtual bool CatchesPointer(const Vector2& screen) = 0;
};

}  // namespace engine
