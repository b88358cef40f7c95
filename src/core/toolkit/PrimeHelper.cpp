/*
 * Picks the sizes for a hash table: GetPrime searches a table built once on first use, then tests
 * odd numbers, and ExpandPrime asks it for twice the old size.
 */
#include "core/toolkit/PrimeHelper.h"

#include <stdexcept>
#include <vector>

namespace Morvik {

namespace {

// 3, 7, 11, 17, 23 and so on to 7,199,369.
std::vector<int32_t> MakePrimes() {
  std::vector<int32_t> primes{3, 7};
  while (primes.size() < 72) {
    // The division rounds up: after 7 comes 46 / 5 = 9, and the next prime is 11.
    int32_t next = (primes.back() * 6 + 4) / 5;
    while (!PrimeHelper::IsPrime(next)) next++;
    primes.push_back(next);
  }
  return primes;
}

}  // namespace

bool PrimeHelper::IsPrime(int32_t candidate) {
  if (candidate % 2 == 0) return candidate == 2;
  // Dividing instead of squaring the divisor keeps the test from overflowing near INT32_MAX.
  for (int32_t divisor = 3; divisor <= candidate / divisor; divisor += 2) {
    if (candidate % divisor == 0) return false;
  }
  return true;
}

int32_t PrimeHelper::GetPrime(int32_t min) {
  if (min < 0) throw std::invalid_argument("min < 0");
  static const std::vector<int32_t> primes = MakePrimes();
  for (int32_t prime : primes) {
    if (prime >= min) return prime;
  }
  // Past the table only odd numbers are tried, and primes one above a multiple of 101 are skipped.
  for (int32_t candidate = min | 1; candidate < INT32_MAX; candidate += 2) {
    if (IsPrime(candidate) && (candidate - 1) % 101 != 0) return candidate;
  }
  return min;
}

int32_t PrimeHelper::ExpandPrime(int32_t oldSize) {
  constexpr int32_t largest = 2146435069;
  // The cap is tested before doubling, so the product can't overflow; 3 gives GetPrime(6) = 7.
  return oldSize > largest / 2 ? largest : GetPrime(2 * oldSize);
}

}  // namespace Morvik
