#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <thread>

namespace engine {

class Archive;

// Fetches one bundle, from the cache or over HTTP, on a thread of its own that knows nothing of the client.
class Transfer {
 public:
  struct Order {
    std::string address;
    std::string cacheFolder;  // for this address alone; empty: nothing is kept
    std::string version;      // the name of the file there
  };
  struct Result {
    enum Kind { Success, NetworkError, HttpError, BrokenBundle };

    Kind kind = Success;
    std::string error = {};
    std::shared_ptr<const Archive> archive = {};
    std::string warning = {};  // it has arrived, but couldn't be kept
  };

  // Begins at once. Its end breaks off what is still under way.
  explicit Transfer(Order order);

  // None until it is over.
  const Result* Outcome() const { return isOver_ ? &result_ : nullptr; }
  // 0 to 1; negative while the size isn't known.
  float Progress() const { return progress_; }

 private:
  Result Run(const std::stop_token& stop);
  Result Fetch(const std::stop_token& stop, std::string& bytes);
  std::shared_ptr<const Archive> ReadCache() const;
  // Says why, if it can't.
  std::string WriteCache(const Archive& archive) const;

  const Order order_;
  Result result_;
  std::atomic<float> progress_ = -1;
  std::atomic<bool> isOver_ = false;
  std::jthread thread_;  // last: it ends before all that it uses
};

}  // namespace engine
