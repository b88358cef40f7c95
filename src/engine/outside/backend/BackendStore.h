#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

#include "engine/outside/backend/store/RoomTickets.h"

namespace engine {

struct TitleSettings;
namespace store {
class StoreFile;
struct Transaction;
}  // namespace store

// All that the backend keeps, for all titles. Any number of clients and threads may share one, and any number
// of programs its file: whenever one is killed, each call is there whole or not at all.
class BackendStore {
 public:
  // Seconds for which a call waits while another program has locked the file; and when this one is ending.
  std::atomic<double> patience = 10;
  static constexpr double patienceAtTheEnd = 0.5;

  // With an empty path it lives in memory. The first call opens it, and replaces a damaged file.
  explicit BackendStore(const std::string& path = {});
  ~BackendStore();

  // The file that all programs of the machine's user share.
  static std::string HomeFile();
  bool IsInMemory() const { return isInMemory_; }

  // Stops its clock at these seconds since 1970; none: each call brings the time of its client.
  void SetTime(std::optional<double> utc);

  // Does the work as one transaction. An error that escapes it takes all back, and is raised again.
  void Transact(const TitleSettings& title, double utc, const std::function<void(store::Transaction&)>& work);
  // For the room service: whether this token was issued to this player for this application. Raises an error
  // when the store can't tell.
  bool CheckToken(const std::string& applicationId, const std::string& username, const std::string& token);
  // What lets players into the rooms of a server.
  store::RoomTickets roomTickets;
  // For the log, once: that the file had to be replaced, and why. Empty when it hadn't.
  std::string TakeReport();

 private:
  const bool isInMemory_;
  std::mutex mutex_;
  const std::unique_ptr<store::StoreFile> file_;
  bool hasWritten_ = false;
  std::optional<double> time_;
};

}  // namespace engine
