/*
 * Checks random numbers for their range, for repeating with a seed and for following a script that
 * is read before the generator. A script is a row of numbers from which each draw takes the next,
 * provided that it suits the range asked for.
 */
#include "engine/scene/Random.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <set>
#include <stdexcept>

namespace engine {
namespace {

TEST(RandomTest, StaysInRangeAndReachesBothEnds) {
  Random random(7);
  const struct {
    int32_t min, max, lowest, highest;
  } cases[] = {{0, 3, 0, 2}, {-2, 1, -2, 0}, {5, 2, 3, 5}, {4, 4, 4, 4}};
  for (const auto& c : cases) {
    std::set<int32_t> seen;
    // With three values at most, 200 draws as good as surely show each of them.
    for (int i = 0; i < 200; ++i) seen.insert(random.Int(c.min, c.max));
    EXPECT_EQ(*seen.begin(), c.lowest);
    EXPECT_EQ(*seen.rbegin(), c.highest);
    EXPECT_EQ(seen.size(), static_cast<size_t>(c.highest - c.lowest + 1));
  }
  int64_t lowest = 0, highest = 0;
  for (int i = 0; i < 1000; ++i) {
    // This range is wider than an int32_t can count, so a width computed in 32 bits would
    // overflow.
    const int32_t draw = random.Int(INT32_MIN, INT32_MAX);
    lowest = std::min<int64_t>(lowest, draw);
    highest = std::max<int64_t>(highest, draw);
    const float real = random.Float(0.1f, 0.3f);
    ASSERT_TRUE(real >= 0.1f && real <= 0.3f);
    const double fraction = random.Fraction();
    ASSERT_TRUE(fraction >= 0 && fraction < 1);
    ASSERT_LE(random.InsideUnitSphere().Length(), 1);
  }
  // About one draw in 29 lies beyond this mark, so a thousand will reach it.
  EXPECT_LT(lowest, -2'000'000'000);
  EXPECT_GT(highest, 2'000'000'000);
}

TEST(RandomTest, FollowsItsScriptThenItsSeed) {
  Random random(1);
  random.Script({2, 0.1, 7, 0.5});
  EXPECT_EQ(random.Int(0, 5), 2);
  // A text takes nothing, nor does a range of one number.
  random.Guid();
  EXPECT_EQ(random.Int(3, 3), 3);
  // The script holds a double 0.1 and the limit is a float, so the tiny difference between them
  // must not count as out of range.
  EXPECT_EQ(random.Float(0.1f, 1), 0.1f);
  // The 7 and the 0.5 are left.
  EXPECT_EQ(random.ScriptLeft(), 2u);
  EXPECT_EQ(random.Int(1, 8), 7);
  EXPECT_EQ(random.Fraction(), 0.5);

  random.Seed(5);
  Random twin(5);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(random.Int(0, 1000), twin.Int(0, 1000));
  EXPECT_NE(Random().Guid(), Random().Guid());
}

TEST(RandomTest, RefusesAScriptThatCantBe) {
  Random random(1);
  random.Script({5, 1.5, 2, 1});
  // The 5 is the excluded end, 1.5 is no whole number, 2 lies above 1, and a fraction must stay
  // below 1.
  EXPECT_THROW(random.Int(0, 5), std::out_of_range);
  EXPECT_THROW(random.Int(0, 5), std::out_of_range);
  EXPECT_THROW(random.Float(0, 1), std::out_of_range);
  EXPECT_THROW(random.Fraction(), std::out_of_range);
}

TEST(RandomTest, MakesGuids) {
  Random random(3);
  // The fixed 4 and the digit from 8 to b mark a random identifier in the standard form.
  const char* form = "[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}";
  std::set<std::string> seen;
  for (int i = 0; i < 100; ++i) {
    const std::string guid = random.Guid();
    EXPECT_THAT(guid, testing::MatchesRegex(form));
    seen.insert(guid);
  }
  EXPECT_EQ(seen.size(), 100u);
}

}  // namespace
}  // namespace engine
