#pragma once

#include "engine/maths/Vector3.h"
#include "projects/samples/arena/fighters/Gunner.h"

namespace Morvik {
class AnimatorSystemBase;
}

namespace Morvik::Samples {

// A figure that fights back. While he sees nobody he walks his beat: a straight line, there and back.
class Guard : public Gunner {
 public:
  engine::Vector3 beat;  // from where he stands to its other end
  float speed = 1.6f;    // metres a second

  static void Describe(engine::Type& type);

 protected:
  Fighter* Owner() override;
  void WhenStarted() override;
  void EachFrame() override;

 private:
  void Walk(float seconds);

  Link<Fighter> fighter_;
  Link<AnimatorSystemBase> animator_;
  engine::Vector3 goal_, origin_;
};

}  // namespace Morvik::Samples
