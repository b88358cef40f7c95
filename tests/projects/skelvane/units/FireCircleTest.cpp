/*
 * Feeds rows of trigger numbers to a fresh FireCircle and checks that Enter returns true once for
 * each unbroken round of the four triggers, either way about, and that Circles agrees; standing
 * repeats of a number are harmless.
 */
#include "projects/skelvane/units/FireCircle.h"

namespace Morvik {

TEST(FireCircle, CountsOnlyWholeRoundsInOneDirection) {
  const struct {
    std::vector<int32_t> triggers;
    int32_t circles;
  } walks[] = {
      {{1, 2, 3, 4, 1}, 1},
      {{3, 2, 1, 4, 3}, 1},
      {{1, 2, 3, 4}, 0},
      {{1, 1, 2, 2, 3, 4, 4, 1}, 1},
      {{1, 2, 3, 4, 1, 2, 3, 4, 1}, 2},
      {{1, 2, 1, 2, 1, 2, 1, 2, 1}, 0},
      {{1, 2, 1, 3, 4, 1, 2}, 1},  // turning back starts again at 2
      {{1, 3, 4, 1, 2}, 0},
      {{1, 2, 0, 3, 4, 1}, 0},
  };
  for (const auto& [triggers, circles] : walks) {
    FireCircle fire;
    EXPECT_EQ(std::ranges::count_if(triggers, [&](int32_t each) { return fire.Enter(each); }), circles)
        << testing::PrintToString(triggers);
    EXPECT_EQ(fire.Circles(), circles);
  }
}

}  // namespace Morvik
