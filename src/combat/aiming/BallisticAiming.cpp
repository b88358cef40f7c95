/*
 * Finds the launch angle of a throw and samples its parabola into points. GetBallisticTarget
 * derives the speed from the longest range, asks GetAngle for the angle and spaces the points
 * evenly over the ground.
 */
#include "combat/aiming/BallisticAiming.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Morvik {

using engine::Vector3;

float BallisticAiming::GetAngle(float length, float height, float speed, float minAngle, float maxAngle) {
  const float k = 2 * speed * speed;
  const float a = k * length;
  const float b = g * length * length;
  // From b * t * t - a * t + (k * height + b) = 0, where t is the tangent of the angle. A level
  // target at 10 with a range of 20 gives t = 3.73 or 0.27, so 75 or 15 degrees.
  const float discriminant = a * a - 4 * b * (k * height + b);
  float angle = 0;
  if (discriminant >= 0 && b > 0) {
    const float root = std::sqrt(discriminant);
    angle = std::atan((a + root) / (2 * b));
    if (angle > maxAngle) angle = std::atan((a - root) / (2 * b));
  }
  return std::max(angle, minAngle);
}

std::vector<Vector3>& BallisticAiming::GetBallisticTarget(const Vector3& turret, const Vector3& cannonForward,
                                                          const Vector3& cannon, const Vector3& target,
                                                          float maxDistance, float maxAngle, float minAngle,
                                                          int32_t countPoint, std::vector<Vector3>& points) {
  constexpr Vector3 level = {1, 0, 1};
  const Vector3 way = (target - cannon).Scaled(level);
  float length = way.Length();
  const Vector3 direction =
      length < cannon.DistanceTo(turret) ? cannonForward.Scaled(level) : way.Normalized();
  // At 45 degrees the level range is speed * speed / g, so a range of 20 needs a speed of 14.
  const float speed = std::sqrt(g * maxDistance);
  length = std::max(length, std::abs(std::sin(2 * minAngle) * speed / g));
  float angle = GetAngle(length, target.y - cannon.y, speed, minAngle, maxAngle);
  if (maxDistance < length) {
    // Out of reach, the arc ends at the full range, level with the cannon.
    angle = std::numbers::pi_v<float> / 4;
    length = maxDistance;
  }

  const float slope = std::tan(angle);
  const float pace = speed * std::cos(angle);  // over the ground
  const float sag = pace > 0 ? g / (2 * pace * pace) : 0;
  // The vector must already hold `countPoint` points, at least one, because at() throws beyond its
  // size.
  points.at(0) = cannon;
  for (int32_t i = 1; i < countPoint; i++) {
    const float far = length * static_cast<float>(i) / static_cast<float>(countPoint - 1);
    points.at(i) = cannon + direction * far + Vector3::Up() * (far * slope - sag * far * far);
  }
  return points;
}

}  // namespace Morvik
