/*
 * Sends POST requests to one server through a single libcurl handle. The constructor sets what
 * holds for all of them: the pinned key, TLS 1.3, the time limits and the two callbacks. Post then
 * sets the address, the body and the target of the answer, and waits on the calling thread while
 * curl calls TakeAnswer and IsBrokenOff. At the end it sorts the outcome into an HTTP status or a
 * way of failing. The handle is shared, so two calls of Post must not overlap.
 */
#include "engine/outside/hosting/HttpsClient.h"

#include <curl/curl.h>

#include <new>

#include "engine/files/Crypto.h"
#include "engine/objects/Text.h"
#include "engine/outside/hosting/HttpsServer.h"

namespace engine {

namespace {

constexpr long secondsToConnect = 5;
constexpr long secondsToAnswer = 20;
constexpr long longestSilence = 7;  // seconds without a byte either way

// Breaks off what is too long.
size_t TakeAnswer(char* data, size_t, size_t count, void* target) {
  auto& answer = *static_cast<std::string*>(target);
  // Taking fewer bytes than were offered makes curl end with CURLE_WRITE_ERROR, which Post reports
  // as a failure of the server.
  if (answer.size() + count > HttpsClient::longestAnswer) return 0;
  answer.append(data, count);
  return count;
}

// Any result but 0 makes curl abort the transfer. An empty function never does.
int IsBrokenOff(void* isOver, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
  const auto& ask = *static_cast<const std::function<bool()>*>(isOver);
  return ask && ask();
}

// Two digits make a byte: "0aff" gives 0x0a and 0xff. An odd last digit is dropped, and std::stoi
// raises an error for a pair that doesn't begin with a hex digit.
std::string FromHex(const std::string& digits) {
  std::string bytes;
  for (size_t i = 0; i + 1 < digits.size(); i += 2)
    bytes += static_cast<char>(std::stoi(digits.substr(i, 2), nullptr, 16));
  return bytes;
}

}  // namespace

HttpsClient::HttpsClient(const ServerAddress& server)
    : root_(Text::Format("https://{0}:{1}", server.host, int32_t{server.port})), request_(curl_easy_init()) {
  CURL* request = request_.get();
  if (!request) throw std::bad_alloc();
  // The key stands for the server. Its certificate is its own, so there is no chain and no name to check.
  // Before TLS 1.3 a server could do without a certificate, and so without the key.
  curl_easy_setopt(request, CURLOPT_SSLVERSION, long{CURL_SSLVERSION_TLSv1_3});
  // curl wants the SHA-256 of the public key in base64, while the address has it in hex: 64 digits
  // become 32 bytes, and these 44 characters. curl copies the string, so the temporary may go.
  curl_easy_setopt(request, CURLOPT_PINNEDPUBLICKEY,
                   ("sha256//" + Crypto::ToBase64(FromHex(server.fingerprint))).c_str());
  curl_easy_setopt(request, CURLOPT_SSL_VERIFYPEER, 0L);
  curl_easy_setopt(request, CURLOPT_SSL_VERIFYHOST, 0L);
  curl_easy_setopt(request, CURLOPT_PROTOCOLS_STR, "https");
  curl_easy_setopt(request, CURLOPT_HTTP_VERSION, long{CURL_HTTP_VERSION_1_1});
  curl_easy_setopt(request, CURLOPT_IPRESOLVE, long{CURL_IPRESOLVE_V4});  // as the rooms
  // Keeps curl from using a proxy that the environment names.
  curl_easy_setopt(request, CURLOPT_NOPROXY, "*");
  curl_easy_setopt(request, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(request, CURLOPT_CONNECTTIMEOUT, secondsToConnect);
  curl_easy_setopt(request, CURLOPT_TIMEOUT, secondsToAnswer);
  // Together with the next line: less than a byte per second for 7 seconds ends the transfer, long
  // before the 20 seconds for the whole are over.
  curl_easy_setopt(request, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(request, CURLOPT_LOW_SPEED_TIME, longestSilence);
  curl_easy_setopt(request, CURLOPT_MAXFILESIZE_LARGE, curl_off_t{longestAnswer});  // if it says its length
  curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, &TakeAnswer);
  // Without this curl would never call IsBrokenOff.
  curl_easy_setopt(request, CURLOPT_NOPROGRESS, 0L);
  curl_easy_setopt(request, CURLOPT_XFERINFOFUNCTION, &IsBrokenOff);
}

void HttpsClient::Ender::operator()(void* request) const { curl_easy_cleanup(request); }

HttpsClient::Reply HttpsClient::Post(const std::string& path, const std::string& body,
                                     const std::function<bool()>& isOver) {
  CURL* request = request_.get();
  Reply reply;
  // Without "Expect" a long request goes out at once.
  const std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(
      curl_slist_append(curl_slist_append(nullptr, "Expect:"), "Content-Type: application/octet-stream"),
      &curl_slist_free_all);
  // curl copies the URL, but not the headers or the body, so both must live until the transfer is
  // over. The pointers to the reply and to `isOver` stay in the handle after the return, so each
  // call has to set them anew.
  curl_easy_setopt(request, CURLOPT_URL, (root_ + path).c_str());
  curl_easy_setopt(request, CURLOPT_HTTPHEADER, headers.get());
  // With the size given, the body may contain zero bytes.
  curl_easy_setopt(request, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body.size()));
  curl_easy_setopt(request, CURLOPT_POSTFIELDS, body.data());
  curl_easy_setopt(request, CURLOPT_WRITEDATA, &reply.body);
  curl_easy_setopt(request, CURLOPT_XFERINFODATA, &isOver);
  const CURLcode result = curl_easy_perform(request);

  long status = 0, sent = 0;
  curl_easy_getinfo(request, CURLINFO_RESPONSE_CODE, &status);
  curl_easy_getinfo(request, CURLINFO_REQUEST_SIZE, &sent);
  reply.status = static_cast<int32_t>(status);
  // Any HTTP status comes here, even 500: `end` stays Answered, and the caller has to look at the
  // status.
  if (result == CURLE_OK) return reply;
  // It would be as long the next time.
  if (result == CURLE_WRITE_ERROR || result == CURLE_FILESIZE_EXCEEDED)
    return {.status = HttpsServer::failed, .body = "The answer is too long"};
  reply.body = curl_easy_strerror(result);
  // The wrong key is asked for first, since nothing has been sent then either. With 0 bytes sent
  // the server can't have seen the call; otherwise it may have carried it out.
  reply.end = result == CURLE_SSL_PINNEDPUBKEYNOTMATCH ? Reply::WrongKey
              : sent == 0                              ? Reply::NotSent
                                                       : Reply::Lost;
  return reply;
}

std::string HttpsClient::PeerAddress() const {
  const char* address = nullptr;
  curl_easy_getinfo(request_.get(), CURLINFO_PRIMARY_IP, &address);
  return address ? address : "";
}

}  // namespace engine
