#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>

struct MHD_Daemon;

namespace engine {

struct ServerKey;

// Answers HTTPS requests on threads of its own until its end. It bounds what one sender can take of them: his
// connections, how often he makes one, and what he keeps waiting in memory.
class HttpsServer {
 public:
  // In bytes. Longer ones are refused, and much longer ones cut off.
  static constexpr size_t longestRequest = 2 * 1024 * 1024;

  // The answers that a caller may get. With `tooMany` it has to wait for a while.
  static constexpr int32_t done = 200, unclear = 400, refused = 403, unknown = 404, tooMany = 429,
                           failed = 500;

  struct Request {
    std::string sender;  // the address that it comes from, without the port
    std::string path;
    std::string body;
  };
  struct Reply {
    int32_t status;
    std::string body;
  };
  // Runs on several threads at once.
  using Handler = std::function<Reply(const Request&)>;

  struct Place {
    std::string address = {};  // a number of four parts; "0.0.0.0" for all of this machine
    uint16_t port = 0;         // 0 for any that is free
  };

  // Raises an error when the place is taken or not on this machine. One sender has at most so many
  // connections.
  HttpsServer(const Place& place, const ServerKey& key, uint32_t mostConnectionsOfOne, Handler handler);
  HttpsServer(const HttpsServer&) = delete;
  ~HttpsServer();

  uint16_t Port() const;

 private:
  struct Stopper {
    void operator()(MHD_Daemon* daemon) const;
  };
  class Traffic;

  const std::unique_ptr<Traffic> traffic_;
  std::unique_ptr<MHD_Daemon, Stopper> daemon_;
};

}  // namespace engine
