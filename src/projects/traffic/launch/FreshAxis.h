#pragma once

#include <algorithm>
#include <cmath>

namespace Morvik {

// An axis of the keys or of a stick in the hand of somebody who has just used it for something else. What he
// still holds from then does not count until he lets it go or presses again.
class FreshAxis {
 public:
  void Begin() { heldOver_ = 1; }

  float Value(float read) {
    constexpr float press = 0.1f;  // more than a hand trembles
    const float size = std::abs(read);
    heldOver_ = size > heldOver_ + press ? 0 : std::min(heldOver_, size);
    return heldOver_ > 0 ? 0 : read;
  }
  bool IsHeldOver() const { return heldOver_ > 0; }

 private:
  float heldOver_ = 0;  // how far the axis has come back since then; 0: it was let go
};

}  // namespace Morvik
