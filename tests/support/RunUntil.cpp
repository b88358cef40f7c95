#include "tests/support/RunUntil.h"

#include <stdexcept>
#include <string>

#include "engine/scene/Client.h"

namespace engine {

void RunUntil(std::string_view what, const std::function<bool()>& holds, const std::function<void()>& step,
              int mostSteps) {
  for (int steps = 0; !holds(); steps++) {
    // An exception ends the test also from inside a helper, which a failed assertion would not.
    if (steps == mostSteps) throw std::runtime_error("Waited in vain until " + std::string(what));
    step();
  }
}

void RunUntil(Client& client, std::string_view what, const std::function<bool()>& holds, double seconds) {
  constexpr double frameTime = 0.02;
  RunUntil(
      what, holds, [&] { client.Frame(frameTime); }, static_cast<int>(seconds / frameTime));
}

}  // namespace engine
