/*
 * Runs the ContentChecker over the games' content and over each project of the tests, and prints
 * the faults found, joined by lines. The paths are relative, so the tests must be started from the
 * folder that holds content and tests.
 */
#include <gmock/gmock.h>

#include "engine/content/ContentChecker.h"
#include "engine/content/Project.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "tests/support/ContentFolder.h"

namespace engine {
namespace {

TEST(ContentChecker, FindsNothingInTheContentOfTheGames) {
  const std::vector<std::string> faults = ContentChecker::Check("content");
  EXPECT_TRUE(faults.empty()) << Text::Join(faults, "\n");
  EXPECT_THAT(ContentChecker::CheckTypes(), testing::IsEmpty());
}

TEST(ContentChecker, FindsNothingInTheContentOfTheTests) {
  for (const std::string& name : Project::All("tests/content")) {
    // "skelvane-field" lies over the project "skelvane".
    const std::string project = name.substr(0, name.find('-') == std::string::npos ? 0 : name.find('-'));
    const std::vector<std::string> faults =
        ContentChecker::CheckOverlay("tests/content/" + name, "content", project);
    EXPECT_TRUE(faults.empty()) << Text::Join(faults, "\n");
  }
}

}  // namespace
}  // namespace engine
