#include <gmock/gmock.h>

#include "ContentFolder.h"
#include "engine/ContentChecker.h"
#include "engine/Type.h"

namespace engine {
namespace {

TEST(ContentChecker, FindsNothingInTheContentOfTheGames) {
  EXPECT_THAT(ContentChecker::Check("content"), testing::IsEmpty());
  EXPECT_THAT(ContentChecker::CheckTypes(), testing::IsEmpty());
}

}  // namespace
}  // namespace engine
