#pragma once

#include "core/services/BehaviourBase.h"
#include "engine/maths/Vector2.h"
#include "projects/traffic/launch/FreshAxis.h"

namespace engine {
class Rectangle;
}  // namespace engine

namespace Morvik {

// Lets the stick on the screen lean as the keys say, so that who steers with them sees that it works. It
// appears for the flight: keys that are held from driving don't steer it.
class KeyStick : public BehaviourBase {
 public:
  Ref<engine::Rectangle> knob;
  float radius = 120;                  // as that of the stick
  Ref<engine::SceneObject> hint;       // what the keys do
  Ref<engine::SceneObject> hintAgain;  // in its place while a key is held from driving

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void EachFrame() override;

 private:
  FreshAxis horizontal_, vertical_;
  engine::Vector2 tilt_;
};

}  // namespace Morvik
