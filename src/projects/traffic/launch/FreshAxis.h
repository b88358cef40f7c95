#pragma once

#include <cmath>

namespace Morvik {

// An axis of the keys or of a stick in the hand of somebody who has just used it for something else. What he
// still holds from then doesn't count until he lets it go.
class FreshAxis {
 public:
  void Begin() { isHeldOver_ = true; }

  float Value(float read) {
    constexpr float letGo = 0.5f;
    isHeldOver_ = isHeldOver_ && std::abs(read) > letGo;
    return isHeldOver_ ? 0 : read;
  }

 private:
  bool isHeldOver_ = false;
};

}  // namespace Morvik
