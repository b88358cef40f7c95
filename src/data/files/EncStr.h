#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Morvik {

// Enciphers texts with a pass phrase: Base64 of salt, starting block and cipher text. It doesn't notice when
// an enciphered text was changed, so it is for texts that exist in this format, and for nothing new.
class EncStr {
 public:
  static constexpr int32_t Keysize = 256;  // bits, also of a block
  static constexpr int32_t DerivationIterations = 1000;

  static std::string Encrypt(std::string_view plainText, std::string_view passPhrase);
  // Raises an exception for a text of another form, and nearly always for a wrong pass phrase.
  static std::string Decrypt(std::string_view cipherText, std::string_view passPhrase);
  static std::string Generate256BitsOfRandomEntropy();
};

}  // namespace Morvik
