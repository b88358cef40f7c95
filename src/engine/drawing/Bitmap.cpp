/*
 * Builds pictures of four bytes a pixel, in rows without gaps, and derives others from them. Each
 * function starts with a zeroed bitmap of the final size and fills it in, so what it doesn't reach
 * stays clear.
 */
#include "engine/drawing/Bitmap.h"

#include <algorithm>

namespace engine {

namespace {

Bitmap ClearBitmap(int32_t width, int32_t height) {
  return {width, height, std::vector<uint8_t>(size_t{4} * width * height)};
}

}  // namespace

Bitmap Bitmap::From(int32_t width, int32_t height, std::span<const uint8_t> plain) {
  Bitmap bitmap = ClearBitmap(width, height);
  const uint8_t* from = plain.data();
  uint8_t* to = bitmap.pixels.data();
  // Stops at the shorter of both, in whole pixels.
  for (size_t left = std::min(plain.size(), bitmap.pixels.size()) / 4; left > 0; left--, from += 4, to += 4) {
    // Adding 127 rounds to the nearest: 200 at alpha 128 gives 25727 / 255 = 100.
    for (int i = 0; i < 3; i++) to[i] = static_cast<uint8_t>((from[i] * from[3] + 127) / 255);
    to[3] = from[3];
  }
  return bitmap;
}

Bitmap Bitmap::FromCoverage(int32_t width, int32_t height, std::span<const uint8_t> coverage) {
  Bitmap bitmap = ClearBitmap(width, height);
  const size_t count = std::min(4 * coverage.size(), bitmap.pixels.size());
  // White times alpha is alpha, so all four bytes are equal.
  for (size_t i = 0; i < count; i++) bitmap.pixels[i] = coverage[i / 4];
  return bitmap;
}

Bitmap Bitmap::Halved() const {
  Bitmap half = ClearBitmap((width + 1) / 2, (height + 1) / 2);
  uint8_t* to = half.pixels.data();
  for (int32_t y = 0; y < height; y += 2) {
    const uint8_t* upper = &pixels[size_t{4} * width * y];
    const uint8_t* lower = y + 1 < height ? upper + 4 * width : upper;
    for (int32_t x = 0; x < width; x += 2) {
      // At an odd edge the last column, like the last row, is averaged with itself: width 5 gives
      // 3.
      const int32_t next = x + 1 < width ? 4 : 0;
      for (int32_t i = 4 * x; i < 4 * x + 4; i++) {
        *to++ = static_cast<uint8_t>((upper[i] + upper[i + next] + lower[i] + lower[i + next] + 2) / 4);
      }
    }
  }
  return half;
}

Bitmap Bitmap::Framed() const {
  Bitmap framed = ClearBitmap(width + 2, height + 2);
  for (int32_t y = 0; y < height; y++) {
    // Skips the top row and one pixel on the left.
    std::copy_n(pixels.data() + size_t{4} * width * y, 4 * width,
                &framed.pixels[4 * (size_t(framed.width) * (y + 1) + 1)]);
  }
  return framed;
}

}  // namespace engine
