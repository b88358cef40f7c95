#pragma once

#include <cstddef>
#include <cstdint>
#include <deque>
#include <initializer_list>
#include <random>
#include <string>

#include "engine/maths/Vector3.h"

namespace engine {

// A source of random numbers. Tests make it repeatable with Seed(), or name the next draws:
//
//   random.Script({2, 0.25f, 7});  // Int(0, 5) gives 2, Float(0, 1) gives 0.25, Int(1, 10) gives 7,
//                                  // then the generator goes on
class Random {
 public:
  // Seeded by the system: no two sources agree.
  Random();
  explicit Random(uint64_t seed) : generator_(seed) {}

  // From min to max - 1. With max below min it counts down in the same way. Equal ends, here and in Float(),
  // give that number without taking a draw.
  int32_t Int(int32_t min, int32_t max);
  // Both ends are possible.
  float Float(float min, float max);
  // From 0 up to, but never 1.
  double Fraction();
  // In the ball of radius 1, evenly spread. In a script it takes three numbers, x, y and z.
  Vector3 InsideUnitSphere();
  // 36 characters such as "f47ac10b-58cc-4372-a567-0e02b2c3d479". Takes nothing from a script.
  std::string Guid();

  void Seed(uint64_t seed);
  // Adds the results of the next draws. One that its draw could never have given raises std::out_of_range.
  void Script(std::initializer_list<double> draws) { script_.insert(script_.end(), draws); }
  // Scripted draws that nobody has taken yet.
  size_t ScriptLeft() const { return script_.size(); }

 private:
  double TakeScripted();
  [[noreturn]] static void Refuse(double draw, const char* kind, double min, double max);

  std::mt19937_64 generator_;
  std::deque<double> script_;
};

}  // namespace engine
