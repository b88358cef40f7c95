#pragma once

#include <string>
#include <unordered_map>

namespace engine {

// How often each of many may still do something: so many times at once, and from then on as often as the time
// allows.
class Allowances {
 public:
  struct Rate {
    double atOnce, perSecond;
  };

  explicit Allowances(Rate rate) : rate_(rate) {}

  // False when it is too much. `now` is in seconds from any start.
  bool Take(const std::string& who, double now);

 private:
  struct Allowance {
    double left, time;  // at which it had that much
  };

  const Rate rate_;
  std::unordered_map<std::string, Allowance> used_;
  double nextCleaning_ = 0;
};

}  // namespace engine
