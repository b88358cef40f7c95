/*
 * Damages stored texts at random and feeds them to the readers of JSON, archives, journals and
 * preferences. Each must either read what it gets or refuse it in its own way, without a crash.
 * Journals and preferences must also stay usable: after any damage a new value can be saved and
 * read back. Valid samples are made once, and each round garbles fresh copies of them.
 */
#include <random>

#include "engine/files/Archive.h"
#include "engine/files/Journal.h"
#include "engine/files/Json.h"
#include "engine/files/Preferences.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Log.h"
#include "engine/scene/Client.h"
#include "tests/support/RunLength.h"
#include "tests/support/TemporaryFolder.h"

namespace engine::test {
namespace {

// Some bytes are changed, doubled, lost or moved; what looks like a number may become a huge one.
std::string Garble(std::string text, std::mt19937& random) {
  constexpr std::string_view pieces[] = {"0", "-",   "99999999999999999999", "\"", "\\u", "\n", "{",
                                         "]", "\xFF"};
  // One to four harms. An erasure or a cut may leave nothing, and then the loop must stop, as the
  // size is used as a divisor.
  for (size_t harms = 1 + random() % 4; harms > 0 && !text.empty(); harms--) {
    // The place always lies within the text. The length is 0 to 11 and may reach past the end,
    // where erase and substr simply stop.
    const size_t at = random() % text.size(), length = random() % 12;
    switch (random() % 5) {
      case 0:
        text[at] = static_cast<char>(random());
        break;
      case 1:
        text.erase(at, length);
        break;
      case 2:
        text.insert(at, text.substr(random() % text.size(), length));
        break;
      case 3:
        text.insert(at, pieces[random() % std::size(pieces)]);
        break;
      default:
        text.resize(at);
    }
  }
  return text;
}

TEST(GarbledFiles, AreReadOrRefused) {
  Client client{ClientSettings{}};
  const LogRecorder log;
  TemporaryFolder folder;
  const std::string json =
      R"({"items": [{"id": "a\"b", "value": -1.5e3}, [true, null, 7]], "last": "\u00e9"})";
  const std::string archive = Archive::Write({{"a/scene.json", {"{}", true}}, {"b.txt", {"text", false}}});
  Journal(folder.Path(), "journal").Save({{"a.json", "{}"}, {"b.json", "[1, 2]"}});
  std::string journal, preferences;
  FileSystem::Read(folder.Path() + "/journal", journal);
  {
    // Lives in a block of its own, so that it is gone and done with its file before that is read.
    Preferences values(folder.Path() + "/values.txt");
    values.SetInt("_Skin", 3);
    values.SetFloat("_Volume", 0.5f);
    values.SetText("_Login", "Anna \"the Fox\"\n");
  }
  FileSystem::Read(folder.Path() + "/values.txt", preferences);

  std::mt19937 random(1);
  for (int32_t i = RunLength(60, 20'000); i > 0; i--) {
    const Json::Result read = Json::Read(Garble(json, random));
    if (read) {
      const std::string text = Json::Write(read.value);
      // The garbled text itself may be spaced or written differently, so what is compared is the
      // first writing with a second one made from it.
      EXPECT_EQ(Json::Write(Json::Read(text).value), text);
    }
    try {
      Archive(Garble(archive, random)).List("a");
    } catch (const std::runtime_error&) {
    }
    // New in each round, so that no file of an earlier round can stand in for a lost one.
    const TemporaryFolder home;
    FileSystem::Replace(home.Path() + "/journal", Garble(journal, random));
    std::string content;
    Journal replayed(home.Path(), "journal");
    // The content may be lost, but if there is one it must be exact.
    EXPECT_TRUE(!replayed.Read("b.json", content) || content == "[1, 2]") << content;
    EXPECT_TRUE(replayed.Save({{"b.json", "{}"}}));
    // A second journal reads it from disk, not from the memory of the first.
    EXPECT_TRUE(Journal(home.Path(), "journal").Read("b.json", content));
    EXPECT_EQ(content, "{}");
    FileSystem::Replace(home.Path() + "/values.txt", Garble(preferences, random));
    Preferences(home.Path() + "/values.txt").SetInt("_Skin", 4);
    EXPECT_EQ(Preferences(home.Path() + "/values.txt").GetInt("_Skin"), 4);
  }
}

}  // namespace
}  // namespace engine::test
