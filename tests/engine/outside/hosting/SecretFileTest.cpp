/*
 * Checks that a secret is made once, in a folder still to be made, and then read back.
 */
#include "engine/outside/hosting/SecretFile.h"

#include "tests/support/TemporaryFolder.h"

namespace engine::test {

TEST(SecretFile, IsMadeOnceAndNeverAnEmptyOne) {
  TemporaryFolder folder;
  const std::string path = folder.Path() + "/new/user.key";
  EXPECT_EQ(SecretFile::ReadOrMake(path, [] { return "first"; }), "first");
  EXPECT_EQ(SecretFile::ReadOrMake(path, [] { return "second"; }), "first");
  // An emptied file has to raise an error, not yield an empty secret.
  folder.Write("new/user.key", "");
  EXPECT_THROW(SecretFile::ReadOrMake(path, [] { return "third"; }), std::runtime_error);
}

}  // namespace engine::test
