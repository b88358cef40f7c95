/*
 * Loads a user key from temporary folders and checks what comes back when one or both of its two
 * files are damaged, replaced or gone. A test makes the files with a first load or writes the key
 * file itself, changes them on disk, loads again and compares the key, the files and what the
 * player is told. The telling is checked in two ways: by the error expected in the log and by the
 * Mishaps of the current client, so a Client must be alive before the first load.
 */
#include "engine/outside/hosting/UserKey.h"

#include <filesystem>

#include "engine/device/Mishaps.h"
#include "engine/files/FileSystem.h"
#include "engine/scene/Client.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TemporaryFolder.h"

namespace engine::test {
namespace {

constexpr std::string_view file = "user.key", copy = "user.key.copy";

std::string ContentOf(const TemporaryFolder& folder, std::string_view name) {
  std::string content;
  FileSystem::Read(folder.Path() + "/" + std::string(name), content);
  return content;
}

// Puts 'a' at place 20, or 'b' if an 'a' stands there, so the result differs from the input for
// any text. The length stays the same, and the text must have at least 21 characters.
std::string WithBitFlipped(std::string text) {
  text[20] = text[20] == 'a' ? 'b' : 'a';
  return text;
}

TEST(UserKey, SurvivesWhateverHappensToOneOfItsFiles) {
  struct Case {
    std::string_view name;
    std::function<std::string(const std::string&)> damage;  // none: the file is deleted
    // True for damage to the key file, which costs an error and a mishap; the copy is put right
    // without a word.
    bool isTold;
  };
  for (const Case& row : {Case{file, nullptr, true},
                          {file, [](const std::string&) { return ""; }, true},
                          {file, [](const std::string& text) { return text.substr(0, 40); }, true},
                          {file, WithBitFlipped, true},
                          {copy, nullptr, false},
                          {copy, WithBitFlipped, false}}) {
    TemporaryFolder folder;
    const Client client;
    const std::string key = UserKey::Load(folder.Path());
    // Must be read before the file is removed, as the last check compares the restored file with
    // it byte for byte.
    const std::string content = ContentOf(folder, row.name);
    std::filesystem::remove(folder.Path() + "/" + std::string(row.name));
    // An empty function leaves the file deleted. The other rows write it anew with the damaged
    // text.
    if (row.damage) folder.Write(std::string(row.name), row.damage(content));

    // The flag stands for the number of errors: 1 for the key file, 0 for the copy.
    ExpectedError error("It is restored from", row.isTold);
    EXPECT_EQ(UserKey::Load(folder.Path()), key);
    EXPECT_EQ(Client::Current().Of<Mishaps>().Has(Mishap::FileRestored), row.isTold);
    for (std::string_view name : {file, copy}) {
      const auto permissions = std::filesystem::status(folder.Path() + "/" + std::string(name)).permissions();
      // An exact comparison, so a right for the group or for others on either file fails here,
      // also on the one just restored.
      EXPECT_EQ(permissions, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    }
    EXPECT_EQ(ContentOf(folder, row.name), content);
  }
}

TEST(UserKey, AnOlderOneIsTakenOverAndThatOfAnotherMachineTakesItsPlace) {
  TemporaryFolder folder;
  const Client client;
  // The older key ends without a line break and the other one with it; both must come back exactly
  // as written.
  const std::string older(64, '7'), other = std::string(64, 'c') + "\n";
  folder.Write("user.key", older);
  EXPECT_EQ(UserKey::Load(folder.Path()), older);
  folder.Write("user.key", other);
  EXPECT_EQ(UserKey::Load(folder.Path()), other);
  // Key file and copy were both readable but differed. The key file wins, and the former copy is
  // set aside instead of being overwritten.
  EXPECT_THAT(ContentOf(folder, "user.key.copy.broken"), testing::StartsWith(older));
  // With the key file gone, the next load can get this key only from the copy, which shows that
  // the load before had renewed it.
  std::filesystem::remove(folder.Path() + "/user.key");
  const ExpectedError error("It is restored from");
  EXPECT_EQ(UserKey::Load(folder.Path()), other);
}

TEST(UserKey, WhoeverHasLostBothFilesIsTold) {
  TemporaryFolder folder;
  const Client client;
  FileSystem::MakeFolder(folder.Path() + "/hunt@12345678");  // he joins for the first time
  const std::string key = UserKey::Load(folder.Path());
  EXPECT_FALSE(Client::Current().Of<Mishaps>().Has(Mishap::AccountLost));
  for (std::string_view name : {file, copy}) std::filesystem::remove(folder.Path() + "/" + std::string(name));
  // This folder is the sign of an earlier game. The bare folder above was there at the first load
  // too and raised no alarm.
  FileSystem::MakeFolder(folder.Path() + "/hunt@12345678/player");
  const ExpectedError error("take you for a new player");
  EXPECT_NE(UserKey::Load(folder.Path()), key);
  EXPECT_TRUE(Client::Current().Of<Mishaps>().Has(Mishap::AccountLost));
}

}  // namespace
}  // namespace engine::test
