/*
 * Opens the SQLite database of a store and puts a copy or an empty store in the place of a file
 * that is damaged or gone. Open hands out the connection it has while that still belongs to the
 * file at the path; otherwise it closes it, takes the lock file and checks everything anew. Copy
 * goes the other way, from the open database to the copy, under the same lock. Errors whose cause
 * is Damaged steer the recovery; while opening, other causes go up to the caller, so that a busy
 * file is never taken for a broken one.
 */
#include "engine/outside/backend/store/StoreFile.h"

#include <sys/file.h>

#include <algorithm>
#include <filesystem>
#include <thread>

#include "engine/files/Descriptor.h"
#include "engine/files/FileSystem.h"
#include "engine/outside/backend/store/Accounts.h"

namespace engine::store {

namespace {

// Runs at each opening, on old files as on new ones. IF NOT EXISTS leaves a table with the text it
// was made with, and OpenChecked compares these texts: even another space within a statement makes
// older files count as damaged. New tables and indexes can be added without that.
constexpr Database::Sql storeTables = R"(
  BEGIN IMMEDIATE;
  CREATE TABLE IF NOT EXISTS players (
    id TEXT PRIMARY KEY, title TEXT, name TEXT DEFAULT '', lastLogin REAL);
  CREATE TABLE IF NOT EXISTS logins (
    title TEXT, kind INTEGER, identity TEXT, player TEXT, UNIQUE (title, kind, identity), UNIQUE (player, kind));
  CREATE TABLE IF NOT EXISTS devices (title TEXT, identity TEXT, player TEXT, UNIQUE (title, identity, player));
  CREATE INDEX IF NOT EXISTS devicesByPlayer ON devices (player);
  CREATE TABLE IF NOT EXISTS tickets (hash TEXT PRIMARY KEY, purpose TEXT, holder TEXT);
  CREATE INDEX IF NOT EXISTS ticketsByHolder ON tickets (holder, purpose);
  CREATE INDEX IF NOT EXISTS ticketsByPurpose ON tickets (purpose);
  CREATE TABLE IF NOT EXISTS data (player TEXT, key TEXT, value TEXT, isPublic INTEGER, UNIQUE (player, key));
  CREATE TABLE IF NOT EXISTS notes (player TEXT, key TEXT, value TEXT, UNIQUE (player, key));
  CREATE TABLE IF NOT EXISTS characters (id TEXT PRIMARY KEY, player TEXT, name TEXT, UNIQUE (player, name));
  CREATE TABLE IF NOT EXISTS items (
    instance INTEGER PRIMARY KEY, owner TEXT, item TEXT, uses INTEGER, UNIQUE (owner, item));
  CREATE TABLE IF NOT EXISTS itemData (instance INTEGER, key TEXT, value TEXT, UNIQUE (instance, key));
  CREATE TABLE IF NOT EXISTS balances (player TEXT, code TEXT, amount INTEGER, UNIQUE (player, code));
  CREATE TABLE IF NOT EXISTS scores (
    id INTEGER PRIMARY KEY AUTOINCREMENT, title TEXT, statistic TEXT, version INTEGER, player TEXT,
    value INTEGER, UNIQUE (player, statistic, version));
  CREATE INDEX IF NOT EXISTS scoresByPlace ON scores (title, statistic, version, value DESC, id);
  CREATE TABLE IF NOT EXISTS friends (player TEXT, other TEXT, UNIQUE (player, other));
  CREATE TABLE IF NOT EXISTS members (title TEXT, groupId TEXT, player TEXT, UNIQUE (player, groupId));
  CREATE INDEX IF NOT EXISTS membersByGroup ON members (title, groupId);
  CREATE TABLE IF NOT EXISTS answers (client TEXT PRIMARY KEY, player TEXT, number INTEGER, answer TEXT);
  CREATE INDEX IF NOT EXISTS answersByPlayer ON answers (player);
  CREATE TABLE IF NOT EXISTS keptCalls (
    player TEXT, run TEXT, number INTEGER, time REAL, answer TEXT, UNIQUE (player, run));
  COMMIT;
)";

// Devices once had a single account each, among the logins. The last one that was played comes last.
constexpr Database::Sql takeOverDevices = R"(
  INSERT OR IGNORE INTO devices (title, identity, player)
  SELECT logins.title, identity, player FROM logins JOIN players ON id = player
  WHERE kind IN (0, 1, 2) ORDER BY lastLogin;
)";

