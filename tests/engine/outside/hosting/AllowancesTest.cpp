#include "engine/outside/hosting/Allowances.h"

namespace engine::test {
namespace {

// The type of the time keeps the time of day out, which may be set back.
TEST(Allowances, GrowWithTheSteadyClock) {
  Allowances allowances({.atOnce = 2, .perSecond = 0.5});
  const std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();
  for (const auto& [seconds, isAllowed] :
       {std::pair(0, true), {0, true}, {0, false}, {1, false}, {2, true}, {3, false}, {100, true}})
    EXPECT_EQ(allowances.Take("Anna", 1, start + std::chrono::seconds(seconds)), isAllowed) << seconds;
  EXPECT_TRUE(allowances.Take("Ben", 1, start));
}

}  // namespace
}  // namespace engine::test
