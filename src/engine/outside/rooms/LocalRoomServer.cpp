#include "engine/outside/rooms/LocalRoomServer.h"

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <fstream>

#include "engine/files/FileSystem.h"
#include "engine/files/LogFile.h"
#include "engine/outside/rooms/EnetCarrier.h"
#include "engine/outside/rooms/EnetLine.h"

namespace engine {

namespace {

using Stopwatch = std::chrono::steady_clock;

// In bytes. A client that reconnects without end must not fill the disk.
constexpr size_t longestLog = 1024 * 1024;

// Two locks on the file of the address, which the system lifts however the server ends. So what a killed one
// has left in the file misleads nobody.
class AddressLocks {
 public:
  enum Lock { IsServer, IsWritten };

  AddressLocks(const std::string& path, int flags) : file(open(path.c_str(), flags | O_CLOEXEC, 0600)) {}
  ~AddressLocks() {
    if (file >= 0) close(file);
  }
  AddressLocks(const AddressLocks&) = delete;

  bool Take(Lock lock) {
    struct flock range = RangeOf(lock);
    return fcntl(file, F_OFD_SETLK, &range) == 0;
  }
  bool IsTaken(Lock lock) {
    struct flock range = RangeOf(lock);
    return fcntl(file, F_OFD_GETLK, &range) == 0 && range.l_type != F_UNLCK;
  }

  const int file;

 private:
  static struct flock RangeOf(Lock lock) {
    return {.l_type = F_WRLCK, .l_whence = SEEK_SET, .l_start = lock, .l_len = 1, .l_pid = 0};
  }
};

// As a grandchild in a session of its own, with none of our files: neither our end, nor a Ctrl-C, nor a pipe
// that waits for our output concerns it.
void StartDetached(const std::vector<std::string>& command) {
  std::vector<char*> arguments;
  for (const std::string& argument : command) arguments.push_back(const_cast<char*>(argument.c_str()));
  arguments.push_back(nullptr);

  const pid_t child = fork();
  if (child == 0) {
    setsid();
    if (fork() != 0) _exit(0);
    const int nowhere = open("/dev/null", O_RDWR);
    for (int standard : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) dup2(nowhere, standard);
    closefrom(STDERR_FILENO + 1);
    execv(arguments[0], arguments.data());
    _exit(1);
  }
  while (child > 0 && waitpid(child, nullptr, 0) < 0 && errno == EINTR) {
  }
}

}  // namespace

RoomDialer LocalRoomServer::Dialer(std::vector<std::string> command) const {
  return [server = *this, command = std::move(command)] {
    return EnetLine::Open([server, command, nextStart = Stopwatch::time_point()]() mutable {
      const std::optional<Address> address = server.Find();
      if (!address && Stopwatch::now() >= nextStart) {
        // Of several that start at once, one stays.
        StartDetached(command);
        nextStart = Stopwatch::now() + std::chrono::seconds(3);
      }
      return address ? std::optional(enet::OnThisMachine(address->port)) : std::nullopt;
    });
  };
}

std::optional<LocalRoomServer::Address> LocalRoomServer::Find() const {
  Address address;
  const bool runs = AddressLocks(AddressFile(), O_RDONLY).IsTaken(AddressLocks::IsWritten);
  if (runs && std::ifstream(AddressFile()) >> address.port >> address.process) return address;
  return std::nullopt;
}

void LocalRoomServer::Run(RoomServer::Check check, const std::function<bool()>& stop,
                          std::chrono::milliseconds longestIdle) const {
  const auto fail = [&] { throw std::runtime_error(FileResult(AddressFile(), errno).Message()); };
  if (const FileResult made = FileSystem::MakeFolder(folder_); !made)
    throw std::runtime_error(made.Message());
  AddressLocks locks(AddressFile(), O_RDWR | O_CREAT);
  if (locks.file < 0) fail();
  if (!locks.Take(AddressLocks::IsServer)) return;

  EnetCarrier carrier;
  LogFile log(folder_ + "/rooms.log", longestLog);
  carrier.server.check = std::move(check);
  carrier.server.log = [&](const std::string& line) { log.Write(line); };
  if (ftruncate(locks.file, 0) != 0 || dprintf(locks.file, "%d %d\n", carrier.Port(), getpid()) < 0 ||
      !locks.Take(AddressLocks::IsWritten))
    fail();

  for (auto needed = Stopwatch::now(); !stop() && Stopwatch::now() - needed < longestIdle;) {
    carrier.Serve(std::chrono::milliseconds(100));
    if (carrier.server.PeerCount() > 0) needed = Stopwatch::now();
  }
}

std::string LocalRoomServer::AddressFile() const {
  return folder_ + "/rooms-" + std::to_string(protocol::version) + ".port";
}

}  // namespace engine
