/*
 * Runs the checker over the "content" folder, relative to the working directory, and over the
 * types, and prints the faults found.
 */
#include <gmock/gmock.h>

#include "ContentFolder.h"
#include "engine/ContentChecker.h"
#include "engine/Text.h"
#include "engine/Type.h"

namespace engine {
namespace {

TEST(ContentChecker, FindsNothingInTheContentOfTheGames) {
  const std::vector<std::string> faults = ContentChecker::Check("content");
  EXPECT_TRUE(faults.empty()) << Text::Join(faults, "\n");
  EXPECT_THAT(ContentChecker::CheckTypes(), testing::IsEmpty());
}

}  // namespace
}  // namespace engine
