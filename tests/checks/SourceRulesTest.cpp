/*
 * Runs the script source_rules.py over small source trees written for the purpose and reads its
 * verdict. Write puts files under a temporary root, Check runs the script there and returns its
 * output with the result appended, and the destructor removes the tree. One test holds code that
 * must pass, the other a tree with many faults at once.
 */
#include <gmock/gmock.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

using testing::HasSubstr;
namespace files = std::filesystem;

namespace {

struct SourceRules : testing::Test {
  // The process id keeps test processes that run at the same time out of each other's trees.
  files::path root = files::path(testing::TempDir()) / ("source_rules_" + std::to_string(getpid()));

  ~SourceRules() override { files::remove_all(root); }

  void Write(const std::string& path, const std::string& text) {
    files::create_directories((root / path).parent_path());
    std::ofstream(root / path) << text;
  }

  std::string Check() {
    // The script's path is relative, so the tests must run from the folder that holds tests.
    FILE* process = popen(("tests/checks/source_rules.py " + root.string()).c_str(), "r");
    std::string output;
    // An int, because EOF must differ from each byte that can be read.
    for (int c; (c = fgetc(process)) != EOF;) output += char(c);
    output += pclose(process) ? "failed" : "passed";
    return output;
  }
};

TEST_F(SourceRules, AcceptWhatIsAllowed) {
  Write("engine/Screen.cpp", "#include <SDL.h>\n");
  Write("engine/Screen.h", "#include <vector>\n");
  Write("core/Fly.h", "#include \"engine/Screen.h\"\n");
  // Looks like faults but isn't: the braces are in a comment, the question mark is in a string,
  // and the header from economy holds an interface.
  Write("core/Fly.cpp",
        "#include \"economy/IPrice.h\"\n"
        "// co_await {} needs care\n"
        "Routine Fly() {\n  co_await Say(\"why?\");\n  int a[3];\n}\n");
  Write("economy/IPrice.h", "class IPrice {};\n");
  EXPECT_EQ(Check(), "\npassed");
}

TEST_F(SourceRules, NameFileAndLineOfEachFault) {
  Write("engine/Screen.h", "#include <SDL.h>\n");
  Write("core/Base.h", "#include <string>\n#include \"units/Unit.h\"\n");
  // Includes no library itself; the fault is that SDL.h reaches it through engine/Screen.h.
  Write("units/Unit.h", "#include \"engine/Screen.h\"\n");
  Write("units/Box.cpp", "#include <box2d/box2d.h>\n");
  Write("units/Fly.cpp",
        "\n  co_await (a ? b : c);\n  co_await Fly(1,\n    {2});\n  co_await Run([] { return 1; });\n");
  Write("game/Lost.h", "");
  Write("engine/attic/Lost.h", "");
  Write("engine/scene/Client.h", "");
  Write("engine/maths/Ray.h", "#include \"engine/scene/Client.h\"\n");
  Write("projects/farm/IPlant.h", "class IPlant {};\n");
  Write("economy/Price.h", "class Price {};\n");
  Write("ui/Shop.cpp",
        "#include \"projects/farm/IPlant.h\"\n#include \"economy/Price.h\"\nExtensionsBase::Exists(key);\n");
  const std::string output = Check();
  for (const char* fault :
       {"core/Base.h:2: includes units/Unit.h, which is above it",
        "units/Unit.h:1: includes the library header <SDL.h> through engine/Screen.h",
        "units/Box.cpp:1: includes the library header <box2d/box2d.h>",
        "units/Fly.cpp:2:", "units/Fly.cpp:4:", "units/Fly.cpp:5:", "game/Lost.h:1:",
        "engine/attic/Lost.h:1:", "engine/maths/Ray.h:1: includes engine/scene/Client.h, which is above it",
        "ui/Shop.cpp:1: includes projects/farm/IPlant.h, but the framework knows no game",
        "ui/Shop.cpp:2: includes economy/Price.h, a class above it", "ui/Shop.cpp:3: ask OptionalServices",
        "failed"})
    EXPECT_THAT(output, HasSubstr(fault));
}

}  // namespace
