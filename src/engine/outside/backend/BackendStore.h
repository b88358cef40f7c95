#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>

namespace engine {

struct TitleSettings;
namespace store {
class Database;
struct Transaction;
}  // namespace store

// All that the backend keeps, for all titles. Any number of clients and threads may share one, and any number
// of programs its file: whenever one is killed, each call is there whole or not at all.
class BackendStore {
 public:
  // With an empty path it lives in memory. The first call opens it.
  explicit BackendStore(std::string path = {});
  ~BackendStore();

  // The file that all programs of the machine's user share.
  static std::string HomeFile();
  bool IsInMemory() const { return path_.empty(); }

  // Stops its clock at these seconds since 1970; none: each call brings the time of its client.
  void SetTime(std::optional<double> utc);

  // Does the work as one transaction. An error that escapes it takes all back, and is raised again.
  void Transact(const TitleSettings& title, double utc, const std::function<void(store::Transaction&)>& work);
  // For the room service: whether this token was issued to this player for this application.
  bool CheckToken(const std::string& applicationId, const std::string& username, const std::string& token);

 private:
  store::Database& Open();

  const std::string path_;
  std::mutex mutex_;
  std::unique_ptr<store::Database> database_;
  std::optional<double> time_;
};

}  // namespace engine
