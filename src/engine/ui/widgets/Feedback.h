#pragma once

#include "engine/objects/Ref.h"
#include "engine/scene/Component.h"

namespace engine {

class Graphic;
class Sprite;

// Shows when the pointer is over its object, when that is pressed, and when its control isn't interactable.
// It only looks on: who hears of pointers stays the same, and the object's own place, scale and colour are
// left to those who animate it.
class Feedback : public Component {
 public:
  Ref<Graphic> shade;  // a white shape over the object: lightens it under the pointer, darkens it at a press
  Ref<Sprite> lockedSprite;  // for the object's image
  float sink = 6;            // how far what stands on it gives way at a press, in canvas units

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override { EachFrame(); }
  void WhenDisabled() override { Show(Look::Plain); }
  void EachFrame() override;

 private:
  enum class Look { Plain, Hovered, Pressed, Locked };

  void Show(Look look);

  Look look_ = Look::Plain;
};

}  // namespace engine
