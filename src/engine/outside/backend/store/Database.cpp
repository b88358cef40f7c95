#include "engine/outside/backend/store/Database.h"

#include <fcntl.h>
#include <sqlite3.h>
#include <sys/stat.h>

#include <chrono>
#include <filesystem>
#include <memory>
#include <thread>

#include "engine/files/FileSystem.h"

namespace engine::store {

namespace {

// Short naps, some ten seconds in all: with growing ones, a busy program would always be first.
int NapWhileBusy(void*, int naps) {
  std::this_thread::sleep_for(std::chrono::microseconds(500));
  return naps < 20'000;
}

int Bind(sqlite3_stmt* statement, int place, const Database::Argument& argument) {
  if (auto* whole = std::get_if<int64_t>(&argument)) return sqlite3_bind_int64(statement, place, *whole);
  if (auto* real = std::get_if<double>(&argument)) return sqlite3_bind_double(statement, place, *real);
  const auto text = std::get<std::string_view>(argument);
  return sqlite3_bind_text64(statement, place, text.empty() ? "" : text.data(), text.size(), SQLITE_STATIC,
                             SQLITE_UTF8);
}

}  // namespace

Database::Database(const std::string& path) {
  try {
    Open(path);
  } catch (...) {
    sqlite3_close(connection_);
    throw;
  }
}

Database::~Database() {
  for (const auto& [sql, statement] : statements_) sqlite3_finalize(statement);
  sqlite3_close(connection_);
}

void Database::Open(const std::string& path) {
  if (!path.empty()) {
    FileSystem::MakeFolder(std::filesystem::path(path).parent_path());
    // Not with open and close, which would drop the locks that this program holds on the file.
    mknod(path.c_str(), S_IFREG | S_IRUSR | S_IWUSR, 0);
  }
  if (sqlite3_open(path.empty() ? ":memory:" : path.c_str(), &connection_) != SQLITE_OK) Raise();
  sqlite3_busy_handler(connection_, NapWhileBusy, nullptr);
  // The change of the journal doesn't always wait by itself.
  for (int naps = 0;; naps++) {
    const int result = sqlite3_exec(connection_, "PRAGMA journal_mode = WAL", nullptr, nullptr, nullptr);
    if (result == SQLITE_OK) break;
    if (result != SQLITE_BUSY || naps > 2'000 || !NapWhileBusy(nullptr, naps)) Raise();
  }
  RunScript("PRAGMA synchronous = NORMAL");
}

std::vector<Database::Row> Database::Query(Sql sql, std::initializer_list<Argument> arguments) {
  sqlite3_stmt* statement = Prepare(sql);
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
  return sqlite3_changes(connection_);
}

void Database::RunScript(Sql sql) {
  if (sqlite3_exec(connection_, sql.text, nullptr, nullptr, nullptr) != SQLITE_OK) Raise();
}

void Database::RollBack() noexcept {
  if (!sqlite3_get_autocommit(connection_)) sqlite3_exec(connection_, "ROLLBACK", nullptr, nullptr, nullptr);
}

sqlite3_stmt* Database::Prepare(Sql sql) {
  sqlite3_stmt*& statement = statements_[sql.text];
  if (!statement && sqlite3_prepare_v2(connection_, sql.text, -1, &statement, nullptr) != SQLITE_OK) Raise();
  return statement;
}

void Database::Raise() const {
  throw DatabaseError(std::string("The store has failed: ") + sqlite3_errmsg(connection_));
}

}  // namespace engine::store
