/*
 * Checks who gets which folder when several clients want the same one. A DataFolder holds its
 * folder for as long as it lives; the next one gets a name ending in "-2", or waits if the holder
 * is about to be gone.
 */
#include "engine/files/DataFolder.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <memory>
#include <thread>

#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

TEST(DataFolder, OneThatIsHeldIsNotShared) {
  TemporaryFolder home;
  const std::string wanted = home.Path() + "/game";
  auto first = std::make_unique<DataFolder>(wanted);
  // The slash at the end must not make it look like another folder.
  const DataFolder second(wanted + "/");
  EXPECT_EQ(first->Path(), wanted);
  EXPECT_EQ(second.Path(), wanted + "-2");
  first.reset();
  EXPECT_EQ(DataFolder(wanted).Path(), wanted);

  home.Write("file", "");
  EXPECT_THROW(DataFolder(home.Path() + "/file"), std::runtime_error);
}

TEST(DataFolder, WhoStartsWhileItsClientEndsWaitsForIt) {
  TemporaryFolder home;
  const std::string wanted = home.Path() + "/game";
  auto first = std::make_unique<DataFolder>(wanted);
  // Without this call the next one would take "-2" at once instead of waiting for the thread to
  // let go.
  first->AnnounceEnd();
  std::thread end([&] {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    first.reset();
  });
  const DataFolder next(wanted);
  end.join();
  EXPECT_EQ(next.Path(), wanted);
  EXPECT_EQ(DataFolder(wanted).Path(), wanted + "-2") << "the next one plays on";
}

// The system lets go of the folder a little later.
TEST(DataFolder, WhoStartsWhenItsClientHasJustBeenKilledWaitsForIt) {
  TemporaryFolder home;
  const std::string wanted = home.Path() + "/game";
  int ready[2];
  ASSERT_EQ(pipe(ready), 0);
  const pid_t client = fork();
  if (client == 0) {
    const DataFolder held(wanted);
    // The byte tells the parent that the folder is held; then the child sleeps until it is killed.
    if (write(ready[1], "x", 1) == 1) pause();
    _exit(0);
  }
  char sign;
  ASSERT_EQ(read(ready[0], &sign, 1), 1);
  EXPECT_EQ(DataFolder(wanted).Path(), wanted + "-2") << "he plays";
  kill(client, SIGKILL);
  // Comes before waitpid on purpose, as the child may still be on its way out here.
  EXPECT_EQ(DataFolder(wanted).Path(), wanted);
  waitpid(client, nullptr, 0);
  close(ready[0]);
  close(ready[1]);
}

}  // namespace
}  // namespace engine
