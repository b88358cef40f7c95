#include "engine/outside/hosting/Allowances.h"

#include <algorithm>

namespace engine {

bool Allowances::Take(const std::string& who, Clock::time_point now) {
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
  if (allowance.left < 1) return false;
  allowance.left -= 1;
  return true;
}

}  // namespace engine
