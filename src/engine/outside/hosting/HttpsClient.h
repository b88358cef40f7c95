#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/outside/hosting/ServerAddress.h"

namespace engine {

// Requests to one server over a connection that is kept. Only the server with the right key is spoken to.
class HttpsClient {
 public:
  // In bytes. A longer one counts as a failure of the server.
  static constexpr size_t longestAnswer = 4 * 1024 * 1024;

  struct Reply {
    enum End { Answered, WrongKey, NotSent, Lost };  // whether a lost one has arrived isn't known

    End end = Answered;
    int32_t status = 0;
    std::string body = {};  // or what went wrong
  };

  explicit HttpsClient(const ServerAddress& server);
  HttpsClient(const HttpsClient&) = delete;

  // Waits for the answer, unless `isOver` says that it is too late; that is asked at least once a second.
  Reply Post(const std::string& path, const std::string& body, const std::function<bool()>& isOver = {});
  // Of the server that has answered last, as a number of four parts.
  std::string PeerAddress() const;

 private:
  struct Ender {
    void operator()(void* request) const;
  };

  const std::string root_;
  std::unique_ptr<void, Ender> request_;
};

}  // namespace engine
