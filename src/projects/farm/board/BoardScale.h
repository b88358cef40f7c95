#pragma once

namespace engine {
class Transform;
}

namespace Morvik {

// The painted farm has a fixed height. Where the screen is higher, all that stands on it grows.
class BoardScale {
 public:
  // At least 1.
  static float Factor();
  static void Apply(engine::Transform* board);
};

}  // namespace Morvik
