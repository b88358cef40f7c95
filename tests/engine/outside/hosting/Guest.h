#pragma once

#include <gmock/gmock.h>

#include <chrono>
#include <functional>
#include <string>
#include <thread>

#include "engine/device/Device.h"
#include "engine/outside/backend/Backend.h"
#include "engine/outside/hosting/RemoteBackend.h"
#include "tests/engine/outside/rooms/Member.h"

namespace engine::test {

// A client of a server, with a device and a user of his own. Its frames take real time.
class Guest : public Member {
 public:
  Backend& backend = Of<Backend>();
  BackendSession session;
  std::string error;  // of the last call

  Guest(const std::string& name, const ServerAddress& server, const std::string& userKey = "")
      : Member(name) {
    RemoteBackend::Join(*this, server, userKey.empty() ? name : userKey);
  }

  // Sends a call and waits for its end. After an error the result is empty.
  template <class Result, class... Taken, class... Given>
  Result Ask(void (Backend::*call)(Taken...), const Given&... arguments) {
    const Scope scope(*this);
    Result answer{};
    error.clear();
    const auto onResult = [&](const Result& result) { answer = result; };
    const auto onError = [&](const BackendError& failure) { error = failure.Report(); };
    (backend.*call)(arguments..., {ear.Get(), onResult}, {ear.Get(), onError});
    while (!backend.line.IsIdle()) Step();
    return answer;
  }
  LoginResult LogIn() {
    const Scope scope(*this);
    const auto result = Ask<LoginResult>(&Backend::LogIn, LoginKind::CustomId, Of<Device>().Id());
    session = result.session;
    return result;
  }
  // A cloud function; its arguments are JSON.
  FunctionResult Run(const std::string& function, const std::string& arguments = "{}") {
    return Ask<FunctionResult>(&Backend::RunFunction, session, function, arguments);
  }
  void Step() {
    Frame(0.02);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
};

}  // namespace engine::test
