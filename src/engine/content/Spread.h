#pragma once

#include <cstdint>
#include <vector>

#include "engine/maths/Vector2.h"
#include "engine/maths/Vector3.h"

namespace engine {

class Random;
class Transform;
class Type;

// Where the copies of an object go that content repeats or scatters. Lengths are in metres along the axes of
// the parent, counted from the object's own position. The same seed always gives the same places.
struct Spread {
  static constexpr int32_t maxCopies = 10'000;

  // How one copy differs from the object as it is written.
  struct Place {
    Vector3 offset;
    float turn = 0;  // in degrees about the parent's y axis
    float size = 1;

    void ApplyTo(Transform& transform) const;
  };

  int32_t count = 1;
  int32_t seed = 0;
  Vector2 size = {1, 1};  // the least and the greatest factor on its scale
  float turn = 0;         // the range of degrees in which it is turned at random: 360 is any way

 protected:
  Place Varied(const Vector3& offset, Random& random) const;
};

// Copies along a line, or along several rows of a grid.
struct Repetition : Spread {
  Vector3 step;
  int32_t rows = 1;
  Vector3 rowStep;
  float jitter = 0;  // how far a copy may stray from its place on the ground

  // Empty if it asks for no copy, or for too many.
  std::vector<Place> Places() const;

  static void Describe(engine::Type& type);
};

// Copies at random places on the ground.
struct Scattering : Spread {
  Scattering() { turn = 360; }

  Vector2 area;                // its width along x and its depth along z
  Vector2 hole;                // the same of a rectangle in its middle that stays free
  bool round = false;          // both are ellipses
  float spacing = 0;           // the least distance between two copies
  std::vector<Vector3> avoid;  // circles that stay free: x, z and radius

  // Fewer than `count` if there is no room for all; empty if it asks for no copy, or for too many.
  std::vector<Place> Places() const;

  static void Describe(engine::Type& type);

 private:
  bool IsInside(const Vector3& point, const Vector2& sides) const;
  bool IsFree(const Vector3& point, const std::vector<Place>& taken) const;
};

}  // namespace engine
