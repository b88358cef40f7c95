#pragma once

#include <string>

namespace engine {

// By what a server is known: a key of its own, and a certificate that it has signed itself.
struct ServerKey {
  std::string key, certificate;  // as PEM
  std::string fingerprint;       // SHA-256 of the public key, in 64 digits

  // With the key that is kept in the file, or a new one that is kept there from now on.
  static ServerKey Load(const std::string& file);
};

}  // namespace engine
