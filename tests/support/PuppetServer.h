#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cstdlib>
#include <string>
#include <string_view>
#include <utility>

namespace engine {

// A server on this machine that says what a test tells it to, when it tells it to.
class PuppetServer {
 public:
  PuppetServer() {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof place;
    auto* raw = reinterpret_cast<sockaddr*>(&place);
    if (bind(socket_, raw, size) || listen(socket_, 4) || getsockname(socket_, raw, &size)) abort();
    const timeval patience{20, 0};
    setsockopt(socket_, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    host = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
    address = host + "/12/units";
  }
  ~PuppetServer() {
    HangUp();
    close(socket_);
  }

  // Waits for a request, and gives it.
  std::string Accept() {
    connection_ = accept(socket_, nullptr, nullptr);
    std::string request;
    for (char c; !request.ends_with("\r\n\r\n") && read(connection_, &c, 1) == 1;) request += c;
    return request;
  }
  void Say(std::string_view bytes) { send(connection_, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
  void HangUp() {
    if (connection_ >= 0) close(std::exchange(connection_, -1));
  }
  void Answer(std::string_view bytes) {
    Accept();
    Say(bytes);
    HangUp();
  }
  // Nobody is there from now on.
  void Leave() { shutdown(socket_, SHUT_RDWR); }

  std::string host;
  std::string address;  // of a file on it

 private:
  const int socket_ = socket(AF_INET, SOCK_STREAM, 0);
  int connection_ = -1;
};

}  // namespace engine
