/*
 * Gives random numbers from a generator, or from a script of named draws as long as that lasts.
 * Int, Float and Fraction look at the script first and refuse a draw outside their range;
 * InsideUnitSphere inherits this through Float. Guid goes straight to the generator. A refused
 * draw has already left the script.
 */
#include "engine/scene/Random.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/objects/Text.h"

namespace engine {

Random::Random() {
  std::random_device device;
  std::seed_seq seeds = {device(), device(), device(), device(), device(), device(), device(), device()};
  generator_.seed(seeds);
}

void Random::Seed(uint64_t seed) {
  generator_.seed(seed);
  // Drops the scripted draws too, so Script has to be called after Seed.
  script_.clear();
}

int32_t Random::Int(int32_t min, int32_t max) {
  if (min == max) return min;
  const int64_t step = min < max ? 1 : -1;
  if (!script_.empty()) {
    const double draw = TakeScripted();
    const bool possible = step > 0 ? draw >= min && draw < max : draw <= min && draw > max;
    if (!possible || draw != std::floor(draw)) Refuse(draw, "Int", min, max);
    return static_cast<int32_t>(draw);
  }
  // Taken in 64 bits, since the distance between two int32_t can exceed their range. Int(5, 0) has
  // step -1 and count 5, and gives 5 down to 1.
  const int64_t count = (int64_t{max} - min) * step;
  return static_cast<int32_t>(min + step * std::uniform_int_distribution<int64_t>(0, count - 1)(generator_));
}

float Random::Float(float min, float max) {
  if (min == max) return min;
  if (!script_.empty()) {
    const float draw = static_cast<float>(TakeScripted());
    // Written as a negation so that NaN, for which each comparison is false, is refused as well.
    if (!(draw >= std::min(min, max) && draw <= std::max(min, max))) Refuse(draw, "Float", min, max);
    return draw;
  }
  // 2^24 steps, as many as a float can tell apart below 1, with the last one at exactly 1.
  const double fraction = static_cast<double>(generator_() >> 40) / 0xFFFFFF;
  return static_cast<float>(min + (static_cast<double>(max) - min) * fraction);
}

double Random::Fraction() {
  if (!script_.empty()) {
    const double draw = TakeScripted();
    if (!(draw >= 0 && draw < 1)) Refuse(draw, "Fraction", 0, 1);
    return draw;
  }
  // The top 53 bits fit a double exactly, so the largest result is just below 1 and isn't rounded
  // up to it.
  return static_cast<double>(generator_() >> 11) / 9007199254740992.0;  // 2^53
}

Vector3 Random::InsideUnitSphere() {
  while (true) {
    const float x = Float(-1, 1);
    const float y = Float(-1, 1);
    const float z = Float(-1, 1);
    const Vector3 point = {x, y, z};
    // Points in the cube's corners are thrown away, which keeps the spread even. A scripted 1, 1,
    // 0 has squared length 2, so three more draws are taken.
    if (point.LengthSquared() <= 1) return point;
  }
}

std::string Random::Guid() {
  // Four bits tell that it is a random one, two more its layout.
  const uint64_t high = (generator_() & ~0xF000ull) | 0x4000ull;
  // The top bits become 10, so the fourth group begins with 8, 9, a or b.
  const uint64_t low = (generator_() & ~(3ull << 62)) | (2ull << 62);
  return Text::Format("{0:x8}-{1:x4}-{2:x4}-{3:x4}-{4:x12}", high >> 32, (high >> 16) & 0xFFFF, high & 0xFFFF,
                      low >> 48, low & 0xFFFFFFFFFFFF);
}

double Random::TakeScripted() {
  // The script must not be empty here; the callers check that first.
  const double draw = script_.front();
  script_.pop_front();
  return draw;
}

void Random::Refuse(double draw, const char* kind, double min, double max) {
  throw std::out_of_range(Text::Format("{0}({1}, {2}) can't give the scripted {3}", kind, min, max, draw));
}

}  // namespace engine
