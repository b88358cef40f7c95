/*
 * Tries the file functions on a real folder that is new for each test: reading, replacing,
 * listing, deleting and setting aside, with what they report on failure. One test kills writers in
 * the middle of their work to show that a reader finds either the old or the new content, never a
 * mix. The last one needs no disk and checks which relative paths are accepted.
 */
#include "engine/files/FileSystem.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <random>

#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

class FileSystemTest : public testing::Test {
 protected:
  TemporaryFolder temporary;
  // Built from temporary and so declared after it. The slash at the end lets tests append a name
  // directly.
  const std::string folder = temporary.Path() + "/";
};

TEST_F(FileSystemTest, WritesReadsListsAndDeletes) {
  const std::string path = folder + "new/deep/Ёлка.json";
  std::string content = "untouched";
  FileResult result = FileSystem::Read(path, content);
  EXPECT_TRUE(result.IsMissing());
  EXPECT_EQ(result.Message(), path + ": No such file or directory");
  EXPECT_EQ(content, "untouched");

  // The length is given because the text holds a zero byte, at which it would otherwise end after
  // "a".
  const std::string text("a\0b\r\n", 5);
  // Makes the missing folders as well. The shorter text that follows must leave no rest of this
  // one.
  EXPECT_TRUE(FileSystem::Replace(path, "much longer than the next one"));
  EXPECT_TRUE(FileSystem::Replace(path, text));
  EXPECT_TRUE(FileSystem::Read(path, content));
  EXPECT_EQ(content, text);

  EXPECT_TRUE(FileSystem::MakeFolder(folder + "new/deep/b"));
  // A folder that is there already counts as success, just as deleting a missing file does below.
  EXPECT_TRUE(FileSystem::MakeFolder(folder + "new/deep/b"));
  EXPECT_TRUE(FileSystem::Replace(folder + "new/deep/a", ""));
  EXPECT_TRUE(FileSystem::Replace(folder + "new/deep/.hidden", ""));
  std::vector<std::string> names;
  EXPECT_TRUE(FileSystem::List(folder + "new/deep", names));
  // Names come sorted, folders with a slash at the end, and hidden files are left out.
  EXPECT_EQ(names, (std::vector<std::string>{"a", "b/", "Ёлка.json"}));
  EXPECT_TRUE(FileSystem::List(folder + "none", names).IsMissing());

  EXPECT_TRUE(FileSystem::Delete(path));
  EXPECT_FALSE(FileSystem::Exists(path));
  EXPECT_TRUE(FileSystem::Delete(path));
}

TEST_F(FileSystemTest, TellsWhatFailed) {
  std::string content;
  const FileResult read = FileSystem::Read(folder, content);
  EXPECT_FALSE(read);
  // The folder is there but can't be read as a file, which must not be mistaken for a missing one.
  EXPECT_FALSE(read.IsMissing());
  // A folder can't be replaced by a file, nor a file hold one; nothing is left behind.
  EXPECT_TRUE(FileSystem::Replace(folder + "target/file", "old"));
  EXPECT_FALSE(FileSystem::Replace(folder + "target", "new"));
  EXPECT_FALSE(FileSystem::Replace(folder + "target/file/inside", "new"));
  EXPECT_FALSE(FileSystem::MakeFolder(folder + "target/file"));
  EXPECT_FALSE(FileSystem::Delete(folder + "target"));
  // The name under which new content is written before it takes the place of the old.
  EXPECT_FALSE(FileSystem::Exists(folder + ".target.new"));
  EXPECT_TRUE(FileSystem::Read(folder + "target/file", content));
  EXPECT_EQ(content, "old");
}

// Renaming a new file over the pipe would succeed and remove the pipe, so Replace has to refuse
// beforehand.
TEST_F(FileSystemTest, PutsNoFileInThePlaceOfAPipeOrDevice) {
  ASSERT_EQ(mkfifo((folder + "pipe").c_str(), 0600), 0);
  EXPECT_FALSE(FileSystem::Replace(folder + "pipe", "new"));
  EXPECT_TRUE(std::filesystem::is_fifo(folder + "pipe"));
}

