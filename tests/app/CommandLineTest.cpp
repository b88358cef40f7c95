/*
 * Checks how the program's words become options: values and their defaults, the project chosen
 * when none is named, and the answers to words that can't be understood.
 */
#include "app/CommandLine.h"

#include <gmock/gmock.h>

#include <vector>

namespace Morvik {
namespace {

CommandLine ReadLine(std::vector<const char*> words) {
  // Read expects the words as main gets them, with the program's name first, so the count includes
  // it.
  words.insert(words.begin(), "run");
  return CommandLine::Read(static_cast<int>(words.size()), const_cast<char**>(words.data()), "content");
}

TEST(CommandLine, ReadsItsOptionsInAnyOrder) {
  const CommandLine line = ReadLine({"--headless", "--size", "320x480", "--project", "farm", "--frames", "7",
                                     "--scene", "Fair", "--seed", "0", "--serve", "--phone"});
  EXPECT_TRUE(line.headless && line.phone && !line.verbose);
  EXPECT_EQ(line.project, "farm");
  EXPECT_EQ(line.scene, "Fair");
  EXPECT_EQ(line.width, 320);
  EXPECT_EQ(line.height, 480);
  EXPECT_EQ(line.frames, 7);
  EXPECT_EQ(line.seed, 0);
  // The word after --serve is another option, so the port is the default one and --phone still
  // counts.
  EXPECT_EQ(line.serve->port, 7714);
  EXPECT_EQ(ReadLine({"--serve", "10.0.0.1:5"}).serve->address, "10.0.0.1");
}

TEST(CommandLine, ShowsACommonSceneWithoutAGame) {
  EXPECT_EQ(ReadLine({}).project, "skelvane");
  EXPECT_EQ(ReadLine({"--scene", "Media"}).project, "common");
}

TEST(CommandLine, SaysWhatItDoesNotUnderstand) {
  const std::pair<std::vector<const char*>, const char*> lines[] = {
      {{"--fast"}, "There is no option \"--fast\""},
      {{"--pack", "folder"}, "--pack needs a value"},
      {{"--size", "320"}, "--size needs a width and a height"},
  };
  // EXPECT_EXIT runs the statement in a child process, so exit code 2 doesn't end the tests; the
  // answer is matched against its stderr.
  for (const auto& [words, answer] : lines) EXPECT_EXIT(ReadLine(words), testing::ExitedWithCode(2), answer);
}

}  // namespace
}  // namespace Morvik
