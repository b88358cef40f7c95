#include "engine/outside/backend/BackendStore.h"

#include "engine/files/DataFolder.h"
#include "engine/outside/backend/store/Tickets.h"

namespace engine {

namespace {

constexpr store::Database::Sql storeTables = R"(
  BEGIN IMMEDIATE;
  CREATE TABLE IF NOT EXISTS players (
    id TEXT PRIMARY KEY, title TEXT, name TEXT DEFAULT '', lastLogin REAL);
  CREATE TABLE IF NOT EXISTS logins (
    title TEXT, kind INTEGER, identity TEXT, player TEXT, UNIQUE (title, kind, identity), UNIQUE (player, kind));
  CREATE TABLE IF NOT EXISTS tickets (hash TEXT PRIMARY KEY, purpose TEXT, holder TEXT);
  CREATE INDEX IF NOT EXISTS ticketsByHolder ON tickets (holder, purpose);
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
  COMMIT;
)";

}  // namespace

BackendStore::BackendStore(std::string path) : path_(std::move(path)) {}

BackendStore::~BackendStore() = default;

std::string BackendStore::HomeFile() { return DataFolder::Home() + "/backend.db"; }

void BackendStore::SetTime(std::optional<double> utc) {
  const std::lock_guard lock(mutex_);
  time_ = utc;
}

void BackendStore::Transact(const TitleSettings& title, double utc,
                            const std::function<void(store::Transaction&)>& work) {
  const std::lock_guard lock(mutex_);
  store::Transaction call{Open(), title, time_.value_or(utc)};
  // Every call writes, and a reader that turns writer later couldn't wait for another program.
  call.db.Run("BEGIN IMMEDIATE");
  try {
    work(call);
    call.db.Run("COMMIT");
  } catch (...) {
    call.db.RollBack();
    throw;
  }
}

bool BackendStore::CheckToken(const std::string& applicationId, const std::string& username,
                              const std::string& token) {
  const std::lock_guard lock(mutex_);
  try {
    return store::Tickets::Holder(Open(), store::Tickets::ForRooms(applicationId), token) == username;
  } catch (const store::DatabaseError&) {
    return false;
  }
}

store::Database& BackendStore::Open() {
  if (!database_) {
    auto opened = std::make_unique<store::Database>(path_);
    opened->RunScript(storeTables);
    database_ = std::move(opened);
  }
  return *database_;
}

}  // namespace engine