TEST_F(FileSystemTest, SetsAsideWithoutOverwriting) {
  std::string first, second, content;
  FileSystem::Replace(folder + "a", "one");
  EXPECT_TRUE(FileSystem::SetAside(folder + "a", first));
  FileSystem::Replace(folder + "a", "two");
  EXPECT_TRUE(FileSystem::SetAside(folder + "a", second));
  // Nothing is left to set aside. The failed call must also leave the name in second alone, since
  // it is read below.
  EXPECT_FALSE(FileSystem::SetAside(folder + "a", second));
  EXPECT_TRUE(FileSystem::Read(first, content));
  EXPECT_EQ(content, "one");
  EXPECT_TRUE(FileSystem::Read(second, content));
  EXPECT_EQ(content, "two");
}

// Two clients write the same file without pause, each its own letter, while a third reads it. Both are killed
// at some moment.
TEST_F(FileSystemTest, KeepsAWholeContentWheneverItIsKilled) {
  const std::string path = folder + "file";
  // The letters differ in length too, so a short text written over a long one shows by its tail,
  // and a long one cut off shows by its size.
  const auto contentOf = [](char letter) { return std::string(letter == 'a' ? 300'000 : 100'000, letter); };
  const auto isWhole = [&] {
    std::string content;
    return FileSystem::Read(path, content) && !content.empty() && content == contentOf(content[0]);
  };
  ASSERT_TRUE(FileSystem::Replace(path, contentOf('a')));
  std::mt19937 random(1);
  int interrupted = 0;
  for (int round = 0; round < 40; ++round) {
    pid_t writers[2];
    for (int i = 0; i < 2; ++i) {
      writers[i] = fork();
      ASSERT_GE(writers[i], 0);
      if (writers[i] == 0) {
        // The writers would go on for ever if the test ended early; this way they end with their
        // parent.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        const std::string content = contentOf(i == 0 ? 'a' : 'b');
        // Ends only when a write fails. The child then exits by itself instead of by a signal,
        // which the parent notices below.
        while (FileSystem::Replace(path, content)) {
        }
        _exit(1);
      }
    }
    const auto end = std::chrono::steady_clock::now() + std::chrono::microseconds(random() % 15'000);
    while (std::chrono::steady_clock::now() < end) EXPECT_TRUE(isWhole());
    for (const pid_t writer : writers) kill(writer, SIGKILL);
    for (const pid_t writer : writers) {
      int status = 0;
      // Only after both are gone is the state on disk final and worth checking.
      waitpid(writer, &status, 0);
      EXPECT_TRUE(WIFSIGNALED(status)) << "a write failed";
    }
    // A leftover means that a kill hit a write halfway. At least one is required at the end, or
    // the test would have proved nothing.
    interrupted += FileSystem::Exists(folder + ".file.new");
    ASSERT_TRUE(isWhole()) << "round " << round;
  }
  EXPECT_GT(interrupted, 0);
}

TEST(FileSystemPathTest, KnowsPathsThatLeaveTheirFolder) {
  // Dots are fine as part of a name; only a part that is nothing but "." or ".." is refused.
  for (const char* path : {"a", "UI/Items/Ёлка 1.json", "a..b/..c", ".a"}) {
    EXPECT_TRUE(FileSystem::IsSafe(path)) << path;
  }
  for (const std::string_view path :
       {"", "/", "/etc/passwd", "..", "a/../b", "a/..", "a//b", "a/", "./a", "a\\..\\b", "a\nb", "a\x7F"}) {
    EXPECT_FALSE(FileSystem::IsSafe(path)) << path;
  }
  // Given with its length, as it would otherwise end at the zero byte and be the harmless "a".
  EXPECT_FALSE(FileSystem::IsSafe(std::string_view("a\0b", 3)));
}

}  // namespace
}  // namespace engine
