/*
 * Wraps one SQLite connection and turns its failures into DatabaseError. Statements with arguments
 * go through Query, which prepares each once, binds, steps, copies the rows out and resets it;
 * Texts, Run and Check build on that. Waiting for other programs is left to NapWhileBusy, which
 * SQLite calls once Open has installed it.
 */
#include "engine/outside/backend/store/Database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>

#include <chrono>
#include <cstdio>
#include <memory>
#include <thread>

#include "engine/files/Descriptor.h"
#include "engine/files/FileSystem.h"

namespace engine::store {

namespace {

// Not with open and close, which would drop the locks that this program holds on the file.
void MakePrivateFile(const std::string& path) { mknod(path.c_str(), S_IFREG | S_IRUSR | S_IWUSR, 0); }

// SQLITE_STATIC makes SQLite keep the pointer without copying, so the text must live until the
// statement has been stepped. A view without data would be bound as NULL, hence the "".
int Bind(sqlite3_stmt* statement, int place, const Database::Argument& argument) {
  if (auto* whole = std::get_if<int64_t>(&argument)) return sqlite3_bind_int64(statement, place, *whole);
  if (auto* real = std::get_if<double>(&argument)) return sqlite3_bind_double(statement, place, *real);
  const auto text = std::get<std::string_view>(argument);
  return sqlite3_bind_text64(statement, place, text.empty() ? "" : text.data(), text.size(), SQLITE_STATIC,
                             SQLITE_UTF8);
}

}  // namespace

Database::Database(const std::string& path, const Patience& patience) : path_(path), patience_(patience) {
  try {
    Open();
  } catch (...) {
    // The destructor doesn't run when a constructor throws.
    sqlite3_close(connection_);
    throw;
  }
}

Database::~Database() {
  // Statements go first, as sqlite3_close refuses while any of them is left.
  for (const auto& [sql, statement] : statements_) sqlite3_finalize(statement);
  sqlite3_close(connection_);
}

// Short naps: with growing ones, a busy program would always be first.
int Database::NapWhileBusy(void* database, int naps) {
  auto& self = *static_cast<Database*>(database);
  const auto now = std::chrono::steady_clock::now();
  // SQLite counts the naps from 0 for each new wait, which starts the clock. The patience is read
  // again after each nap, so shortening it also ends a wait under way; with 0 the first nap is the
  // last.
  if (naps == 0) self.busySince_ = now;
  std::this_thread::sleep_for(std::chrono::microseconds(500));
  return std::chrono::duration<double>(now - self.busySince_).count() < self.patience_;
}

void Database::Open() {
  if (!path_.empty()) MakePrivateFile(path_);
  if (sqlite3_open(path_.empty() ? ":memory:" : path_.c_str(), &connection_) != SQLITE_OK) Raise();
  // The change of the journal doesn't always wait by itself.
  for (int naps = 0;; naps++) {
    const int result = sqlite3_exec(connection_, "PRAGMA journal_mode = WAL", nullptr, nullptr, nullptr);
    if (result == SQLITE_OK) break;
    // The busy handler isn't installed yet, so the loop calls it by hand with its own count, and
    // the same patience holds.
    if (result != SQLITE_BUSY || !NapWhileBusy(this, naps)) Raise();
  }
  sqlite3_busy_handler(connection_, NapWhileBusy, this);
  // Players are told of what is committed, so it must outlast a power failure.
  RunScript("PRAGMA synchronous = FULL");
}

std::vector<Database::Row> Database::Query(Sql sql, std::initializer_list<Argument> arguments) {
  sqlite3_stmt* statement = Prepare(sql);
  // Resets on errors as well: a statement left halfway would keep its lock on the file and
  // couldn't be bound again.
  const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> reset(statement, sqlite3_reset);
  int place = 0;
  for (const Argument& argument : arguments) {
    if (Bind(statement, ++place, argument) != SQLITE_OK) Raise();
  }

  std::vector<Row> rows;
  int result;
  while ((result = sqlite3_step(statement)) == SQLITE_ROW) {
    Row& row = rows.emplace_back();
    for (int column = 0; column < sqlite3_column_count(statement); column++) {
      Row::Cell& cell = row.cells_.emplace_back();
      // Only text fills the text of a cell. NULL reads as 0, and Whole of a text column gives 0
      // too, even for "12".
      if (sqlite3_column_type(statement, column) == SQLITE_TEXT) {
        const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
        cell.text.assign(text, sqlite3_column_bytes(statement, column));
      } else {
        cell.whole = sqlite3_column_int64(statement, column);
        cell.real = sqlite3_column_double(statement, column);
      }
    }
  }
  if (result != SQLITE_DONE) Raise();
  return rows;
}

std::vector<std::string> Database::Texts(Sql sql, std::initializer_list<Argument> arguments) {
  std::vector<std::string> texts;
  for (const Row& row : Query(sql, arguments)) texts.push_back(row.Text(0));
  return texts;
}

int32_t Database::Run(Sql sql, std::initializer_list<Argument> arguments) {
  Query(sql, arguments);
  // Counts for INSERT, UPDATE and DELETE only; after other statements SQLite still gives the
  // number of the last such change.
  return sqlite3_changes(connection_);
}

void Database::RunScript(Sql sql) {
  if (sqlite3_exec(connection_, sql.text, nullptr, nullptr, nullptr) != SQLITE_OK) Raise();
}

void Database::RollBack() noexcept {
  // Some errors make SQLite roll back by itself, and then there is nothing left to take back.
  if (!sqlite3_get_autocommit(connection_)) sqlite3_exec(connection_, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Database::Check() {
  const std::vector<std::string> faults = Texts("PRAGMA integrity_check(1)");
  if (faults != std::vector<std::string>{"ok"})
    throw DatabaseError(DatabaseError::Damaged, path_ + " is damaged: " + (faults.empty() ? "" : faults[0]));
}

void Database::CopyTo(const std::string& path) {
  const std::string beside = path + ".new";
  // Remains of a copy that was broken off would make VACUUM INTO fail, as it wants a file that is
  // new or empty.
  for (const char* ending : {"", "-journal"}) FileSystem::Delete(beside + ending);
  MakePrivateFile(beside);
  Run("VACUUM INTO ?", {beside});
  // SQLite leaves that to the system, and after a power failure neither the old file nor the new one is
  // whole.
  if (fsync(Descriptor(beside, O_RDONLY)) != 0 || rename(beside.c_str(), path.c_str()) != 0)
    throw DatabaseError(DatabaseError::Other, FileResult(path, errno).Message());
}

bool Database::HasMoved() const {
  int hasMoved = 0;
  sqlite3_file_control(connection_, "main", SQLITE_FCNTL_HAS_MOVED, &hasMoved);
  return hasMoved != 0;
}

sqlite3_stmt* Database::Prepare(Sql sql) {
  // The key is the address of the literal, not its text; equal statements at two addresses are
  // merely prepared twice. The reference fills the slot in the map, which stays null after a
  // failure, so the next call tries again.
  sqlite3_stmt*& statement = statements_[sql.text];
  if (!statement && sqlite3_prepare_v2(connection_, sql.text, -1, &statement, nullptr) != SQLITE_OK) Raise();
  return statement;
}

void Database::Raise() const {
  // Code and message belong to the latest call on the connection, so they are read before anything
  // else uses it.
  const int code = sqlite3_errcode(connection_);
  const std::string why = sqlite3_errmsg(connection_);
  // SQLite reports an unsupported format with a general error code, so only the message tells it
  // apart.
  const bool isDamaged = code == SQLITE_CORRUPT || code == SQLITE_NOTADB || why == "unsupported file format";
  const DatabaseError::Cause cause = code == SQLITE_BUSY ? DatabaseError::Locked
                                     : isDamaged         ? DatabaseError::Damaged
                                                         : DatabaseError::Other;
  throw DatabaseError(cause, "The store has failed: " + path_ + ": " + why);
}

}  // namespace engine::store
