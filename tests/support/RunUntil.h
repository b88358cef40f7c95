#pragma once

#include <functional>
#include <string_view>

namespace engine {

class Client;

// Calls `step` until the condition holds. After `mostSteps` it fails the test with what it waited for:
//
//   RunUntil("the download has ended", [&] { return download.IsDone(); }, [&] { network.Step(); }, 500);
void RunUntil(std::string_view what, const std::function<bool()>& holds, const std::function<void()>& step,
              int mostSteps);

// Runs frames of 0.02 s until the condition holds, for at most that many seconds of the client's real time:
//
//   RunUntil(client, "the result is shown", [&] { return client.driver.IsActive("Result"); }, 20);
void RunUntil(Client& client, std::string_view what, const std::function<bool()>& holds, double seconds = 10);

}  // namespace engine

namespace Morvik {
using engine::RunUntil;
}
