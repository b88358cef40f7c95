#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/device/Mishaps.h"
#include "engine/outside/backend/BackendResults.h"

namespace engine {

class BackendStore;
class RemoteBackend;
namespace store {
class Calls;
}

// Carries a client's calls to the store, in their order, and hands over each answer at the start of a later
// frame. A thread serves a store in a file, or asks the server that has the store; one in memory answers in
// the very next frame.
class BackendLine {
 public:
  // What may be told of a call. It holds no secret.
  struct Call {
    std::string name;  // for a cloud function, its own
    std::string details;
  };
  // What a bad network does to a call.
  struct Trouble {
    double delay = 0;       // real seconds by which the answer is late
    bool fails = false;     // it doesn't reach the store, and ends in an error
    bool isSilent = false;  // it reaches the store, and its answer never comes
  };
  // Calls whose order matters: once one of them hasn't been answered, those behind it fail too.
  struct Chain {
    std::atomic<std::optional<Mishap>> fault{std::nullopt};
  };
  // Gets an error, or none and the bytes of the result.
  using Answer = std::function<void(const BackendError*, std::string_view result)>;

  BackendLine();
  // Calls that were sent still reach the store, unless it is locked; nobody hears their answers.
  ~BackendLine();

  // Sees each call when it is sent.
  std::function<Trouble(const Call&)> trouble;

  // Until then the client has a store of its own, in memory.
  void Connect(std::shared_ptr<BackendStore> store);
  const std::shared_ptr<BackendStore>& Store() const { return store_; }
  // From then on a server has the store, and that of this client isn't used.
  void Connect(std::shared_ptr<RemoteBackend> remote);
  // What is kept there outlasts this client.
  bool IsLasting() const;
  // The form in which the backend may learn a name that is as good as a key, such as the id of a device: a
  // server gets a secret that is made of it and of the user's own.
  std::string SecretOf(const std::string& name) const;
  // No answer is awaited.
  bool IsIdle() const { return awaited_.empty(); }

  // The request is one of `calls`. With a chain, a silent one ends in an error.
  void Send(const Call& call, std::shared_ptr<const store::Calls> calls, std::string request, Answer answer,
            std::shared_ptr<Chain> chain = nullptr);

 private:
  struct Job {
    std::shared_ptr<BackendStore> store;
    std::shared_ptr<RemoteBackend> remote;  // in place of the store, if there is one
    std::shared_ptr<const store::Calls> calls;
    double utc = 0;
    std::string request;
    std::shared_ptr<Chain> chain;  // or none
    bool losesAnswer = false;
    std::string result;
    std::optional<std::string> error;
    std::optional<Mishap> mishap;  // what the player is told of the error
    std::string report;            // of the store, for the log
    std::atomic<bool> isDone = false;

    void Run();
    void Ask();
    void Fail(const std::string& text, Mishap cause);
  };
  struct Awaited {
    std::shared_ptr<Job> job;
    std::string name;
    double due;  // real time
    Answer answer;
  };

  void Enqueue(std::shared_ptr<Job> job);
  void Serve();
  void PollNextFrame();
  void Poll();

  std::shared_ptr<BackendStore> store_;
  std::shared_ptr<RemoteBackend> remote_;
  std::vector<Awaited> awaited_;
  bool isPolling_ = false;

  std::mutex mutex_;  // for the next two
  std::deque<std::shared_ptr<Job>> queue_;
  bool isClosing_ = false;
  std::condition_variable wake_;
  std::thread server_;
};

}  // namespace engine
