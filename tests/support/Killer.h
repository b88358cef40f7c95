#pragma once

#include <gtest/gtest.h>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdint>
#include <functional>

namespace engine {

// Does the work in a process of its own, which is killed just before its system call of that number, counted
// from 0. So a loop over the numbers cuts the work off between any two file operations. False when the work
// has ended before that.
inline bool KillAtSystemCall(int32_t number, const std::function<void()>& work) {
  const pid_t child = fork();
  if (child == 0) {
    if (ptrace(PTRACE_TRACEME, 0, nullptr, nullptr) != 0) _exit(1);
    raise(SIGSTOP);
    work();
    _exit(0);
  }
  int status = 0;
  waitpid(child, &status, 0);
  // It stops twice for each call: on the way in and on the way out.
  for (int32_t stops = 0; WIFSTOPPED(status) && stops <= 2 * number; stops++) {
    ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
    waitpid(child, &status, 0);
  }
  if (!WIFSTOPPED(status)) {
    EXPECT_EQ(status, 0) << "The work has failed, or can't be traced";
    return false;
  }
  kill(child, SIGKILL);
  waitpid(child, nullptr, 0);
  return true;
}

}  // namespace engine
