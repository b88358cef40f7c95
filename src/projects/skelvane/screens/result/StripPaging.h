#pragma once

namespace engine {
class ScrollView;
}  // namespace engine

namespace Morvik {

// The arrows beside a horizontal strip of achievements.
class StripPaging {
 public:
  // Scrolls one step to the right (1) or the left (-1). The step is the visible share of the strip, divided
  // by `offsetCoef`.
  static void Turn(engine::ScrollView* strip, float direction, float offsetCoef);
  // Not all of the strip is in sight.
  static bool IsNeeded(engine::ScrollView* strip);
};

}  // namespace Morvik
