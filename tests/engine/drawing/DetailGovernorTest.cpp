/*
 * Tests how the governor chooses the detail of the pictures from the time they take. Nothing is
 * drawn: a table gives the time for each detail, and the fixture reports it on a clock of its own,
 * so minutes of play pass at once. The governor's choice decides the next time it is told, which
 * closes the loop as on a real machine.
 */
#include "engine/drawing/DetailGovernor.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>

namespace engine {
namespace {

// The seconds that a machine takes for a picture of each detail.
using DetailTimes = std::array<double, 5>;

constexpr DetailTimes fast = {0.003, 0.004, 0.006, 0.008, 0.02};
constexpr DetailTimes busy = {0.016, 0.021, 0.028, 0.04, 0.1};  // the same one while it does something else

class DetailGovernorTest : public testing::Test {
 protected:
  // Answers how often the detail has changed.
  int32_t Play(const DetailTimes& times, double seconds) {
    int32_t changes = 0;
    for (const double end = now_ + seconds; now_ < end; pictures_++) {
      // Kept from before the report, since the picture was made with this detail and its time
      // depends on it.
      const Detail before = governor_.Current();
      // Now and then a picture waits for a shader.
      const double time = times[static_cast<size_t>(before)] + (pictures_ % 10 == 0 ? 0.5 : 0);
      // At most 30 pictures per second, however fast the machine is.
      now_ += std::max(time, 1.0 / 30);
      governor_.Report(time, now_);
      changes += governor_.Current() != before;
    }
    return changes;
  }

  DetailGovernor governor_;
  double now_ = 1000;
  int32_t pictures_ = 0;
};

TEST_F(DetailGovernorTest, FindsTheDetailOfTheMachineAtOnce) {
  const std::pair<DetailTimes, Detail> cases[] = {{{0.01, 0.014, 0.017, 0.024, 0.08}, Detail::Filtered},
                                                  {fast, Detail::Shadowed},
                                                  {{0.017, 0.024, 0.034, 0.047, 0.12}, Detail::Plain}};
  for (const auto& [times, wanted] : cases) {
    // A new governor, while the clock and the count of pictures go on.
    governor_ = {};
    EXPECT_LE(Play(times, 1.2), 1);
    EXPECT_EQ(governor_.Current(), wanted);
    EXPECT_EQ(Play(times, 60), 0);
  }
}

TEST_F(DetailGovernorTest, KeepsItsLookWhileTheMachineIsBusyForAMoment) {
  Play(fast, 5);
  for (int32_t i = 0; i < 20; i++) EXPECT_EQ(Play(busy, 4) + Play(fast, 2), 0);
  // The same load that was ignored for 4 seconds at a time lowers the detail when it lasts.
  EXPECT_EQ(Play(busy, 20), 1);
  EXPECT_LT(governor_.Current(), Detail::Shadowed);
}

TEST_F(DetailGovernorTest, ImprovesOnlyAtACutAfterALongCalm) {
  Play(busy, 20);
  const Detail lowered = governor_.Current();
  EXPECT_EQ(Play(fast, 10), 0);
  governor_.Cut();
  // Ten calm seconds are too few for this cut to improve anything.
  EXPECT_EQ(governor_.Current(), lowered);
  EXPECT_EQ(Play(fast, 60), 0);
  governor_.Cut();
  EXPECT_GT(governor_.Current(), lowered);
}

TEST_F(DetailGovernorTest, UsesTheCoarsePictureOnlyWhereItIsFaster) {
  Play({0.05, 0.07, 0.1, 0.14, 0.35}, 20);
  EXPECT_EQ(governor_.Current(), Detail::Coarse);
  governor_ = {};
  // Here the coarse picture takes 0.06 seconds like the plain one, so giving up sharpness would
  // gain nothing.
  Play({0.06, 0.06, 0.07, 0.14, 0.35}, 20);
  EXPECT_EQ(governor_.Current(), Detail::Plain);
}

TEST_F(DetailGovernorTest, SeldomRetriesADetailThatWasTooSlow) {
  int32_t changes = 0;
  for (int32_t ride = 0; ride < 120; ride++) {
    governor_.Cut();
    // Play compares only around a report, so a rise made inside Cut is not counted but the fall
    // after it is. The 120 rides last an hour.
    changes += Play({0.002, 0.003, 0.004, 0.006, 0.2}, 30);
  }
  EXPECT_LE(changes, 5);
  EXPECT_EQ(governor_.Current(), Detail::Shadowed);
}

// The sharper picture disturbs nobody, and a match of two minutes may have no cut.
TEST_F(DetailGovernorTest, GivesUpTheCoarsePictureWithoutACutOnceThereIsTime) {
  Play({0.05, 0.07, 0.1, 0.14, 0.35}, 20);
  EXPECT_EQ(governor_.Current(), Detail::Coarse);
  EXPECT_EQ(Play(fast, 20), 0);
  EXPECT_EQ(Play(fast, 60), 1);
  EXPECT_EQ(governor_.Current(), Detail::Plain);
}

TEST_F(DetailGovernorTest, RecoversAfterEachBusyTimeHoweverOftenABetterDetailHasFailed) {
  constexpr DetailTimes slowAtItsBest = {0.002, 0.003, 0.004, 0.006, 0.2};
  const auto ride = [&](int32_t times) {
    for (int32_t i = 0; i < times; i++) {
      governor_.Cut();
      Play(slowAtItsBest, 30);
    }
  };
  // Twenty minutes in which the best detail, at 0.2 seconds, is too slow at each try. These
  // failures must not delay the climb back from Coarse below.
  ride(40);
  for (int32_t i = 0; i < 4; i++) {
    EXPECT_EQ(governor_.Current(), Detail::Shadowed) << i;
    Play({0.05, 0.07, 0.1, 0.14, 0.35}, 30);
    EXPECT_EQ(governor_.Current(), Detail::Coarse);
    ride(8);
  }
}

}  // namespace
}  // namespace engine
