/*
 * Sends log lines through a connected LogOutput and compares what reaches the terminal with what
 * reaches Morvik.log in the client's data folder. Both get text without markup or control
 * characters, but only the file has times.
 */
#include "app/LogOutput.h"

#include <gmock/gmock.h>

#include <sstream>

#include "engine/files/FileSystem.h"
#include "engine/scene/Client.h"
#include "tests/support/FullDisk.h"
#include "tests/support/TemporaryFolder.h"

namespace Morvik {
namespace {

TEST(LogOutput, TheFileGetsEverythingAndTheTerminalFaults) {
  engine::TemporaryFolder folder;
  // Both passes share the folder, yet the file must hold one pass's lines: connecting again starts
  // it afresh.
  for (bool verbose : {false, true}) {
    std::ostringstream terminal;
    engine::Client client({.dataFolder = folder.Path()});
    LogOutput::Connect(client, terminal, verbose);
    engine::Log::Info("<color=#FF0000><b>hp</b> 5</color>");
    engine::Log::Error(
        "\x1b"
        "OnStart\aGame\r\n[9.00] A second line");
    engine::Log::Fault("<size=20>1 < 2 in List<int></size>");
    // Unless verbose, the terminal shows only the Fault. The indent keeps a message's second line
    // from passing for an entry with its own time.
    EXPECT_EQ(terminal.str(),
              std::string(verbose ? "hp 5\nError: OnStartGame\n    [9.00] A second line\n" : "") +
                  "Error: 1 < 2 in List<int>\n");
    std::string written;
    engine::FileSystem::Read(folder.Path() + "/Morvik.log", written);
    EXPECT_EQ(written,
              "[0.00] hp 5\n[0.00] Error: OnStartGame\n    [9.00] A second line\n"
              "[0.00] Error: 1 < 2 in List<int>\n");
  }
}

TEST(LogOutput, TheFileGoesOnAfterTheDiskWasFull) {
  engine::TemporaryFolder folder;
  std::ostringstream terminal;
  engine::Client client({.dataFolder = folder.Path()});
  LogOutput::Connect(client, terminal, false);
  engine::Log::Info("before");
  {
    const engine::FullDisk full(10);
    engine::Log::Info("meanwhile");
  }
  engine::Log::Info("after");
  std::string written;
  engine::FileSystem::Read(folder.Path() + "/Morvik.log", written);
  // The test leaves open what the file holds of the time between.
  EXPECT_THAT(written, testing::StartsWith("[0.00] before\n"));
  EXPECT_THAT(written, testing::EndsWith("[0.00] after\n"));
}

}  // namespace
}  // namespace Morvik
