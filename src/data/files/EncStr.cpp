/*
 * Derives a key from the pass phrase and a salt, and packs salt, starting block and cipher text
 * into one Base64 text. Decrypt cuts the same layout apart again, so both must agree on the order
 * and the sizes.
 */
#include "data/files/EncStr.h"

#include <stdexcept>

#include "engine/files/Crypto.h"
#include "engine/files/Rijndael256.h"
#include "engine/objects/Text.h"

namespace Morvik {

using engine::Crypto;

namespace {

// 256 bits / 8 = 32 bytes, the length of the key, the salt and the starting block alike.
constexpr size_t keyBytes = EncStr::Keysize / 8;

engine::Rijndael256 CipherFor(std::string_view passPhrase, std::string_view salt) {
  return engine::Rijndael256(Crypto::DeriveKey(passPhrase, salt, EncStr::DerivationIterations, keyBytes));
}

}  // namespace

std::string EncStr::Generate256BitsOfRandomEntropy() { return Crypto::RandomBytes(keyBytes); }

std::string EncStr::Encrypt(std::string_view plainText, std::string_view passPhrase) {
  // Drawn anew for each call, so the same text and pass phrase give different results.
  const std::string salt = Generate256BitsOfRandomEntropy();
  const std::string start = Generate256BitsOfRandomEntropy();
  return Crypto::ToBase64(salt + start + CipherFor(passPhrase, salt).Encrypt(plainText, start));
}

std::string EncStr::Decrypt(std::string_view cipherText, std::string_view passPhrase) {
  const std::optional<std::string> decoded = Crypto::FromBase64(cipherText);
  // Checked before the cuts below: salt and starting block alone take 64 bytes.
  if (!decoded || decoded->size() < 2 * keyBytes) throw std::invalid_argument("This is no enciphered text");
  const std::string_view bytes = *decoded;
  const engine::Rijndael256 cipher = CipherFor(passPhrase, bytes.substr(0, keyBytes));
  // Bytes 0 to 31 are the salt, 32 to 63 the starting block, and the rest is cipher text.
  return engine::Text::Repair(cipher.Decrypt(bytes.substr(2 * keyBytes), bytes.substr(keyBytes, keyBytes)));
}

}  // namespace Morvik
