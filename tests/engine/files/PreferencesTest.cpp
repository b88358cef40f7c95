/*
 * Proves that values kept under a name outlive the object that set them, even if their file is
 * cut, damaged or out of reach. The fixture's Open builds a new object on the same path, so its
 * answers have to come from the disk. A recorder collects the log, because the cases also fix
 * which problems are told and how often. The last case reaches the preferences through clients
 * with and without a data folder.
 */
#include "engine/files/Preferences.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <limits>
#include <vector>

#include "engine/scene/Client.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class PreferencesTest : public testing::Test {
 protected:
  // The order of these members matters: they are initialised from top to bottom, and the path is
  // built from the folder, which comes from the temporary one.
  TemporaryFolder temporary;
  const std::string folder = temporary.Path();
  const std::string path = folder + "/player/preferences.txt";
  Client client;
  LogRecorder log;

  // As the next start of the client finds them.
  Preferences Open() { return Preferences(path); }
  // EXPECT instead of ASSERT, as the latter can't stand in a function that returns a value.
  std::string Read(const std::string& file) {
    std::string content;
    EXPECT_TRUE(FileSystem::Read(file, content));
    return content;
  }
};

TEST_F(PreferencesTest, OutliveTheClient) {
  // Serves as name and as text. A backslash before an n must not come back as a line break, nor a
  // line break as those two characters, and the byte \xFF is not even UTF-8.
  const std::string odd = "a \"quoted\"\\n\n\r\t 日本 \xFF=";
  Preferences first = Open();
  EXPECT_EQ(first.GetInt("_Skin", 7), 7);
  first.SetInt("_Skin", -3);
  first.SetFloat("_Volume", 0.1f);
  first.SetFloat("_Odd", -std::numeric_limits<float>::infinity());
  first.SetText(odd, odd);
  first.SetText("_Empty", "");

  // The first object is still alive, so its changes must have reached the disk without waiting for
  // its end.
  Preferences second = Open();
  EXPECT_EQ(second.GetInt("_Skin", 7), -3);
  EXPECT_EQ(second.GetFloat("_Volume"), 0.1f);
  EXPECT_EQ(second.GetFloat("_Odd"), -std::numeric_limits<float>::infinity());
  EXPECT_EQ(second.GetText(odd), odd);
  EXPECT_EQ(second.GetText("_Empty", "missing"), "");
  // Another kind is another question.
  EXPECT_EQ(second.GetFloat("_Skin", 1.5f), 1.5f);
  // A name holds one value: the text drives out the number, and asking for the number gives the
  // default again.
  second.SetText("_Skin", "red");
  EXPECT_EQ(Open().GetText("_Skin"), "red");
  EXPECT_EQ(Open().GetInt("_Skin", 7), 7);
  EXPECT_THAT(log.Texts(), IsEmpty());
}

// Wherever the file is cut, whole entries stay, a half one never passes for another value, and the old file
// is still there.
TEST_F(PreferencesTest, KeepWhatIsWholeInACutFile) {
  const std::string whole = "int \"a\" 12\ntext \"b\" \"x\"\nend\n";
  // An entry counts only with its line break. At length 10 the file reads int "a" 12, which might
  // be the beginning of 123, so "a" is missing until length 11.
  const size_t entryEnds[] = {whole.find("text"), whole.find("end")};
  for (size_t length = 0; length < whole.size() - 1; ++length) {
    SCOPED_TRACE(length);
    // Nothing that an earlier round left in the folder may help this one.
    std::filesystem::remove_all(folder + "/player");
    log.Clear();
    const std::string cut = whole.substr(0, length);
    ASSERT_TRUE(FileSystem::Replace(path, cut));
    const Preferences preferences = Open();
    EXPECT_EQ(preferences.GetInt("a", -1), length >= entryEnds[0] ? 12 : -1);
    EXPECT_EQ(preferences.GetText("b", "-"), length >= entryEnds[1] ? "x" : "-");
    // Every cut is reported, even an empty file or one that lacks only part of the closing "end".
    EXPECT_THAT(log.Texts(), ElementsAre(AllOf(HasSubstr(path + ", line "), HasSubstr(path + ".broken"))));
    EXPECT_EQ(Read(path + ".broken"), cut);

    // The first opening has put things in order, so the second finds the same value and has
    // nothing to report.
    log.Clear();
    EXPECT_EQ(Open().GetInt("a", -1), preferences.GetInt("a", -1));
    EXPECT_THAT(log.Texts(), IsEmpty());
  }
}

TEST_F(PreferencesTest, NameTheDamagedLine) {
  ASSERT_TRUE(FileSystem::Replace(
      path, "int \"a\" 1\nint \"b\" two\nint c 3\n\"d\"\nbool \"e\" 1\nint \"f\" 6\nend\n"));
  const Preferences preferences = Open();
  EXPECT_EQ(preferences.GetInt("a"), 1);
  EXPECT_EQ(preferences.GetInt("b", -1), -1);
  EXPECT_EQ(preferences.GetInt("f"), 6);
  EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr(path + ", line 2: ")));
}

TEST_F(PreferencesTest, GoOnWhenTheFileCantBeReadOrWritten) {
  // A folder in its place can't be read as a file.
  ASSERT_TRUE(FileSystem::Replace(path + "/inside", "precious"));
  Preferences preferences = Open();
  EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr(path + ": Is a directory")));
  // The folder was moved aside with all it holds, which frees the path for the next write.
  EXPECT_EQ(Read(path + ".broken/inside"), "precious");
  preferences.SetInt("a", 1);
  EXPECT_EQ(Open().GetInt("a"), 1);

  log.Clear();
  std::filesystem::remove_all(folder + "/player");
  ASSERT_TRUE(FileSystem::Replace(folder + "/player", "a file where the folder was"));
  preferences.SetInt("b", 2);
  // The value holds in memory although writing it has failed.
  EXPECT_EQ(preferences.GetInt("b"), 2);
  EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr("/player/preferences.journal: Not a directory")));
  // What could not be written goes with the next change, even to the same value.
  std::filesystem::remove_all(folder + "/player");
  preferences.SetInt("a", 1);
  EXPECT_EQ(Open().GetInt("b"), 2);
}

TEST_F(PreferencesTest, LieInTheDataFolderOfTheirClient) {
  const ClientSettings settings{.dataFolder = folder};
  // The first round finds 0 and leaves 1 for the second. A client without a data folder starts
  // from 0 in both rounds, although it was given a 9 in the first.
  for (const int32_t battles : {0, 1}) {
    Client client(settings);
    EXPECT_EQ(client.Of<Preferences>().GetInt("battles"), battles);
    client.Of<Preferences>().SetInt("battles", battles + 1);
    Client forgetful;
    EXPECT_EQ(forgetful.Of<Preferences>().GetInt("battles"), 0);
    forgetful.Of<Preferences>().SetInt("battles", 9);
  }
}

}  // namespace
}  // namespace engine
