#pragma once

#include <cstdint>
#include <vector>

#include "core/helpers/ExtensionMethods.h"

namespace Morvik {

// The light that runs over what a random purchase may bring, more and more slowly.
struct RandomPurchase {
  struct Pass {
    float time;     // seconds on each
    int32_t count;  // how many
  };

  static std::vector<Pass> Passes() {
    const auto draw = [](int32_t least, int32_t most) {
      return ExtensionMethods::GetRandom(least, most + 1);
    };
    return {{0.05f, draw(8, 10)}, {0.1f, draw(5, 8)}, {0.15f, draw(3, 5)}, {0.2f, 3}};
  }

  // Another one than the last.
  template <class T>
  static Ref<T> Next(std::vector<Ref<T>> things, const Ref<T>& last) {
    std::erase(things, last);
    return ExtensionMethods::RandomElement(things);
  }
};

}  // namespace Morvik
