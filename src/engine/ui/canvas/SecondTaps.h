#pragma once

#include <vector>

#include "engine/maths/Vector2.h"
#include "engine/objects/Ref.h"

namespace engine {

class SceneObject;

// Whoever taps twice in one place means the same thing both times. So what has appeared there after the first
// tap can refuse the second one, for a moment: Client::Current().Of<SecondTaps>(). A tap elsewhere shows that
// the player has seen it, and ends that.
class SecondTaps {
 public:
  // A press there, in pixels, on what would take the click; or on nothing.
  void Press(const Vector2& position, SceneObject* target);
  // This object has just appeared, and refuses second taps.
  void Appear(SceneObject* object);
  // Whether a click on the target was meant for what had been there before.
  bool IsMeantForOther(const SceneObject* target) const;

 private:
  struct Tap {
    Vector2 position;
    Link<SceneObject> window;  // the tapped one, if any
    double time = -1;          // in real seconds; before the first tap -1
  };
  struct Appearance {
    Link<SceneObject> object;
    double time;
    Vector2 tapped;
  };

  Tap last_;
  std::vector<Appearance> appearances_;
};

}  // namespace engine
