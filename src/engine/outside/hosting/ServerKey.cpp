/*
 * Gives a server its identity for TLS: a private key kept in a file, with a certificate and a
 * fingerprint worked out from it. Load gets the key as PEM text from SecretFile, which calls
 * NewKey if the file is missing, then parses it for CertificateOf and FingerprintOf. The
 * fingerprint depends on the key alone, so the addresses that players have hold as long as the
 * file does, though each Load signs a new certificate.
 */
#include "engine/outside/hosting/ServerKey.h"

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509.h>

#include <memory>
#include <stdexcept>

#include "engine/files/Crypto.h"
#include "engine/outside/hosting/SecretFile.h"

namespace engine {

namespace {

template <class T, void (*free)(T*)>
struct Freeing {
  void operator()(T* object) const { free(object); }
};
using PrivateKey = std::unique_ptr<EVP_PKEY, Freeing<EVP_PKEY, EVP_PKEY_free>>;
using Certificate = std::unique_ptr<X509, Freeing<X509, X509_free>>;
using Memory = std::unique_ptr<BIO, Freeing<BIO, BIO_free_all>>;

// Clients know the key itself, and don't look at the dates.
constexpr long secondsValid = 100L * 365 * 24 * 3600;

// Turns the null or 0 of a failed OpenSSL call into an error and passes anything else through,
// owners included. A negative number would pass, so sizes need a comparison.
template <class T>
T Need(T object) {
  if (!object) throw std::runtime_error("The key of the server can't be read or made");
  return object;
}

template <class Write>
std::string ToPem(const Write& write) {
  const Memory memory = Need(Memory(BIO_new(BIO_s_mem())));
  Need(write(memory.get()));
  char* text = nullptr;
  // The text belongs to the memory object, so it is copied into the result before that is freed.
  const long size = BIO_get_mem_data(memory.get(), &text);
  return {text, static_cast<size_t>(size)};
}

std::string NewKey() {
  const PrivateKey key = Need(PrivateKey(EVP_PKEY_Q_keygen(nullptr, nullptr, "EC", "P-256")));
  return ToPem([&](BIO* memory) {
    // Without a cipher there is no password, and Load can read the key back unattended.
    return PEM_write_bio_PrivateKey(memory, key.get(), nullptr, nullptr, 0, nullptr, nullptr);
  });
}

std::string CertificateOf(EVP_PKEY* key) {
  const Certificate certificate = Need(Certificate(X509_new()));
  X509* target = certificate.get();
  X509_set_version(target, X509_VERSION_3);
  ASN1_INTEGER_set(X509_get_serialNumber(target), 1);
  X509_gmtime_adj(X509_getm_notBefore(target), 0);
  X509_gmtime_adj(X509_getm_notAfter(target), secondsValid);
  X509_NAME_add_entry_by_txt(X509_get_subject_name(target), "CN", MBSTRING_ASC,
                             reinterpret_cast<const unsigned char*>("morvik"), -1, -1, 0);
  // Issuer and subject are the same, as the certificate is signed with its own key.
  X509_set_issuer_name(target, X509_get_subject_name(target));
  X509_set_pubkey(target, key);
  // Signing comes last, since the signature covers all the fields set above.
  Need(X509_sign(target, key, EVP_sha256()));
  return ToPem([&](BIO* memory) { return PEM_write_bio_X509(memory, target); });
}

std::string FingerprintOf(EVP_PKEY* key) {
  unsigned char* bytes = nullptr;
  // Given a null pointer, OpenSSL allocates the buffer itself. It is freed before the digest's
  // result is checked, or an error would leak it.
  const int size = i2d_PUBKEY(key, &bytes);
  Need(size > 0);
  unsigned char digest[EVP_MAX_MD_SIZE];
  unsigned int length = 0;
  const bool isDone = EVP_Digest(bytes, static_cast<size_t>(size), digest, &length, EVP_sha256(), nullptr);
  OPENSSL_free(bytes);
  Need(isDone);
  // The 32 bytes become the 64 lowercase digits that ServerAddress::Read asks for, and HttpsClient
  // pins the same hash.
  return Crypto::ToHex({reinterpret_cast<const char*>(digest), length});
}

}  // namespace

ServerKey ServerKey::Load(const std::string& file) {
  ServerKey known{.key = SecretFile::ReadOrMake(file, NewKey), .certificate = {}, .fingerprint = {}};
  // This reads from the string without copying it, so `known.key` must not change while `memory`
  // is in use.
  const Memory memory = Need(Memory(BIO_new_mem_buf(known.key.data(), static_cast<int>(known.key.size()))));
  const PrivateKey key = Need(PrivateKey(PEM_read_bio_PrivateKey(memory.get(), nullptr, nullptr, nullptr)));
  known.certificate = CertificateOf(key.get());
  known.fingerprint = FingerprintOf(key.get());
  return known;
}

}  // namespace engine
