#pragma once

#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <stdexcept>
#include <string>

#include "engine/outside/hosting/ServerAddress.h"

namespace engine::test {

// The program that serves the hunt, in a folder, on a port of this machine that only its clients know.
class ServerProgram {
 public:
  explicit ServerProgram(std::string folder) : folder_(std::move(folder)) { Start(); }
  ~ServerProgram() { End(SIGKILL); }
  ServerProgram(const ServerProgram&) = delete;

  const ServerAddress& Address() const { return address_; }
  pid_t Process() const { return process_; }
  // Again on the same port. It returns when players can connect.
  void Start() {
    const std::string program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "morvik";
    const std::string place = "127.0.0.1:" + std::to_string(address_.port);
    int output[2];
    if (pipe2(output, O_CLOEXEC) != 0) throw std::runtime_error("There is no pipe");
    process_ = fork();
    if (process_ == 0) {
      prctl(PR_SET_PDEATHSIG, SIGKILL);
      dup2(output[1], STDOUT_FILENO);
      execl(program.c_str(), program.c_str(), "--serve", place.c_str(), "--project", "skelvane", "--data",
            folder_.c_str(), nullptr);
      _exit(1);
    }
    close(output[1]);
    std::string line;
    for (char letter; read(output[0], &letter, 1) == 1 && letter != '\n';) line += letter;
    close(output[0]);
    const auto address = ServerAddress::Read(line);
    if (!address) throw std::runtime_error("The server doesn't start: " + line);
    address_ = *address;
  }
  // Answers with its exit status.
  int End(int signal) {
    int status = 0;
    if (process_ > 0) {
      kill(process_, signal);
      waitpid(process_, &status, 0);
      process_ = 0;
    }
    return status;
  }

 private:
  const std::string folder_;
  ServerAddress address_;
  pid_t process_ = 0;
};

}  // namespace engine::test
