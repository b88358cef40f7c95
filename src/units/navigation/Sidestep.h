#pragma once

#include "engine/maths/Vector3.h"

namespace Morvik {

// Whoever runs straight against a wall would stay there. Where its end is near, this leads him along it
// instead. Each walker has one of his own. One who slides also runs along a wall that he meets at an angle,
// and loses no speed to it.
class Sidestep {
 public:
  // The end may be `farthest` metres aside. It is looked for in steps, and two of them must be free behind
  // it.
  Sidestep(float farthest, float step, bool slides = false)
      : farthest_(farthest), step_(step), slides_(slides) {}

  // The way to take from there, some way above the ground, to get on in that direction past what is on these
  // layers at that height.
  engine::Vector3 Past(const engine::Vector3& place, const engine::Vector3& direction, int32_t walls);

 private:
  float farthest_, step_;
  bool slides_;
  float side_ = 0;  // on which he passes: 1 or -1, and 0 while his way is free
};

}  // namespace Morvik
