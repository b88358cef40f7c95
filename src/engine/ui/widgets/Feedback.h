#pragma once

#include "engine/maths/Vector3.h"
#include "engine/objects/Event.h"
#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class Graphic;
class Sprite;

// Shows when the pointer is over its object, when that is pressed, and when its control isn't interactable.
// At a press, what stands on such a control shakes its head, and the control blushes. A disabled control
// shows neither pointers nor presses. It only looks on: who hears of pointers stays the same, and the
// object's own place, scale and colour are left to those who animate it.
class Feedback : public Component {
 public:
  // A white shape over the object: lightens it under the pointer, darkens it at a press, and reddens it if
  // that is locked.
  Ref<Graphic> shade;
  Ref<Sprite> lockedSprite;  // for the object's image
  float sink = 6;            // how far what stands on it gives way at a press, in canvas units
  Event<> refused;           // at a press of a locked control

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { EachFrame(); }
  void WhenDisabled() override;
  void EachFrame() override;

 private:
  enum class Look { Plain, Hovered, Pressed, Locked };

  void Show(Look look);
  void ShakeHead();
  void MoveContent(const Vector3& step);

  Look look_ = Look::Plain;
  bool wasPressed_ = false;
  float shaking_ = 0;  // real seconds that are left of it
  float aside_ = 0;    // how far the content is from its place while it shakes
};

}  // namespace engine
