#include "engine/files/DataFolder.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <chrono>
#include <cstdlib>
#include <stdexcept>
#include <thread>

#include "engine/files/FileSystem.h"

namespace engine {

namespace {

// Stands in the folder of a client that is ending.
std::string EndMark(const std::string& folder) { return folder + "/ending"; }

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
  for (;;) {
    // A file system without locks can't tell: there the folder counts as free.
    if (flock(lock_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    if (!FileSystem::Exists(EndMark(path_)) || Clock::now() > giveUp) return false;
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
  }
}

void DataFolder::AnnounceEnd() const { FileSystem::Replace(EndMark(path_), "", Flush::Later); }

std::string DataFolder::Home() {
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && *data == '/') return std::string(data) + "/morvik";
  const char* home = std::getenv("HOME");
  return std::string(home ? home : ".") + "/.local/share/morvik";
}

}  // namespace engine
