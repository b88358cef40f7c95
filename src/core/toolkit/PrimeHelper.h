#pragma once

#include <cstdint>

namespace Morvik {

// The capacities of a UTDictionary.
class PrimeHelper {
 public:
  static bool IsPrime(int32_t candidate);
  // A prime of at least `min`; among the small ones, each is a fifth larger than the one before.
  static int32_t GetPrime(int32_t min);
  // The capacity after this one: about twice as much.
  static int32_t ExpandPrime(int32_t oldSize);
};

}  // namespace Morvik
