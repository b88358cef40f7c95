#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

// Pixels on their way to the graphics card: as in a texture, but with their colours multiplied by their
// alpha, so that clear pixels add no colour where they are mixed with their neighbours.
struct Bitmap {
  int32_t width = 0, height = 0;
  std::vector<uint8_t> pixels;

  // From red, green, blue and alpha as they are. What is missing is clear.
  static Bitmap From(int32_t width, int32_t height, std::span<const uint8_t> plain);
  // White, from alpha alone.
  static Bitmap FromCoverage(int32_t width, int32_t height, std::span<const uint8_t> coverage);

  // Half as wide and high, rounded up.
  Bitmap Halved() const;
  // With a clear pixel more on every side.
  Bitmap Framed() const;
};

}  // namespace engine
