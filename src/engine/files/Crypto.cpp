/*
 * Wraps OpenSSL for hashes, keys, random bytes and encryption, and turns bytes into text and back.
 * Encrypt and Decrypt share BeginCipher and one layout: 12 bytes of start, 16 of mark, then the
 * encrypted text. Failures of the library go through Check and become exceptions, while input that
 * Decrypt or FromBase64 can't accept gives an empty optional.
 */
#include "engine/files/Crypto.h"

#include <openssl/err.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <stdexcept>

namespace engine {

namespace {

uint8_t* Bytes(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }
const uint8_t* Bytes(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }

void Check(bool done) {
  if (!done) throw std::runtime_error(ERR_error_string(ERR_get_error(), nullptr));
}

// What stands in front of an encrypted text: a random start, and the mark by which a change shows.
constexpr size_t startSize = 12, markSize = 16;

using CipherState = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

// The library gets only a pointer to the key and would read 32 bytes whatever its size, hence the
// check. The length of the start needn't be set, since 12 bytes is the default of GCM.
CipherState BeginCipher(std::string_view key, std::string_view start, bool encrypts) {
  if (key.size() != 32) throw std::invalid_argument("A key has 32 bytes");
  CipherState state(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  Check(state &&
        EVP_CipherInit_ex2(state.get(), EVP_aes_256_gcm(), Bytes(key), Bytes(start), encrypts, nullptr));
  return state;
}

}  // namespace

std::string Crypto::Md5(std::string_view bytes) {
  std::string digest(16, '\0');
  Check(EVP_Digest(bytes.data(), bytes.size(), Bytes(digest), nullptr, EVP_md5(), nullptr));
  return digest;
}

std::string Crypto::DeriveKey(std::string_view passPhrase, std::string_view salt, int32_t iterations,
                              size_t length) {
  std::string key(length, '\0');
  Check(PKCS5_PBKDF2_HMAC_SHA1(passPhrase.data(), static_cast<int>(passPhrase.size()), Bytes(salt),
                               static_cast<int>(salt.size()), iterations, static_cast<int>(length),
                               Bytes(key)));
  return key;
}

std::string Crypto::RandomBytes(size_t count) {
  std::string bytes(count, '\0');
  // Compared with 1 because RAND_bytes can also return -1, which would pass as true.
  Check(RAND_bytes(Bytes(bytes), static_cast<int>(count)) == 1);
  return bytes;
}

std::string Crypto::Encrypt(std::string_view key, std::string_view text) {
  // GCM loses its protection if a start is used twice with one key, so each call draws a new one.
  const std::string start = RandomBytes(startSize);
  const CipherState state = BeginCipher(key, start, true);
  std::string bytes(text.size(), '\0'), mark(markSize, '\0');
  int length = 0;
  // GCM keeps the length of the text, so the buffer needs no spare room. The mark can be fetched
  // only after the final step.
  Check(EVP_EncryptUpdate(state.get(), Bytes(bytes), &length, Bytes(text), static_cast<int>(text.size())) &&
        EVP_EncryptFinal_ex(state.get(), Bytes(bytes) + length, &length) &&
        EVP_CIPHER_CTX_ctrl(state.get(), EVP_CTRL_AEAD_GET_TAG, markSize, mark.data()));
  return start + mark + bytes;
}

std::optional<std::string> Crypto::Decrypt(std::string_view key, std::string_view bytes) {
  // Anything below 28 bytes can't hold both start and mark.
  if (bytes.size() < startSize + markSize) return std::nullopt;
  const CipherState state = BeginCipher(key, bytes.substr(0, startSize), false);
  std::string mark(bytes.substr(startSize, markSize));
  bytes.remove_prefix(startSize + markSize);
  std::string text(bytes.size(), '\0');
  int length = 0;
  Check(EVP_DecryptUpdate(state.get(), Bytes(text), &length, Bytes(bytes), static_cast<int>(bytes.size())) &&
        EVP_CIPHER_CTX_ctrl(state.get(), EVP_CTRL_AEAD_SET_TAG, markSize, mark.data()));
  // Only this step compares the mark. Until then the decrypted text may be wrong, so it isn't
  // given out before.
  if (EVP_DecryptFinal_ex(state.get(), Bytes(text) + length, &length) <= 0) return std::nullopt;
  return text;
}

std::string Crypto::ToHex(std::string_view bytes) {
  std::string text;
  for (char byte : bytes) {
    // The cast keeps the index from being negative where char is signed: 0xE9 gives 14, an "e",
    // and the next line a "9".
    text += "0123456789abcdef"[static_cast<uint8_t>(byte) >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}

std::string Crypto::ToBase64(std::string_view bytes) {
  // Each three bytes or part of them take four characters: 5 bytes need 8, and one more for the
  // zero that EVP_EncodeBlock writes.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // with an end mark
  EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()));
  text.pop_back();
  return text;
}

std::optional<std::string> Crypto::FromBase64(std::string_view text) {
  // The library skips blanks at both ends and takes padding for zeros.
  const size_t end = std::min(text.find_last_not_of('=') + 1, text.size());
  // For an empty text, or one of padding alone, the search finds nothing and npos + 1 wraps to 0,
  // so end is 0.
  const size_t padding = text.size() - end;
  const bool isClean =
      text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/") >= end;
  if (text.size() % 4 != 0 || padding > 2 || !isClean) return std::nullopt;
  std::string bytes(text.size() / 4 * 3, '\0');
  if (EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size())) < 0) return std::nullopt;
  // "TWE=" decodes to 3 bytes, the last of them from padding; 2 remain, "Ma".
  bytes.resize(bytes.size() - padding);
  return bytes;
}

}  // namespace engine
