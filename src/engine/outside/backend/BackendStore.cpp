/*
 * Runs callers' work on one database file, each piece as a transaction under one mutex, so that
 * the threads of this program take turns. Transact gives the work the open database, the title and
 * the time, commits, and then asks the file for a copy. CheckToken only reads, outside a
 * transaction. The destructor asks for a last copy if anything was committed.
 */
#include "engine/outside/backend/BackendStore.h"

#include "engine/files/DataFolder.h"
#include "engine/outside/backend/store/StoreFile.h"
#include "engine/outside/backend/store/Tickets.h"

namespace engine {

namespace {

constexpr double secondsBetweenCopies = 60;

}  // namespace

BackendStore::BackendStore(const std::string& path)
    : isInMemory_(path.empty()), file_(std::make_unique<store::StoreFile>(path, patience)) {}

BackendStore::~BackendStore() {
  patience = patienceAtTheEnd;
  if (hasWritten_) file_->Copy(0);
}

std::string BackendStore::HomeFile() { return DataFolder::Home() + "/backend.db"; }

void BackendStore::SetTime(std::optional<double> utc) {
  const std::lock_guard lock(mutex_);
  time_ = utc;
}

void BackendStore::Transact(const TitleSettings& title, double utc,
                            const std::function<void(store::Transaction&)>& work) {
  const std::lock_guard lock(mutex_);
  // Opened anew for each call, since a call that meets damage closes the file below.
  store::Transaction call{
      .db = file_->Open(), .title = title, .now = time_.value_or(utc), .roomTickets = &roomTickets};
  try {
    // Every call writes, and a reader that turns writer later couldn't wait for another program.
    call.db.Run("BEGIN IMMEDIATE");
    work(call);
    call.db.Run("COMMIT");
  } catch (const store::DatabaseError& error) {
    // Rolled back while the database is still open, so before Close.
    call.db.RollBack();
    if (error.cause == store::DatabaseError::Damaged) file_->Close();
    throw;
  } catch (...) {
    call.db.RollBack();
    throw;
  }
  // Only a commit gets here; a failed call causes no copy.
  hasWritten_ = true;
  file_->Copy(secondsBetweenCopies);
}

bool BackendStore::CheckToken(const std::string& applicationId, const std::string& username,
                              const std::string& token) {
  const std::lock_guard lock(mutex_);
  return store::Tickets::Holder(file_->Open(), store::Tickets::ForRooms(applicationId), token) == username;
}

std::string BackendStore::TakeReport() {
  const std::lock_guard lock(mutex_);
  return file_->TakeReport();
}

}  // namespace engine
