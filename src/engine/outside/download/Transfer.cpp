/*
 * Gets one bundle on a thread that starts with the object: from the cache if the file there can be
 * read as an archive, or else through libcurl, and then into the cache. The thread fills result_
 * before it sets isOver_, and Outcome shows the result only after that, so no lock is needed. The
 * end of the object asks the thread to stop, wakes it from its wait for the network and joins it.
 */
#include "engine/outside/download/Transfer.h"

#include <curl/curl.h>

#include <stdexcept>

#include "engine/files/Archive.h"
#include "engine/files/FileSystem.h"

namespace engine {

namespace {

constexpr long connectSeconds = 15;
constexpr long silentSeconds = 30;  // then a server counts as gone

// The second parameter is the size of one element, which libcurl always gives as 1. Taking fewer
// bytes than were offered makes it break off with an error.
size_t Receive(char* data, size_t, size_t count, void* target) {
  auto& bytes = *static_cast<std::string*>(target);
  // A server need not tell the size beforehand, so the limit is also kept while the bytes come in.
  if (bytes.size() + count > Archive::maxSize) return 0;  // ends the transfer
  bytes.append(data, count);
  return count;
}

void Prepare(CURL* request, const std::string& address, std::string& bytes) {
  curl_easy_setopt(request, CURLOPT_URL, address.c_str());
  curl_easy_setopt(request, CURLOPT_PROTOCOLS_STR, "http,https");
  // A request that began with HTTPS must not be led on to plain HTTP.
  curl_easy_setopt(request, CURLOPT_REDIR_PROTOCOLS_STR,
                   address.starts_with("http:") ? "http,https" : "https");
  curl_easy_setopt(request, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(request, CURLOPT_MAXREDIRS, 8L);
  // Without this the page that comes with a 404 would count as a success and be read as a bundle.
  curl_easy_setopt(request, CURLOPT_FAILONERROR, 1L);
  // Signals would concern the whole program, and this is one thread among others.
  curl_easy_setopt(request, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(request, CURLOPT_CONNECTTIMEOUT, connectSeconds);
  // Less than one byte a second for that long ends it. The whole has no time limit, so a large
  // bundle may come slowly.
  curl_easy_setopt(request, CURLOPT_LOW_SPEED_LIMIT, 1L);
  curl_easy_setopt(request, CURLOPT_LOW_SPEED_TIME, silentSeconds);
  curl_easy_setopt(request, CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(Archive::maxSize));
  curl_easy_setopt(request, CURLOPT_WRITEFUNCTION, &Receive);
  curl_easy_setopt(request, CURLOPT_WRITEDATA, &bytes);
}

}  // namespace

Transfer::Transfer(Order order)
    : order_(std::move(order)), thread_([this](const std::stop_token& stop) {
        try {
          // An exception that left the thread would end the program. One comes, for example, from
          // bytes that are no archive.
          result_ = Run(stop);
        } catch (const std::exception& problem) {
          result_ = {Result::BrokenBundle, problem.what()};
        }
        isOver_ = true;
      }) {}

Transfer::Result Transfer::Run(const std::stop_token& stop) {
  if (std::shared_ptr<const Archive> kept = ReadCache()) return {.archive = std::move(kept)};
  std::string bytes;
  Result result = Fetch(stop, bytes);
  if (result.kind != Result::Success) return result;
  // Only what has been read as a whole bundle comes into the cache.
  result.archive = std::make_shared<Archive>(std::move(bytes));
  // A failure here is only a warning: the archive is in memory and can be used all the same.
  result.warning = WriteCache(*result.archive);
  return result;
}

Transfer::Result Transfer::Fetch(const std::stop_token& stop, std::string& bytes) {
  const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> request(curl_easy_init(), &curl_easy_cleanup);
  // A single request in a set of them: only a set can be woken from its wait.
  const std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> set(curl_multi_init(), &curl_multi_cleanup);
  if (!request || !set) return {Result::NetworkError, curl_easy_strerror(CURLE_FAILED_INIT)};
  Prepare(request.get(), order_.address, bytes);
  curl_multi_add_handle(set.get(), request.get());
  // Declared after the set, so it goes first: its destructor waits for a wake that is under way,
  // which therefore never meets a set that has been cleaned up.
  const std::stop_callback wake(stop, [&] { curl_multi_wakeup(set.get()); });
  int running = 1;
  while (!stop.stop_requested() && curl_multi_perform(set.get(), &running) == CURLM_OK && running) {
    curl_off_t size = -1;
    curl_easy_getinfo(request.get(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &size);
    // Stays negative while the size is unknown, which also avoids a division by zero. 5 of 20
    // megabytes give 0.25.
    if (size > 0) progress_ = static_cast<float>(bytes.size()) / static_cast<float>(size);
    // Waits for at most a second; arriving data or a stop ends it sooner.
    curl_multi_poll(set.get(), nullptr, 0, 1000, nullptr);
  }
  int others = 0;
  const CURLMsg* end = curl_multi_info_read(set.get(), &others);
  // There is no message when the loop ended before the request did, as after a stop.
  const CURLcode code = end ? end->data.result : CURLE_ABORTED_BY_CALLBACK;
  long status = 0;
  curl_easy_getinfo(request.get(), CURLINFO_RESPONSE_CODE, &status);
  curl_multi_remove_handle(set.get(), request.get());

  if (code == CURLE_HTTP_RETURNED_ERROR) return {Result::HttpError, "HTTP " + std::to_string(status)};
  if (code != CURLE_OK) return {Result::NetworkError, curl_easy_strerror(code)};
  return {};
}

std::shared_ptr<const Archive> Transfer::ReadCache() const {
  std::string bytes;
  if (order_.cacheFolder.empty() || !FileSystem::Read(order_.cacheFolder + order_.version, bytes))
    return nullptr;
  try {
    return std::make_shared<Archive>(std::move(bytes));
  } catch (const std::runtime_error&) {
    return nullptr;  // damaged on the disk: it is fetched anew
  }
}

std::string Transfer::WriteCache(const Archive& archive) const {
  if (order_.cacheFolder.empty()) return {};
  // The new version is written before the others are deleted, so a full disk doesn't cost the one
  // that was there.
  const FileResult written = FileSystem::Replace(order_.cacheFolder + order_.version, archive.Bytes());
  if (!written) return written.Message();
  std::vector<std::string> versions;
  FileSystem::List(order_.cacheFolder, versions);
  // When version 4 has come after version 3, only 4 remains.
  for (const std::string& version : versions) {
    if (version != order_.version) FileSystem::Delete(order_.cacheFolder + version);
  }
  return {};
}

}  // namespace engine
