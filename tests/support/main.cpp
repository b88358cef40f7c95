#include <gmock/gmock.h>

#include <cstdio>
#include <cstdlib>
#include <deque>
#include <filesystem>

#include "engine/objects/Log.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TemporaryFolder.h"

namespace {

// The last lines of the log, which are shown when their test fails.
class LastLines : public testing::EmptyTestEventListener {
 public:
  static void Add(std::string line) {
    if (lines_.size() == 30) lines_.pop_front();
    lines_.push_back(std::move(line));
  }

 private:
  void OnTestEnd(const testing::TestInfo& test) override {
    for (const std::string& line : std::exchange(lines_, {})) {
      if (test.result()->Failed()) std::puts(line.c_str());
    }
  }

  inline static std::deque<std::string> lines_;
};

}  // namespace

namespace engine {

// In place of the one in Log.cpp: what a game logs as an error is a fault, unless its test expects it.
void PrintLogLine(const LogLine& line) {
  const std::string text = ToText(line.level) + ": " + line.text;
  if (line.level >= LogLevel::Error && !ExpectedError::Take(line.text)) {
    ADD_FAILURE() << text << "\nA test that expects this has an ExpectedError.";
  } else {
    LastLines::Add(text);
  }
}

}  // namespace engine

// Finds references to locals of functions that have returned, which a routine easily keeps. Left to
// follow the thread-local memory of libraries that are loaded late, such as the graphics driver, the leak
// check now and then takes a wrong address and crashes. Memory is kept, and its request traced for 12 calls
// instead of 30, because both save time in every test. What is freed stays out of use until another 64 MB
// are, not 256: taking warm memory instead of new pages saves a fifth of all time.
extern "C" const char* __asan_default_options() {
  return "detect_stack_use_after_return=1:intercept_tls_get_addr=0:allocator_release_to_os_interval_ms=-1:"
         "malloc_context_size=12:quarantine_size_mb=64";
}

int main(int argc, char** argv) {
  testing::InitGoogleMock(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new LastLines);
  // In memory, where there is room for them, files make nobody wait for a disk.
  std::error_code problem;
  const std::filesystem::space_info memory = std::filesystem::space("/dev/shm", problem);
  if (!problem && memory.available > 1u << 30) setenv("TEST_TMPDIR", "/dev/shm", false);
  // Nothing of the user's is read or written, also by programs that tests start. The folders of all tests are
  // in here too, so that those of killed processes go with it.
  const engine::TemporaryFolder home;
  setenv("XDG_DATA_HOME", home.Path().c_str(), true);
  setenv("TEST_TMPDIR", home.Path().c_str(), true);
  const int result = RUN_ALL_TESTS();
  // One of many shards may be empty; a filter that matches nothing is a typing error.
  if (std::getenv("GTEST_TOTAL_SHARDS") || testing::UnitTest::GetInstance()->test_to_run_count())
    return result;
  std::fputs("No test matches.\n", stderr);
  return 1;
}
