#include "engine/files/DataFolder.h"

#include <gtest/gtest.h>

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

}  // namespace
}  // namespace engine
