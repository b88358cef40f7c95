#include "engine/content/Spread.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/scene/Random.h"
#include "engine/scene/Transform.h"

namespace engine {

namespace {

constexpr int32_t triesForEachCopy = 60;

// Always takes one draw, so that a change of one range leaves all else where it is.
float DrawAround(float middle, float range, Random& random) {
  return middle + range * static_cast<float>(random.Fraction() - 0.5);
}

}  // namespace

void Spread::Place::ApplyTo(Transform& transform) const {
  transform.SetLocalPosition(transform.LocalPosition() + offset);
  transform.SetLocalRotation(Quaternion::Euler({0, turn, 0}) * transform.LocalRotation());
  transform.SetLocalScale(transform.LocalScale() * size);
}

Spread::Place Spread::Varied(const Vector3& offset, Random& random) const {
  return {offset, DrawAround(0, turn, random), DrawAround((size.x + size.y) / 2, size.y - size.x, random)};
}

std::vector<Spread::Place> Repetition::Places() const {
  std::vector<Place> places;
  if (count < 1 || int64_t{count} * rows > maxCopies) return places;
  Random random(seed);
  for (int32_t row = 0; row < rows; row++) {
    for (int32_t i = 0; i < count; i++) {
      const Vector3 stray = {DrawAround(0, 2 * jitter, random), 0, DrawAround(0, 2 * jitter, random)};
      places.push_back(
          Varied(step * static_cast<float>(i) + rowStep * static_cast<float>(row) + stray, random));
    }
  }
  return places;
}

std::vector<Spread::Place> Scattering::Places() const {
  std::vector<Place> places;
  if (count < 1 || count > maxCopies) return places;
  Random random(seed);
  for (int32_t tries = count * triesForEachCopy; tries > 0 && std::ssize(places) < count; tries--) {
    const Vector3 point = {DrawAround(0, area.x, random), 0, DrawAround(0, area.y, random)};
    if (IsFree(point, places)) places.push_back(Varied(point, random));
  }
  return places;
}

bool Scattering::IsInside(const Vector3& point, const Vector2& sides) const {
  const float x = 2 * point.x / sides.x, z = 2 * point.z / sides.y;
  return round ? x * x + z * z < 1 : std::abs(x) < 1 && std::abs(z) < 1;
}

bool Scattering::IsFree(const Vector3& point, const std::vector<Place>& taken) const {
  if (round && !IsInside(point, area)) return false;
  if (hole.x > 0 && hole.y > 0 && IsInside(point, hole)) return false;
  auto isIn = [&](const Vector3& circle) { return point.DistanceTo({circle.x, 0, circle.y}) < circle.z; };
  auto isNear = [&](const Place& other) { return point.DistanceTo(other.offset) < spacing; };
  return std::ranges::none_of(avoid, isIn) && (spacing <= 0 || std::ranges::none_of(taken, isNear));
}

void Repetition::Describe(engine::Type& type) {
  type.Field("count", &Repetition::count);
  type.Field("step", &Repetition::step);
  type.Field("rows", &Repetition::rows);
  type.Field("rowStep", &Repetition::rowStep);
  type.Field("jitter", &Repetition::jitter);
  type.Field("seed", &Repetition::seed);
  type.Field("size", &Repetition::size);
  type.Field("turn", &Repetition::turn);
}

void Scattering::Describe(engine::Type& type) {
  type.Field("count", &Scattering::count);
  type.Field("area", &Scattering::area);
  type.Field("hole", &Scattering::hole);
  type.Field("round", &Scattering::round);
  type.Field("spacing", &Scattering::spacing);
  type.Field("avoid", &Scattering::avoid);
  type.Field("seed", &Scattering::seed);
  type.Field("size", &Scattering::size);
  type.Field("turn", &Scattering::turn);
}

}  // namespace engine
