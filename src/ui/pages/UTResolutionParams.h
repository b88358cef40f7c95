#pragma once

#include <cstdint>
#include <string>

#include "engine/maths/Vector2.h"
#include "engine/objects/Ref.h"

namespace engine {
class Canvas;
}

namespace Morvik {

// How the screen differs from the one for which the UI was made. Lengths are pixels, "percents" are shares.
class UTResolutionParams : public engine::Object {
 public:
  engine::Vector2 current;   // the screen
  engine::Vector2 previous;  // the reference
  engine::Vector2 dif;
  int32_t proportionalWidth;  // of the reference, scaled to the screen's height
  float widthPercent;
  int32_t difference;  // by which the screen is wider than that
  float differencePercent;
  int32_t proportionalWidthForWidthScreen;  // the same, but never scaled down
  float correctionX;
  bool clampedX;  // at equal height the screen is narrower than the reference
  bool clampedY;  // or wider
  int32_t fitInHeight;
  float fitInHeightPercent;
  int32_t expectedHeight;  // of the reference, scaled to the screen's width
  float expectedHeightPercent;
  // Units of the reference for a pixel where the canvas follows the width, or the height; else 0.
  float matchWidthDifHeight = 0;
  float matchHeightDifWidth = 0;
  Link<engine::Canvas> canvasScaler;

  UTResolutionParams(const engine::Vector2& current, const engine::Vector2& previous,
                     engine::Canvas* canvasScaler);

  // Units of the reference for a pixel; 0 for a canvas that follows both sides.
  float difWidth() const;
  float difHeight() const;

  std::string ToString() override;
};

}  // namespace Morvik
