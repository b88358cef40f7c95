#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// What a player needs to know of a server, as the one line that its host hands on:
// "arena@192.168.1.5:7714/" and the fingerprint of its key.
struct ServerAddress {
  std::string project;
  std::string host;  // a name, or a number of four parts
  uint16_t port = 0;
  std::string fingerprint;  // SHA-256 of its public key, in 64 digits

  std::string Line() const;
  // None for anything else than such a line.
  static std::optional<ServerAddress> Read(std::string_view line);
};

}  // namespace engine
