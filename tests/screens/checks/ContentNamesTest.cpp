/*
 * Lays a temporary copy of one content file, with a single name changed, over the real content of
 * a game and expects the checker to report what that name no longer fits.
 */
#include <gmock/gmock.h>

#include "engine/content/ContentChecker.h"
#include "engine/files/FileSystem.h"
#include "tests/support/TemporaryFolder.h"

namespace Morvik {
namespace {

// In some names a part says what the thing does. Each case misspells one of them in a game.
TEST(ContentNames, TheCheckKnowsWhichPartsOfNamesHaveAMeaning) {
  const struct {
    const char *project, *file, *name, *mistake, *report;
  } cases[] = {
      {"corvandel", "Records/Entities.json", "\"entities.barracks\"", "\"entities.baracks\"",
       "only those of an object with \"barracks\""},
      {"launch", "Catalogue/Challenges.json", "stages.highjump.first", "stages.higjump.first",
       "Nothing can complete stages.higjump.first"},
      {"launch", "Catalogue/Units.json", "\"Cars/Bolt\"", "\"Cars/Tyre\"",
       "Cars/Tyre needs a child with \"ragdoll\""},
  };
  for (const auto& [project, file, name, mistake, report] : cases) {
    std::string text;
    engine::FileSystem::Read("content/" + std::string(project) + "/" + file, text);
    // A case whose name has left the content stops here and names its file, as replacing at npos
    // would throw.
    ASSERT_NE(text.find(name), text.npos) << file;
    // Only the first occurrence changes; other places keep the right spelling.
    text.replace(text.find(name), std::string(name).size(), mistake);
    engine::TemporaryFolder folder;
    folder.Write(file, text);
    EXPECT_THAT(engine::ContentChecker::CheckOverlay(folder.Path(), "content", project),
                testing::Contains(testing::HasSubstr(report)));
  }
}

}  // namespace
}  // namespace Morvik
