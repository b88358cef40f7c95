#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector2.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

// Lets the stick on the screen lean as the keys say, so that who steers with them sees that it works.
class KeyStick : public BehaviourBase {
 public:
  Ref<engine::Rectangle> knob;
  float radius = 120;  // as that of the stick

  static void Describe(engine::Type& type);

 protected:
  void EachFrame() override;

 private:
  engine::Vector2 tilt_;
};

}  // namespace Morvik
