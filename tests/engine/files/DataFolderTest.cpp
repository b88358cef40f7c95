#include "engine/files/DataFolder.h"

#include <gtest/gtest.h>

#include <chrono>
#include <memory>
#include <thread>

#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

TEST(DataFolder, OneThatIsHeldIsNotShared) {
  TemporaryFolder home;
  const std::string wanted = home.Path() + "/game";
  auto first = std::make_unique<DataFolder>(wanted);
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

}  // namespace
}  // namespace engine
