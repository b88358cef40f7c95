#pragma once

#include <atomic>
#include <chrono>
#include <cstdint>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <unordered_map>
#include <variant>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace engine::store {

// The store itself has failed, whatever was asked of it.
class DatabaseError : public std::runtime_error {
 public:
  enum Cause { Locked, Damaged, Other };

  DatabaseError(Cause cause, const std::string& text) : std::runtime_error(text), cause(cause) {}

  const Cause cause;
};

// For how many seconds a call waits while another program holds the file. Any thread may shorten it.
using Patience = std::atomic<double>;

// One connection to an SQL database, for one thread at a time. Where another program holds the file, it
// waits.
class Database {
 public:
  // A statement is a literal, so that nothing can be pasted into it.
  struct Sql {
    consteval Sql(const char* text) : text(text) {}
    const char* text;
  };
  // For a "?" of a statement.
  using Argument = std::variant<int64_t, double, std::string_view>;

  class Row {
   public:
    const std::string& Text(size_t column) const { return cells_[column].text; }
    int64_t Whole(size_t column) const { return cells_[column].whole; }
    double Real(size_t column) const { return cells_[column].real; }

   private:
    friend class Database;
    struct Cell {
      std::string text;
      int64_t whole = 0;
      double real = 0;
    };
    std::vector<Cell> cells_;
  };

  // With an empty path it lives in memory. A new file is for its owner's eyes only.
  Database(const std::string& path, const Patience& patience);
  ~Database();
  Database(const Database&) = delete;
  Database& operator=(const Database&) = delete;

  std::vector<Row> Query(Sql sql, std::initializer_list<Argument> arguments = {});
  // The first column of each row.
  std::vector<std::string> Texts(Sql sql, std::initializer_list<Argument> arguments = {});
  bool Any(Sql sql, std::initializer_list<Argument> arguments) { return !Query(sql, arguments).empty(); }
  // How many rows it has changed.
  int32_t Run(Sql sql, std::initializer_list<Argument> arguments = {});
  // Several statements.
  void RunScript(Sql sql);
  // Takes back the open transaction, if there is one.
  void RollBack() noexcept;
  // Raises an error unless its pages and indexes are sound.
  void Check();
  // Writes all of it into a file, in the place of the one that is there.
  void CopyTo(const std::string& path);
  // Its file has been deleted or replaced since it was opened.
  bool HasMoved() const;

 private:
  void Open();
  static int NapWhileBusy(void* database, int naps);
  sqlite3_stmt* Prepare(Sql sql);
  [[noreturn]] void Raise() const;

  const std::string path_;
  const Patience& patience_;
  std::chrono::steady_clock::time_point busySince_;
  sqlite3* connection_ = nullptr;
  std::unordered_map<const char*, sqlite3_stmt*> statements_;
};

}  // namespace engine::store
