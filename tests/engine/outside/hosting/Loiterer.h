/*
 * Holds a TLS connection open through libcurl at a chosen stage: Greet stops in the middle of the
 * handshake, while Post and Read work on a finished one. The constructor only sets options, and
 * the network is first used by Greet or Post. One object serves one of the two ways, since Greet
 * gives the handle to a multi handle and Post drives it directly. Read needs a Post that has
 * succeeded.
 */
#pragma once

#include <curl/curl.h>
#include <poll.h>

#include <memory>
#include <string>
#include <string_view>

#include "engine/objects/Text.h"
#include "engine/outside/hosting/ServerAddress.h"

namespace engine::test {

// A connection to a server by somebody who stops at some point, and keeps it.
class Loiterer {
 public:
  // It comes from this address, which may be any that begins with 127.
  explicit Loiterer(const ServerAddress& server, const std::string& from = "127.0.0.1") {
    CURL* line = line_.get();
    const std::string url = Text::Format("https://{0}:{1}/", server.host, int32_t{server.port});
    curl_easy_setopt(line, CURLOPT_URL, url.c_str());
    curl_easy_setopt(line, CURLOPT_INTERFACE, ("host!" + from).c_str());
    curl_easy_setopt(line, CURLOPT_SSL_VERIFYPEER, 0L);
    curl_easy_setopt(line, CURLOPT_SSL_VERIFYHOST, 0L);
    curl_easy_setopt(line, CURLOPT_NOPROXY, "*");
    curl_easy_setopt(line, CURLOPT_NOSIGNAL, 1L);
    // curl_easy_perform then ends after the TLS handshake without a request, which leaves the open
    // connection to curl_easy_send and curl_easy_recv.
    curl_easy_setopt(line, CURLOPT_CONNECT_ONLY, 1L);
    curl_easy_setopt(line, CURLOPT_CONNECTTIMEOUT, 5L);
  }
  ~Loiterer() {
    // The handle has to leave its multi handle before either is cleaned up.
    if (half_) curl_multi_remove_handle(half_.get(), line_.get());
  }
  Loiterer(const Loiterer&) = delete;

  // Begins a handshake, and never answers the server's part of it. False when the server doesn't listen.
  bool Greet() {
    half_.reset(curl_multi_init());
    curl_easy_setopt(line_.get(), CURLOPT_VERBOSE, 1L);
    curl_easy_setopt(line_.get(), CURLOPT_DEBUGDATA, &hasGreeted_);
    curl_easy_setopt(line_.get(), CURLOPT_DEBUGFUNCTION, &Note);
    curl_multi_add_handle(half_.get(), line_.get());
    // Stops once Note has seen TLS bytes go out; running falls to 0 first when the connection
    // fails.
    for (int running = 1; running && !hasGreeted_;) {
      curl_multi_perform(half_.get(), &running);
      if (!hasGreeted_) curl_multi_poll(half_.get(), nullptr, 0, 10, nullptr);
    }
    return hasGreeted_;
  }
  // A whole request. False when the server has ended the connection.
  bool Post(const std::string& path, std::string_view body) {
    if (!isOpen_ && curl_easy_perform(line_.get()) != CURLE_OK) return false;
    isOpen_ = true;
    std::string request = Text::Format("POST {0} HTTP/1.1\r\nHost: server\r\nContent-Length: {1}\r\n\r\n",
                                       path, static_cast<int64_t>(body.size()));
    request += body;
    // A send may take only a part, so done moves on by what was taken. A full socket gets up to 5
    // seconds to accept more.
    for (size_t done = 0; done < request.size();) {
      size_t sent = 0;
      const CURLcode end = curl_easy_send(line_.get(), request.data() + done, request.size() - done, &sent);
      done += sent;
      if (end != CURLE_OK && (end != CURLE_AGAIN || !Await(POLLOUT))) return false;
    }
    return true;
  }
  // Some of the next answer.
  bool Read() {
    char bytes[4096];
    size_t read = 0;
    CURLcode end;
    while ((end = curl_easy_recv(line_.get(), bytes, sizeof bytes, &read)) == CURLE_AGAIN) {
      if (!Await(POLLIN)) return false;
    }
    // CURLE_OK with 0 bytes means that the server has closed the connection.
    return end == CURLE_OK && read > 0;
  }

 private:
  struct Ender {
    void operator()(CURL* line) const { curl_easy_cleanup(line); }
  };
  struct MultiEnder {
    void operator()(CURLM* lines) const { curl_multi_cleanup(lines); }
  };

  static int Note(CURL*, curl_infotype type, char*, size_t, void* hasGreeted) {
    if (type == CURLINFO_SSL_DATA_OUT) *static_cast<bool*>(hasGreeted) = true;
    return 0;
  }
  bool Await(short event) const {
    curl_socket_t socket = CURL_SOCKET_BAD;
    curl_easy_getinfo(line_.get(), CURLINFO_ACTIVESOCKET, &socket);
    pollfd source{socket, event, 0};
    return poll(&source, 1, 5000) == 1;
  }

  // Declared before line_, so that it outlives the handle, which keeps the address of hasGreeted_
  // for Note.
  bool isOpen_ = false, hasGreeted_ = false;
  std::unique_ptr<CURL, Ender> line_{curl_easy_init()};
  std::unique_ptr<CURLM, MultiEnder> half_;
};

}  // namespace engine::test
