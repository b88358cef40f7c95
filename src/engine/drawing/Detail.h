#pragma once

#include <cstdint>

namespace engine {

// How much work goes into a picture. The numbers are those of the option --quality.
enum class Detail : int32_t {
  Coarse,    // a world with lamps has two thirds of the resolution and is enlarged; the UI stays sharp
  Plain,     // every pixel once
  Filtered,  // a cheap filter softens the world's edges
  Shadowed,  // and the sun casts shadows from a small map
  Best,      // four samples a pixel in place of the filter, soft shadows, and the suns' light per pixel
};

}  // namespace engine
