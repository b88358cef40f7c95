#pragma once

namespace Morvik {

// One pulse of a pattern, in milliseconds.
class VibroPattern {
 public:
  float Length = 100;
  float Pause = 100;  // before it

  VibroPattern() = default;
  VibroPattern(float length, float pause) : Length(length), Pause(pause) {}
};

}  // namespace Morvik
