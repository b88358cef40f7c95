#include "engine/drawing/DetailGovernor.h"

#include <gtest/gtest.h>

#include <array>

namespace engine {
namespace {

// The seconds that a machine takes for a picture of each detail.
using DetailTimes = std::array<double, 5>;

// Answers how often the detail has changed.
int32_t Govern(DetailGovernor& governor, const DetailTimes& times, int32_t pictures) {
  int32_t changes = 0;
  for (int32_t i = 0; i < pictures; i++) {
    const Detail before = governor.Current();
    // Now and then a picture waits for a shader.
    governor.Report(times[static_cast<size_t>(before)] + (i % 10 == 0 ? 0.5 : 0));
    changes += governor.Current() != before;
  }
  return changes;
}

TEST(DetailGovernor, FollowsTheMachineDownAndUp) {
  const std::pair<DetailTimes, Detail> cases[] = {{{0.05, 0.07, 0.1, 0.14, 0.35}, Detail::Coarse},
                                                  {{0.012, 0.016, 0.023, 0.032, 0.08}, Detail::Filtered},
                                                  {{0.003, 0.004, 0.006, 0.008, 0.02}, Detail::Best},
                                                  {{0.017, 0.024, 0.034, 0.047, 0.12}, Detail::Plain}};
  DetailGovernor governor;
  for (const auto& [times, wanted] : cases) {
    Govern(governor, times, 200);
    EXPECT_EQ(governor.Current(), wanted);
  }
}

TEST(DetailGovernor, StaysSharpWhereACoarsePictureIsNoFaster) {
  DetailGovernor governor;
  Govern(governor, {0.06, 0.06, 0.07, 0.14, 0.35}, 200);
  EXPECT_EQ(governor.Current(), Detail::Plain);
}

TEST(DetailGovernor, SeldomRetriesADetailThatWasTooSlow) {
  DetailGovernor governor;
  EXPECT_LE(Govern(governor, {0.003, 0.004, 0.006, 0.008, 0.2}, 30 * 60), 6);
  EXPECT_EQ(governor.Current(), Detail::Shadowed);
}

}  // namespace
}  // namespace engine
