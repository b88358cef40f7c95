/*
 * Checks the scalar, vector, colour and angle helpers, and the curves that run through keys. The
 * tests need no Client, as they work on plain values. Most cases sit at the edges: overflow, NaN,
 * factors outside 0 to 1, angles across 360 degrees, vectors of length zero and curves without
 * keys. Exact comparison is used where a result must be the given end itself.
 */
#include "engine/maths/Maths.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"

namespace engine {
namespace {

constexpr double infinity = std::numeric_limits<double>::infinity();
constexpr double nan = std::numeric_limits<double>::quiet_NaN();

TEST(MathsTest, ConvertsRealNumbersWithoutOverflow) {
  // Fractions are cut off towards zero, values out of range stop at the nearest limit, and NaN
  // gives 0. The largest int64 can't be held by a double and becomes 2^63, one too many, so even
  // that row has to be limited.
  const struct {
    double value;
    int32_t small;
    int64_t large;
  } cases[] = {{2.9, 2, 2},
               {-2.9, -2, -2},
               {2147483647.5, INT32_MAX, 2147483647},
               {-2147483648.5, INT32_MIN, -2147483648},
               {1e19, INT32_MAX, INT64_MAX},
               {9223372036854775807.0, INT32_MAX, INT64_MAX},
               {-1e19, INT32_MIN, INT64_MIN},
               {infinity, INT32_MAX, INT64_MAX},
               {-infinity, INT32_MIN, INT64_MIN},
               {nan, 0, 0}};
  for (const auto& c : cases) {
    EXPECT_EQ(Maths::ToInt32(c.value), c.small) << c.value;
    EXPECT_EQ(Maths::ToInt64(c.value), c.large) << c.value;
  }
  // Halves go to the even neighbour: 1.5 and 2.5 both give 2.
  const std::pair<float, int32_t> halves[] = {{0.5f, 0},  {1.5f, 2},   {2.5f, 2},
                                              {-0.5f, 0}, {-1.5f, -2}, {2.6f, 3}};
  for (const auto& [value, rounded] : halves) EXPECT_EQ(Maths::RoundToInt32(value), rounded) << value;
}

TEST(MathsTest, BlendsWithinItsEnds) {
  EXPECT_EQ(Maths::Lerp(10.0f, 20.0f, 0.25f), 12.5f);
  // Factors are held to 0 to 1, so -1 gives the start. Only LerpUnclamped goes beyond an end.
  EXPECT_EQ(Maths::Lerp(10.0f, 20.0f, -1), 10);
  // 0.1 + (0.7 - 0.1) is not 0.7.
  EXPECT_EQ(Maths::Lerp(0.1f, 0.7f, 1), 0.7f);
  EXPECT_EQ(Maths::Lerp(Vector3{0, 0, 4}, Vector3{2, 4, 4}, 0.5f), (Vector3{1, 2, 4}));
  EXPECT_EQ(Maths::Lerp(Color::White(), Color::Clear(), 7), Color::Clear());
  EXPECT_EQ(Maths::LerpUnclamped(10.0f, 20.0f, 1.5f), 25);
  // From 350 to 10 the shorter way is +20, so 350 + 0.75 * 20 = 365: the result isn't brought back
  // below 360.
  EXPECT_NEAR(Maths::LerpAngle(350, 10, 0.75f), 365, 1e-3f);
  // The factor 2 counts as 1 here. The way is -20, which ends at -10 and not at -30.
  EXPECT_NEAR(Maths::LerpAngle(10, 350, 2), -10, 1e-3f);
}

TEST(MathsTest, BlendsRotationsTheShorterWay) {
  const Quaternion from = Quaternion::Euler(0, 350, 0);
  const Quaternion to = Quaternion::Euler(0, 70, 0);
  // All four signs turned give the same rotation, but a plain blend towards it would go the long
  // way round.
  const Quaternion negative = {-to.x, -to.y, -to.z, -to.w};
  for (const Quaternion& end : {to, negative}) {
    // The way from 350 to 70 is 80 degrees, so a quarter of it leads to 370, read as 10, and half
    // of it to 30.
    EXPECT_NEAR(Maths::Slerp(from, end, 0.25f).EulerAngles().y, 10, 1e-3f);
    EXPECT_NEAR(Maths::Lerp(from, end, 0.5f).EulerAngles().y, 30, 1e-3f);
    EXPECT_EQ(Maths::Slerp(from, end, 1.5f), end);
  }
}

TEST(MathsTest, BlendsDirectionsEvenly) {
  const float side = std::sqrt(0.5f);
  // Length and direction blend separately: halfway between lengths 1 and 3 is 2, at 45 degrees
  // between the axes.
  EXPECT_LT(Maths::Slerp(Vector3{1, 0, 0}, Vector3{0, 0, 3}, 0.5f).DistanceTo({2 * side, 0, 2 * side}),
            1e-5f);
  // Opposite directions still turn instead of passing through the middle.
  EXPECT_NEAR(Maths::Slerp(Vector3{1, 0, 0}, Vector3{-1, 0, 0}, 0.5f).Length(), 1, 1e-5f);
  // A zero vector has no direction to turn from, so the blend is a straight one: 4 * 0.25 = 1.
  EXPECT_EQ(Maths::Slerp(Vector3{0, 0, 0}, Vector3{0, 0, 4}, 0.25f), (Vector3{0, 0, 1}));
}

TEST(MathsTest, MovesAtMostADistance) {
  EXPECT_EQ(Maths::MoveToward(5, 1, 1.5f), 3.5f);
  EXPECT_EQ(Maths::MoveToward(5, 1, 10), 1);
  // The target is 5 away, so a step of 2.5 goes half the way. A step as long as the distance
  // arrives exactly.
  EXPECT_EQ(Maths::MoveToward(Vector3{0, 0, 0}, Vector3{0, 3, 4}, 2.5f), (Vector3{0, 1.5f, 2}));
  EXPECT_EQ(Maths::MoveToward(Vector3{0, 0, 0}, Vector3{0, 3, 4}, 5), (Vector3{0, 3, 4}));
  // No distance and no step must not end in a division by zero.
  EXPECT_EQ(Maths::MoveToward(Vector2{1, 1}, Vector2{1, 1}, 0), (Vector2{1, 1}));
}

TEST(MathsTest, MeasuresAngles) {
  // Around the up axis, turning from forward to right is positive. In two dimensions, turning from
  // right to up is.
  EXPECT_FLOAT_EQ(Maths::SignedAngle(Vector3::Forward(), Vector3::Right(), Vector3::Up()), 90);
  EXPECT_FLOAT_EQ(Maths::SignedAngle(Vector3::Right(), Vector3::Forward(), Vector3::Up()), -90);
  EXPECT_FLOAT_EQ(Maths::SignedAngle(Vector2::Right(), Vector2::Up()), 90);
  EXPECT_FLOAT_EQ(Maths::Angle(Vector3{2, 0, 0}, Vector3{-1, 1, 0}), 135);
  EXPECT_EQ(Maths::DeltaAngle(350, 10), 20);
  // The way is -740, and without its two full turns -20 is left.
  EXPECT_EQ(Maths::DeltaAngle(10, -730), -20);
}

TEST(MathsTest, AllowsForRounding) {
  EXPECT_TRUE(Maths::Approximately(0.1f + 0.2f, 0.3f));
  // The tolerance grows with the values: 1 is nothing beside 1e7, while 0.00001 beside 1 is too
  // much.
  EXPECT_TRUE(Maths::Approximately(1e7f, 1e7f + 1));
  EXPECT_FALSE(Maths::Approximately(1, 1.00001f));
  // Near zero a fixed tolerance takes over, between 1e-6 and 1e-4.
  EXPECT_TRUE(Maths::Approximately(Vector2{0, 1e-6f}, Vector2::Zero()));
  EXPECT_FALSE(Maths::Approximately(Vector3{0, 1e-4f, 0}, Vector3::Zero()));
}

TEST(CurveTest, RunsThroughItsKeysAndStaysAtItsEnds) {
  // Out of order on purpose. The last two keys make a step at 3.
  const Curve curve({{1, 10, 0, 0}, {0, 0, 0, 0}, {3, 30, 10, 10}, {3, 5, 0, 0}});
  // Between the flat keys (0, 0) and (1, 10) the curve eases: at 0.25 it has 3 * 0.0625 - 2 *
  // 0.015625 = 0.15625 of the rise, which is 1.5625. At the step, the later key's 5 counts.
  const std::pair<float, float> points[] = {{-1, 0}, {0, 0}, {0.5f, 5}, {0.25f, 1.5625f},
                                            {1, 10}, {3, 5}, {9, 5}};
  for (const auto& [time, value] : points) EXPECT_FLOAT_EQ(curve.At(time), value) << time;
  // Just before the step, the curve still heads for the earlier key's 30.
  EXPECT_NEAR(curve.At(2.999f), 30, 0.02f);
  EXPECT_EQ(curve.End(), 3);

  // Both slopes equal the rise between the keys, (9 - 1) / 4 = 2, so the curve is a straight line.
  const Curve line({{0, 1, 2, 2}, {4, 9, 2, 2}});
  for (const float time : {0.0f, 1.0f, 2.5f, 4.0f}) EXPECT_FLOAT_EQ(line.At(time), 1 + 2 * time);
  EXPECT_EQ(Curve().At(5), 0);
  EXPECT_EQ(Curve().End(), 0);
}

}  // namespace
}  // namespace engine