double SecondsSince(std::chrono::steady_clock::time_point start) {
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// While it exists, no other program checks, replaces or copies the file.
class MaintenanceLock {
 public:
  // The lock is on a file of its own, since the database itself may be moved away and replaced
  // while the lock is held.
  MaintenanceLock(const std::string& path, const Patience& patience)
      : file_(path + ".lock", O_RDONLY | O_CREAT) {
    const auto start = std::chrono::steady_clock::now();
    // A blocking flock knows no time limit, so it is tried every millisecond until the patience is
    // used up.
    while (flock(file_, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK) {
      if (SecondsSince(start) >= patience) throw DatabaseError(DatabaseError::Locked, path + " is locked");
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
  }

 private:
  const Descriptor file_;
};

// For a missing file file_size returns the largest number, not 0, so the error has to be looked at
// too, and only after the call.
bool HasContent(const std::string& path) {
  std::error_code error;
  return std::filesystem::file_size(path, error) > 0 && !error;
}

// Sorted, because std::ranges::includes needs that of both sides. The indexes that SQLite makes
// for UNIQUE have no text and are left out.
std::vector<std::string> TablesOf(Database& database) {
  return database.Texts("SELECT sql FROM sqlite_master WHERE sql IS NOT NULL ORDER BY sql");
}

}  // namespace

Database& StoreFile::Open() {
  if (database_ && (path_.empty() || !database_->HasMoved())) return *database_;
  Close();
  if (path_.empty()) {
    database_ = std::make_unique<Database>(path_, patience_);
    database_->RunScript(storeTables);
  } else {
    FileSystem::MakeFolder(std::filesystem::path(path_).parent_path());
    // Held over the check and the exchange together: a second program waits here and then finds
    // the finished store.
    const MaintenanceLock lock(path_, patience_);
    OpenOrReplace();
  }
  return *database_;
}

// Throws Damaged for broken pages as well as for wrong tables. The pages are checked before the
// script writes to them.
std::unique_ptr<Database> StoreFile::OpenChecked(const std::string& path) const {
  auto database = std::make_unique<Database>(path, patience_);
  database->Check();
  database->RunScript(storeTables);
  // A garbled name of a column passes the check of the pages.
  Database model("", patience_);
  model.RunScript(storeTables);
  // The file may hold more than the model, such as a table that is no longer in the script, but
  // must have each text of the model exactly.
  if (!std::ranges::includes(TablesOf(*database), TablesOf(model)))
    throw DatabaseError(DatabaseError::Damaged, path + " is damaged: its tables are not those of a store");
  // Only now is it certain that the tables it reads are there. Rows that were taken over at an
  // earlier opening are ignored.
  database->RunScript(takeOverDevices);
  return database;
}

void StoreFile::OpenOrReplace() {
  // A copy proves that there was a store, so that its absence is worth a report. With neither file
  // nor copy this is a first start, and nothing is reported.
  std::string damage = HasContent(CopyPath()) ? path_ + " is missing or empty" : "";
  if (HasContent(path_)) {
    try {
      database_ = OpenChecked(path_);
      return;
    } catch (const DatabaseError& error) {
      if (error.cause != DatabaseError::Damaged) throw;
      damage = error.what();
    }
  }
  SetAside();
  // The path must be free by now, as the copy is written to it.
  const bool isRestored = RestoreCopy();
  if (!damage.empty())
    report_ = damage + (isRestored ? ". Its last good copy is used" : ". It is begun anew");
  // Without a copy this creates the file with empty tables.
  database_ = OpenChecked(path_);
}

// With its side files, which would be taken for those of the next store.
void StoreFile::SetAside() {
  for (const char* ending : {"", "-wal"}) {
    std::string newPath;
    // What has content is kept under a new name; only empty or missing files are deleted.
    const FileResult gone = HasContent(path_ + ending) ? FileSystem::SetAside(path_ + ending, newPath)
                                                       : FileSystem::Delete(path_ + ending);
    if (!gone) throw DatabaseError(DatabaseError::Other, gone.Message());
  }
  // SQLite rebuilds this index from the other files, so there is nothing in it to keep.
  FileSystem::Delete(path_ + "-shm");
}

bool StoreFile::RestoreCopy() {
  if (!HasContent(CopyPath())) return false;
  try {
    const std::unique_ptr<Database> copy = OpenChecked(CopyPath());
    // Done in the copy before it is written to the path, so the store never appears there without
    // these marks.
    Accounts::MarkAllOutdated(*copy);
    copy->CopyTo(path_);
    return true;
  } catch (const DatabaseError& error) {
    // A copy that is only locked must not be passed over, or an empty store would begin although a
    // good copy exists.
    if (error.cause != DatabaseError::Damaged) throw;
    std::string newPath;
    FileSystem::SetAside(CopyPath(), newPath);
    return false;
  }
}

// The wait grows with the time that the last copy took, counted as at least one second. With a
// leastAge of 600, a copy that took 0.2 seconds is renewed after 600 seconds, one that took 3
// seconds after 1800.
void StoreFile::Copy(double leastAge) noexcept {
  if (path_.empty() || !database_ ||
      (copied_ && SecondsSince(*copied_) < leastAge * std::max(copyTime_, 1.0)))
    return;
  // Set before the attempt, so that a failed one also waits its turn and isn't repeated at every
  // call.
  copied_ = std::chrono::steady_clock::now();
  try {
    const MaintenanceLock lock(path_, patience_);
    // This connection still has the old file, and would put outdated contents over the copy.
    if (database_->HasMoved()) return;
    // Must come before CopyTo, or a damaged store would overwrite the last good copy.
    database_->Check();
    database_->CopyTo(CopyPath());
    copyTime_ = SecondsSince(*copied_);
  } catch (const DatabaseError& error) {
    // The next Open then finds the damage itself and recovers from the copy.
    if (error.cause == DatabaseError::Damaged) Close();
  }
}

}  // namespace engine::store
