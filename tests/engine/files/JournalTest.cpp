/*
 * Checks that saves of several files at once take effect wholly or not at all, and that the
 * journal can bring the files back. Begin makes a known state, a test then harms it by a kill,
 * damaged files or a full disk, and Found opens the journal as the next start would and tells what
 * is there. Since opening is what repairs the files, the disk is compared only after that.
 */
#include "engine/files/Journal.h"

#include <gmock/gmock.h>

#include <filesystem>

#include "engine/device/Mishaps.h"
#include "engine/scene/Client.h"
#include "tests/support/FullDisk.h"
#include "tests/support/Killer.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

class JournalTest : public testing::Test {
 protected:
  Journal Open() { return Journal(folder, "journal"); }
  // An empty folder, and in it two saves. The second leaves "a2 b1 c1".
  void Begin() {
    std::filesystem::remove_all(folder);
    Journal journal = Open();
    ASSERT_TRUE(journal.Save({{"a", "a1"}, {"b", "b1"}, {"c", "c1"}}));
    ASSERT_TRUE(journal.Save({{"a", "a2"}}));
  }
  // What the next start reads; a dash for a file that isn't there.
  std::string Found() {
    Journal journal = Open();
    std::string all;
    for (const char* name : {"a", "b", "c"}) {
      // Reading a missing file leaves the text alone, so the dash stays.
      std::string content = "-";
      journal.Read(name, content);
      EXPECT_EQ(content, OnDisk(name));
      all += (all.empty() ? "" : " ") + content;
    }
    return all;
  }
  std::string OnDisk(const std::string& name) {
    std::string content = "-";
    FileSystem::Read(folder + "/" + name, content);
    return content;
  }
  void Overwrite(const std::string& name, const std::string& content) {
    ASSERT_TRUE(FileSystem::Replace(folder + "/" + name, content, Flush::Later));
  }
  bool IsTold() { return client.Of<Mishaps>().Has(Mishap::FileRestored); }

  TemporaryFolder temporary;
  // A folder within the temporary one, so that Begin can remove it whole.
  const std::string folder = temporary.Path() + "/player";
  Client client;
  LogRecorder log;
};

// Saves again and again, each time killed one system call later, until a save runs through. The
// outcome may switch from old to new once, but never back and never to a mix such as "a3 b1 c1".
TEST_F(JournalTest, ASaveThatIsCutOffAnywhereIsFinishedOrDropped) {
  for (const bool isRewritten : {false, true}) {
    std::vector<std::string> outcomes;
    for (bool isKilled = true; isKilled;) {
      Begin();
      // In the second pass the journal already ends in a save that was cut off, which the new save
      // has to cope with.
      if (isRewritten) Overwrite("journal", OnDisk("journal") + "9 half a save");
      Journal journal = Open();
      isKilled = KillAtSystemCall(static_cast<int32_t>(outcomes.size()), [&] {
        journal.Save({{"a", "a3"}, {"b", "b3"}, {"c", std::nullopt}});
      });
      outcomes.push_back(Found());
    }
    EXPECT_GT(outcomes.size(), 15u);
    // Joins equal neighbours only, so an outcome that came back later would show as a third entry.
    outcomes.erase(std::unique(outcomes.begin(), outcomes.end()), outcomes.end());
    EXPECT_THAT(outcomes, testing::ElementsAre("a2 b1 c1", "a3 b3 -"));
  }
  EXPECT_FALSE(IsTold());
  EXPECT_THAT(log.Texts(), testing::IsEmpty());
}

TEST_F(JournalTest, ADamagedFileComesBackAndIsKeptAside) {
  // Missing, empty, cut short, and the content of the save before, which counts as damage too
  // because the last one was "a2".
  for (const std::string damaged : {"-", "", "a", "a1"}) {
    Begin();
    damaged == "-" ? static_cast<void>(FileSystem::Delete(folder + "/a")) : Overwrite("a", damaged);
    log.Clear();
    EXPECT_EQ(Found(), "a2 b1 c1");
    // For the missing file both sides are a dash: there was nothing to keep.
    EXPECT_EQ(OnDisk("a.broken"), damaged);
    EXPECT_EQ(log.Count(folder + "/a"), 1);
  }
  EXPECT_TRUE(IsTold());
}

// Cuts the journal at each byte and flips a bit in each. A journal that ends after the first save
// still knows "a1", but that must not replace the newer "a2" on disk.
TEST_F(JournalTest, ADamagedJournalNeverTakesTheFilesBack) {
  Begin();
  const std::string whole = OnDisk("journal");
  for (size_t place = 0; place < whole.size(); place++) {
    std::string mutated = whole;
    mutated[place] ^= 1;
    for (const std::string& damaged : {whole.substr(0, place), mutated}) {
      Overwrite("journal", damaged);
      ASSERT_EQ(Found(), "a2 b1 c1") << damaged;
      FileSystem::Delete(folder + "/journal.broken");
    }
  }
  EXPECT_FALSE(IsTold());
}

TEST_F(JournalTest, ASaveOnAFullDiskChangesNothingAndTheNextOneWorks) {
  Begin();
  Journal journal = Open();
  const Journal::Changes changes = {{"a", std::string(100, 'a')}, {"b", "b3"}};
  const FileResult failed = [&] {
    // Leaves 50 bytes, too few for the 100 letters of the save. The limit ends with this block, so
    // the later save has room.
    const FullDisk full(OnDisk("journal").size() + 50);
    return journal.Save(changes);
  }();
  EXPECT_THAT(failed.Message(), testing::HasSubstr(folder + "/journal"));
  EXPECT_EQ(Found(), "a2 b1 c1");
  EXPECT_TRUE(journal.Save(changes));
  EXPECT_EQ(Found(), std::string(100, 'a') + " b3 c1");
}

TEST_F(JournalTest, DoesNotGrowForEver) {
  Begin();
  Journal journal = Open();
  for (char letter = 'a'; letter <= 'z'; letter++)
    ASSERT_TRUE(journal.Save({{"a", std::string(100'000, letter)}}));
  // The 26 saves hold 2.6 million letters, so old ones must have been dropped.
  EXPECT_LT(OnDisk("journal").size(), 1'000'000u);
  // b was saved only at the beginning. Its coming back shows that shrinking the journal keeps the
  // last content of each file.
  FileSystem::Delete(folder + "/b");
  // Compared as a truth value, so that a failure doesn't print 100,000 letters.
  EXPECT_TRUE(Found() == std::string(100'000, 'z') + " b1 c1");
}

}  // namespace
}  // namespace engine
