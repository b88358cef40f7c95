#pragma once

#include <chrono>
#include <mutex>
#include <string>
#include <unordered_map>

namespace engine {

// How often each of many may still do something: so many times at once, and from then on as often as the time
// allows. Any thread may ask.
class Allowances {
 public:
  // The time of day may be set back, and would then refuse everybody until it has caught up.
  using Clock = std::chrono::steady_clock;

  struct Rate {
    double atOnce, perSecond;
  };

  explicit Allowances(Rate rate) : rate_(rate) {}

  // Something large may count as several. False when it is too much.
  bool Take(const std::string& who, double times = 1, Clock::time_point now = Clock::now());

 private:
  struct Allowance {
    double left;
    Clock::time_point time;  // at which it had that much
  };

  const Rate rate_;
  std::mutex mutex_;  // for the rest
  std::unordered_map<std::string, Allowance> used_;
  Clock::time_point nextCleaning_;
};

}  // namespace engine
