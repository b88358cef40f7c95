#pragma once

#include <map>
#include <optional>
#include <string>

namespace Morvik {

// Checks that nothing piles up from one round of play to the next: scene objects by their paths, coroutines,
// tweens and listeners. The pools of effects and sounds may grow, but only to their bounds.
//
//   Stock stock;
//   for (...) {
//     ...                  // play, and come back to the same page at rest
//     stock.ExpectSame();
//   }
class Stock {
 public:
  // The first call counts what the current client has; each later one fails the test for every difference.
  void ExpectSame();

 private:
  std::optional<std::map<std::string, size_t>> first_;
};

}  // namespace Morvik
