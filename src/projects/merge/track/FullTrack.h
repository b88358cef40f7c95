#pragma once

namespace Morvik {

// For a ship that was dropped on the water while every lane is taken.
class FullTrack {
 public:
  // Tells the player what makes room for it.
  static void Explain();
};

}  // namespace Morvik
