#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// The Rijndael cipher with blocks and keys of 256 bits. It isn't AES, whose blocks have 128 bits and for
// which libraries exist. Blocks are chained (CBC) and the last one is padded (PKCS #7), so that a text of any
// length can be enciphered. Texts hold bytes here.
class Rijndael256 {
 public:
  static constexpr size_t blockSize = 32;  // bytes, also of the key

  explicit Rijndael256(std::string_view key);

  // `start` is a block that is different for each text.
  std::string Encrypt(std::string_view text, std::string_view start) const;
  // Raises an exception for what was enciphered with another key, which it recognises by the padding.
  std::string Decrypt(std::string_view text, std::string_view start) const;

 private:
  static constexpr int rounds = 14;
  using Block = std::array<uint8_t, blockSize>;

  void Encrypt(Block& block) const;
  void Decrypt(Block& block) const;

  std::array<Block, rounds + 1> keys_;  // one for each round and one before the first
};

}  // namespace engine
