#pragma once

#include <cstdint>
#include <optional>

#include "engine/maths/Vector2.h"
#include "engine/objects/Ref.h"
#include "engine/ui/canvas/TakesHeldPointer.h"
#include "engine/ui/widgets/Control.h"

namespace engine {

class Rectangle;

// The stick on the screen. It is taken anywhere in its rectangle, by one finger at a time, which may be there
// before it. What it says is read from Input::Stick().
class Stick : public Control, public TakesHeldPointer, public HandlesDrag, public HandlesPointerUp {
 public:
  Ref<Rectangle> base;    // a child, with its pivot in its middle
  Ref<Rectangle> knob;    // a child of that, in its middle
  float radius = 120;     // how far the knob goes, in canvas units
  float deadZone = 0.1f;  // the part of that in which it says nothing
  bool floating = true;   // the base comes to where the finger is put down; else it stays in its place

  void WhenPressed(const Pointer& pointer) override;
  void WhenDragged(const Pointer& pointer) override;
  void WhenReleased(const Pointer& pointer) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenDisabled() override { LetGo(); }

 private:
  void LetGo();

  std::optional<int32_t> finger_;
  Vector2 home_;  // of the base, while it is held
};

}  // namespace engine
