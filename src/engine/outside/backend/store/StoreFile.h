#pragma once

#include <chrono>
#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "engine/outside/backend/store/Database.h"

namespace engine::store {

// The file of the store, and beside it its last good copy, "NAME.copy". A file that is damaged is set aside;
// then, as for one that is gone, the copy takes its place, or else an empty store. A file that is only locked
// is left alone.
class StoreFile {
 public:
  // With an empty path the store lives in memory.
  StoreFile(std::string path, const Patience& patience) : path_(std::move(path)), patience_(patience) {}

  // The connection, with all tables. It is opened anew when another program has replaced the file.
  Database& Open();
  // The next Open checks the file again.
  void Close() { database_.reset(); }
  // Renews the copy, unless that was done within so many seconds; a large one, which holds up all calls, more
  // rarely. It stays as it is after any failure.
  void Copy(double leastAge) noexcept;
  // For the log, once: what was wrong with the file and what has been done about it.
  std::string TakeReport() { return std::exchange(report_, {}); }

 private:
  std::string CopyPath() const { return path_ + ".copy"; }
  std::unique_ptr<Database> OpenChecked(const std::string& path) const;
  void OpenOrReplace();
  void SetAside();
  bool RestoreCopy();

  const std::string path_;
  const Patience& patience_;
  std::unique_ptr<Database> database_;
  std::optional<std::chrono::steady_clock::time_point> copied_;
  double copyTime_ = 0;  // seconds that the last one took
  std::string report_;
};

}  // namespace engine::store
