#include "engine/files/DataFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <thread>
#include <vector>

#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"

namespace engine {

namespace {

// Stands in the folder of a client that is ending.
std::string EndMark(const std::string& folder) { return folder + "/ending"; }

// Whether it has been killed or has crashed. Its memory may still be in use for seconds.
bool IsDying(int process) {
  constexpr int64_t isExiting = 0x4, hasBeenKilled = 0x400;  // as the system's own flags
  constexpr size_t flags = 6, waitingSignals = 28;           // counted behind the program's name
  std::string status;
  if (!FileSystem::Read("/proc/" + std::to_string(process) + "/stat", status)) return true;
  const std::vector<std::string> fields = Text::Split(status.substr(status.rfind(')') + 2), ' ');
  const auto has = [&](size_t field, int64_t bits) {
    return field < fields.size() && (Text::ParseInt64(fields[field]).value_or(0) & bits) != 0;
  };
  return has(flags, isExiting | hasBeenKilled) || has(waitingSignals, 1 << (SIGKILL - 1));
}

// The program that holds the lock of an open file is dying.
bool IsHolderDying(int file) {
  struct stat info {};
  std::string locks;
  if (fstat(file, &info) != 0 || !FileSystem::Read("/proc/locks", locks)) return false;
  for (const std::string& line : Text::Split(locks, '\n')) {
    int process = 0;
    unsigned long number = 0;
    if (std::sscanf(line.c_str(), "%*d: FLOCK %*s %*s %d %*x:%*x:%lu", &process, &number) == 2 &&
        number == info.st_ino)
      return process > 0 && IsDying(process);
  }
  return false;
}

}  // namespace

DataFolder::DataFolder(std::string wanted, bool mustBeThis) {
  while (wanted.size() > 1 && wanted.ends_with('/')) wanted.pop_back();
  for (int number = 1;; number++) {
    path_ = number == 1 ? wanted : wanted + "-" + std::to_string(number);
    if (FileResult made = FileSystem::MakeFolder(path_); !made) throw std::runtime_error(made.Message());
    lock_ = open(path_.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (lock_ < 0) throw std::runtime_error(FileResult(path_, errno).Message());
    if (Lock()) {
      FileSystem::Delete(EndMark(path_));  // of a client that was killed while it ended
      return;
    }
    close(lock_);
    if (mustBeThis) throw std::runtime_error("Another program uses " + path_);
  }
}

DataFolder::~DataFolder() {
  close(lock_);
  FileSystem::Delete(EndMark(path_));
}

bool DataFolder::Lock() {
  using Clock = std::chrono::steady_clock;
  const Clock::time_point giveUp = Clock::now() + std::chrono::seconds(20);
  // A client that has just been killed shows no sign of it for a moment, so one look doesn't tell that it
  // plays.
  constexpr int enoughLooks = 5;
  for (int looks = 0; looks < enoughLooks && Clock::now() < giveUp;) {
    // A file system without locks can't tell: there the folder counts as free.
    if (flock(lock_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    const bool isEnding = FileSystem::Exists(EndMark(path_)) || IsHolderDying(lock_);
    looks = isEnding ? 0 : looks + 1;
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  }
  return false;
}

void DataFolder::AnnounceEnd() const { FileSystem::Replace(EndMark(path_), "", Flush::Later); }

std::string DataFolder::Home() {
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && *data == '/') return std::string(data) + "/morvik";
  const char* home = std::getenv("HOME");
  return std::string(home ? home : ".") + "/.local/share/morvik";
}

}  // namespace engine
