#pragma once

#include <cstddef>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Hashes, keys and random bytes. Texts hold bytes here.
class Crypto {
 public:
  static std::string Md5(std::string_view bytes);
  // A key of this many bytes from a pass phrase, by PBKDF2 with HMAC-SHA1.
  static std::string DeriveKey(std::string_view passPhrase, std::string_view salt, int32_t iterations,
                               size_t length);
  // From the system's generator for secrets: nobody can guess or repeat them.
  static std::string RandomBytes(size_t count);

  // With a key of 32 bytes, without which nobody can read or change it. Each call gives other bytes.
  static std::string Encrypt(std::string_view key, std::string_view text);
  // Nothing for what wasn't encrypted with this key.
  static std::optional<std::string> Decrypt(std::string_view key, std::string_view bytes);

  // Two lower-case digits a byte.
  static std::string ToHex(std::string_view bytes);
  static std::string ToBase64(std::string_view bytes);
  // Nothing for a text that isn't Base64, or lacks its padding.
  static std::optional<std::string> FromBase64(std::string_view text);
};

}  // namespace engine
