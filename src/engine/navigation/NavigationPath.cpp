/*
 * Measures a path along its corners and finds places on it, one stretch between two corners at a
 * time.
 */
#include "engine/navigation/NavigationPath.h"

namespace engine {

float NavigationPath::Length() const {
  float length = 0;
  for (size_t i = 1; i < corners.size(); i++) length += corners[i].DistanceTo(corners[i - 1]);
  return length;
}

float NavigationPath::Effort(std::span<const Hurdle> hurdles) const {
  float effort = 0;
  for (size_t i = 1; i < corners.size(); i++) effort += EffortBetween(corners[i - 1], corners[i], hurdles);
  return effort;
}

// Needs at least one corner. With corners at 0, 3 and 7 m, 5 metres use up the first stretch and
// go 2 of the 4 metres of the next; beyond the end it stays at the last corner.
Vector3 NavigationPath::PlaceAfter(float metres) const {
  Vector3 place = corners.front();
  for (const Vector3& corner : corners) {
    if (metres <= 0) break;
    const float distance = place.DistanceTo(corner);
    if (distance > metres) return place + (corner - place) * (metres / distance);
    place = corner;
    metres -= distance;
  }
  return place;
}

Vector3 NavigationPath::NearestBefore(size_t corner, const Vector3& place) const {
  const Vector3 start = corners[corner - 1], way = corners[corner] - start;
  // Corner must be 1 or more. The lower limit keeps two corners at one spot from dividing by zero.
  const float share = way.Dot(place - start) / std::max(way.Dot(way), 0.01f);
  return start + way * std::clamp(share, 0.0f, 1.0f);
}

}  // namespace engine
