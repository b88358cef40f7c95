/*
 * Checks how rotations are built from Euler angles, directions and axes, and how they read back as
 * angles. Rotations are judged mostly by where they take known directions, since different numbers
 * can stand for the same turn. The hard cases are straight up and down, opposite directions and
 * angles next to 0 or 360.
 */
#include "engine/maths/Quaternion.h"

#include <gtest/gtest.h>

#include <cmath>

#include "tests/support/ExpectNear.h"

namespace engine {
namespace {

TEST(QuaternionTest, TurnsInALeftHandedWorld) {
  const struct {
    Vector3 euler, from, to;
  } cases[] = {
      {{0, 90, 0}, Vector3::Forward(), Vector3::Right()},
      {{90, 0, 0}, Vector3::Forward(), Vector3::Down()},
      {{0, 0, 90}, Vector3::Right(), Vector3::Up()},
      // Roll first, then pitch, then yaw.
      {{90, 90, 0}, Vector3::Forward(), Vector3::Down()},
      {{90, 90, 0}, Vector3::Up(), Vector3::Right()},
      {{0, 90, 90}, Vector3::Right(), Vector3::Up()},
      {{90, 0, 90}, Vector3::Right(), Vector3::Forward()},
  };
  // For (90, 90, 0), pitch first tips up to forward, then yaw turns forward to right. The other
  // order would leave it pointing forward.
  for (const auto& c : cases) ExpectNear(Quaternion::Euler(c.euler) * c.from, c.to);
  ExpectNear(Quaternion{} * Vector3{1, 2, 3}, {1, 2, 3});
}

TEST(QuaternionTest, EulerAnglesReadBackInAFullCircle) {
  // Angles read back from 0 up to 360. At pitch 90, yaw and roll turn about the same axis, so only
  // 50 - 20 = 30 can be told; at -90 it is 50 + 20 = 70.
  const struct {
    Vector3 written, read;
  } cases[] = {
      {{0, 0, 0}, {0, 0, 0}},
      {{0, -10, 0}, {0, 350, 0}},
      {{-10, 370, 180}, {350, 10, 180}},
      {{30, 200, 300}, {30, 200, 300}},
      {{89.9f, 40, 70}, {89.9f, 40, 70}},
      {{-89.9f, 40, 70}, {270.1f, 40, 70}},
      // Straight up and down the roll is told as yaw.
      {{90, 50, 20}, {90, 30, 0}},
      {{-90, 50, 20}, {270, 70, 0}},
      // Beyond the vertical the same rotation has a smaller pitch.
      {{100, 0, 0}, {80, 180, 180}},
  };
  for (const auto& c : cases) {
    const Quaternion rotation = Quaternion::Euler(c.written);
    ExpectNear(rotation.EulerAngles(), c.read, 0.01f);
    // The angles may differ from those written, but they must describe the same rotation.
    EXPECT_LT(Quaternion::Euler(rotation.EulerAngles()).AngleTo(rotation), 0.01f);
  }
  EXPECT_FLOAT_EQ(Quaternion::Euler(0, -10, 0).EulerAngles().y, 350);
  // Just below 0 must not read as 360.
  EXPECT_EQ(Quaternion::Euler(0, -1e-6f, 0).EulerAngles().y, 0);
}

TEST(QuaternionTest, LooksAlongADirection) {
  // Straight up and down are included, since there the usual up direction gives no hint of how to
  // roll.
  const Vector3 directions[] = {{0, 0, 1}, {1, 0, 0},  {0, 0, -5},        {-1, 2, 0.5f},
                                {0, 1, 0}, {0, -3, 0}, {-0.1f, -4, -0.1f}};
  for (const Vector3& direction : directions) {
    const Quaternion look = Quaternion::LookRotation(direction);
    ExpectNear(look * Vector3::Forward(), direction.Normalized());
    // The view is never upside down, and its right side stays level.
    EXPECT_GE((look * Vector3::Up()).y, -1e-6f);
    EXPECT_NEAR((look * Vector3::Right()).y, 0, 1e-5f);
  }
  // The second argument says where up should point, here to the right.
  ExpectNear(Quaternion::LookRotation(Vector3::Forward(), Vector3::Right()) * Vector3::Up(),
             Vector3::Right());
  // Without a direction there is no turn, rather than NaN.
  EXPECT_EQ(Quaternion::LookRotation(Vector3::Zero()), Quaternion::Identity());
}

TEST(QuaternionTest, TurnsOneDirectionToAnother) {
  // Each is paired with each, itself included. The directions differ in length, and some pairs are
  // opposite or nearly so, where the axis to turn about is hard to find.
  const Vector3 directions[] = {{0, 0, 1}, {0, 0, -2},         {0, 1, 0},    {0, -1, 0},
                                {1, 2, 3}, {-1, -2, -3.0001f}, {-1, -2, -3}, {5, 0, 0}};
  for (const Vector3& from : directions) {
    for (const Vector3& to : directions) {
      ExpectNear(Quaternion::FromTo(from, to) * from.Normalized(), to.Normalized(), 3e-5f);
    }
  }
  // Turning round on the spot stays upright.
  ExpectNear(Quaternion::FromTo(Vector3::Forward(), Vector3::Back()) * Vector3::Up(), Vector3::Up());
}

TEST(QuaternionTest, MeasuresTheShorterAngle) {
  EXPECT_NEAR(Quaternion::Euler(0, 350, 0).AngleTo(Quaternion::Euler(0, 10, 0)), 20, 1e-3f);
  // 200 degrees one way are 160 the other. The axis isn't of length 1, so it has to be normalised
  // on the way.
  EXPECT_NEAR(Quaternion::AngleAxis(200, {1, 1, 0}).AngleTo(Quaternion::Identity()), 160, 1e-3f);
}

}  // namespace
}  // namespace engine
