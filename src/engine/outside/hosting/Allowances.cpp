#include "engine/outside/hosting/Allowances.h"

#include <algorithm>

namespace engine {

bool Allowances::Take(const std::string& who, double times, Clock::time_point now) {
  const std::lock_guard lock(mutex_);
  const auto leftOf = [&](const Allowance& allowance) {
    const std::chrono::duration<double> passed = now - allowance.time;
    return std::min(allowance.left + passed.count() * rate_.perSecond, rate_.atOnce);
  };
  if (now >= nextCleaning_) {
    std::erase_if(used_, [&](const auto& entry) { return leftOf(entry.second) >= rate_.atOnce; });
    nextCleaning_ = now + std::chrono::minutes(1);
  }
  Allowance& allowance = used_.try_emplace(who, rate_.atOnce, now).first->second;
  allowance = {leftOf(allowance), now};
  // Of what counts as more than all of it, one is possible now and then.
  if (allowance.left < std::min(times, rate_.atOnce)) return false;
  allowance.left -= times;
  return true;
}

}  // namespace engine
