/*
 * Starts the real program as a child process and judges it by its exit code alone, since nothing
 * can read its output. The constructor forks and executes it, Send passes it a signal, and End
 * waits for it and must be called once.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <thread>

#include "tests/support/TemporaryFolder.h"

namespace Morvik {
namespace {

// The client where there is no display, in a terminal whose other end is closed.
class Program {
 public:
  explicit Program(std::initializer_list<const char*> options) {
    // The program is looked for beside the running test's own binary, whatever the working
    // directory is.
    const std::string path = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "morvik";
    std::vector<const char*> arguments = {path.c_str()};
    arguments.insert(arguments.end(), options);
    arguments.push_back(nullptr);
    int output[2];
    if (pipe2(output, O_CLOEXEC) != 0) throw std::runtime_error("There is no pipe");
    // With the reading end closed before the fork, no process can read, so a write to the pipe
    // raises SIGPIPE or fails.
    close(output[0]);
    process_ = fork();
    if (process_ == 0) {
      dup2(output[1], STDOUT_FILENO);
      dup2(output[1], STDERR_FILENO);
      unsetenv("DISPLAY");
      unsetenv("WAYLAND_DISPLAY");
      execv(path.c_str(), const_cast<char**>(arguments.data()));
      // Reached only if execv fails. It skips the exit handlers copied from the test, and 99
      // differs from the codes the tests expect.
      _exit(99);
    }
    close(output[1]);
  }

  void Send(int signal) const { kill(process_, signal); }
  // Its exit code; negative for a signal that has killed it.
  int End() const {
    int status = 0;
    waitpid(process_, &status, 0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : -WTERMSIG(status);
  }

 private:
  pid_t process_;
};

TEST(Program, EndsProperlyWhenItsTerminalIsClosed) {
  const engine::TemporaryFolder folder;
  const Program program({"--headless", "--project", "plimsk", "--data", folder.Path().c_str()});
  const std::string log = folder.Path() + "/Morvik.log";
  // The log's appearance shows that the program is up before the signal is sent. A SIGHUP that
  // killed it would give -1 instead of 0.
  for (std::error_code missing; !std::filesystem::exists(log, missing);)
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  program.Send(SIGHUP);
  EXPECT_EQ(program.End(), 0);
}

TEST(Program, DoesntPlayWhereNobodySeesIt) {
  const engine::TemporaryFolder folder;
  const Program program({"--project", "plimsk", "--data", folder.Path().c_str()});
  EXPECT_EQ(program.End(), 1);
}

TEST(Program, OutlivesWhoeverReadsItsOutput) {
  const engine::TemporaryFolder folder;
  const Program program({"--headless", "--scene", "nowhere", "--data", folder.Path().c_str()});
  // Death by SIGPIPE would give -13 here.
  EXPECT_EQ(program.End(), 1) << "it has said that there is no such scene";
}

}  // namespace
}  // namespace Morvik
