/*
 * Draws random numbers from two sources. GetRandom, GetRnd and GetRandomF use the generator behind
 * Rnd, while EngineRandom and RandomWeightIndex use the client's own, so draws from one do not
 * shift the sequence of the other.
 */
#include "core/helpers/ExtensionMethods.h"

#include <stdexcept>

#include "engine/scene/Client.h"

namespace Morvik {

namespace {

struct Source {
  // A seed in the settings makes the sequence repeatable; otherwise the clock's millisecond starts
  // it.
  engine::Random random{
      engine::Client::Current().settings.seed.value_or(engine::Client::Current().clock.Local().millisecond)};
};

}  // namespace

engine::Random& ExtensionMethods::Rnd() { return engine::Client::Current().Of<Source>().random; }

int32_t ExtensionMethods::GetRandom(int32_t val, bool bothSignes) {
  if (val < 0) throw std::out_of_range("A random number below " + std::to_string(val));
  int32_t drawn = Rnd().Int(0, val);
  return bothSignes && Rnd().Int(0, 2) == 0 ? -drawn : drawn;
}

int64_t ExtensionMethods::GetRnd(int64_t val, bool bothSignes) {
  // The limit is narrowed to 32 bits, so it must fit in an int32_t.
  return GetRandom(static_cast<int32_t>(val), bothSignes);
}

float ExtensionMethods::GetRandomF(float val, bool bothSignes) {
  float drawn = static_cast<float>(Rnd().Fraction()) * val;
  return bothSignes && Rnd().Int(0, 2) == 0 ? -drawn : drawn;
}

int32_t ExtensionMethods::EngineRandom(int32_t min, int32_t max) {
  return engine::Client::Current().random.Int(min, max);
}

int32_t ExtensionMethods::RandomWeightIndex(int32_t count, std::vector<int32_t>* weights) {
  std::vector<int32_t> usual{200, 100, 50};
  if (!weights) weights = &usual;
  while (Count(*weights) < count) weights->push_back(10);
  // There may be more weights than elements.
  int32_t left = std::accumulate(weights->begin(), weights->begin() + count, 0);
  // Weights are taken off the total from the front until it is no longer above the drawn number.
  // For 200, 100 and 50 the total is 350: drawing 260 gives index 0 (150 left), 100 gives index 1
  // (50 left) and 20 gives index 2 (0 left).
  int32_t drawn = EngineRandom(0, left);
  for (int32_t i = 0; i < count; i++) {
    left -= (*weights)[i];
    if (left <= drawn) return i;
  }
  return EngineRandom(0, count);
}

}  // namespace Morvik
