/*
 * Compares the screen with the reference resolution once, in the constructor, and stores the
 * results as plain fields. Only difWidth and difHeight look at the canvas again when called. All
 * sides of both sizes must be above zero, since they serve as divisors.
 */
#include "ui/pages/UTResolutionParams.h"

#include <algorithm>

#include "engine/maths/Maths.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/Canvas.h"

namespace Morvik {

using engine::Maths;

UTResolutionParams::UTResolutionParams(const engine::Vector2& current, const engine::Vector2& previous,
                                       engine::Canvas* canvasScaler)
    : current(current), previous(previous), dif(current - previous), canvasScaler(canvasScaler) {
  // For a reference of 1080x1920 and a screen of 1080x2400 this is 1080 * 1.25 = 1350. The
  // difference is then -270, its share -0.2, and clampedX is true.
  proportionalWidth = Maths::ToInt32(previous.x * (current.y / previous.y));
  const auto width = static_cast<float>(proportionalWidth);
  widthPercent = current.x / width;
  difference = Maths::ToInt32(current.x - width);
  differencePercent = static_cast<float>(difference) / width;
  proportionalWidthForWidthScreen =
      Maths::ToInt32(previous.x * (std::max(current.y, previous.y) / std::min(current.y, previous.y)));
  correctionX = previous.x * differencePercent;
  clampedX = current.x < width;
  clampedY = current.x > width;
  // Only a narrower screen lowers the height: in the example above, 2400 * 0.8 = 1920.
  fitInHeight = Maths::ToInt32(clampedX ? current.y * (differencePercent + 1) : current.y);
  fitInHeightPercent = static_cast<float>(fitInHeight) / current.y;
  expectedHeight = Maths::ToInt32(previous.y * (current.x / previous.x));
  expectedHeightPercent = static_cast<float>(expectedHeight) / current.y;
  if (canvasScaler && canvasScaler->match == 0) matchWidthDifHeight = previous.x / current.x;
  if (canvasScaler && canvasScaler->match == 1) matchHeightDifWidth = previous.y / current.y;
}

float UTResolutionParams::difWidth() const {
  // With match 1 this gives the height's ratio, so both methods agree: one side sets the scale for
  // both.
  return canvasScaler && canvasScaler->match == 0 ? previous.x / current.x : matchHeightDifWidth;
}

float UTResolutionParams::difHeight() const {
  return canvasScaler && canvasScaler->match == 1 ? previous.y / current.y : matchWidthDifHeight;
}

std::string UTResolutionParams::ToString() {
  return engine::Text::Format(
      "<color=brown> Resolution {0}, expectedWidth: {1}({2}%), clampedX {3}, height to fit: {4} </color>",
      current, proportionalWidth, differencePercent, clampedX, fitInHeight);
}

}  // namespace Morvik
