/*
 * Turns JSON text into engine values and back, and demands that broken text is reported by line
 * and column. A read yields a result that counts as true when it holds a value, and otherwise
 * carries the error with its place. The cases go from reading and writing through round trips to
 * the tree that remembers where its nodes stood, and end with a file on disk. The fixture keeps a
 * client alive during each case.
 */
#include "engine/files/Json.h"

#include <gmock/gmock.h>

#include "engine/files/JsonTree.h"
#include "engine/objects/Dictionary.h"
#include "engine/objects/Text.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

// The second name has the value 7, so a writer that put down its position instead of its value
// would be caught.
ENGINE_ENUM(Size, int32_t, Small = 1, Large = 7)

class JsonTest : public testing::Test {
 protected:
  Client client;
};

TEST_F(JsonTest, ReadsValuesAsTheirKinds) {
  // The text starts with the UTF-8 byte order mark, which has to be skipped. The number in "big"
  // is the largest int64_t; a double can't hold it exactly, so whole numbers must not take the way
  // through one.
  const Json::Result read = Json::Read(
      "\xEF\xBB\xBF{\"z\": 1, \"a\": 1.0, \"m\": -2e3, \"big\": 9223372036854775807, \"none\": null, \"on\": "
      "true, "
      "\"text\": \"\\u00e9\\n\\\"\", \"list\": [[], {}]}");
  ASSERT_TRUE(read) << read.error;
  auto* object = read.value.Get<Dictionary>();
  // Members keep the order of the text: z comes before a.
  std::string keys;
  for (const auto& [key, value] : *object) keys += key + " ";
  EXPECT_EQ(keys, "z a m big none on text list ");
  EXPECT_EQ(object->Get<int64_t>("z"), 1);
  EXPECT_EQ(object->Get<double>("a"), 1);
  EXPECT_EQ(object->Get<double>("m"), -2000);
  EXPECT_EQ(object->Get<int64_t>("big"), INT64_MAX);
  // A member that is null still exists; it is found and holds none.
  EXPECT_TRUE(object->Contains("none"));
  EXPECT_TRUE(object->Find("none")->IsNone());
  EXPECT_TRUE(object->Get<bool>("on"));
  EXPECT_EQ(object->Get<std::string>("text"), "é\n\"");
  EXPECT_EQ(object->Get<List>("list")->values.size(), 2u);
}

TEST_F(JsonTest, WritesOneMemberALine) {
  // Each number must come out short in its own precision. Widened to a double first, 1e-7f would
  // show further digits, since a float only comes near that value.
  auto* object =
      New<Dictionary>(Dictionary{{"float", 1.0f}, {"double", 0.1}, {"small", 1e-7f}, {"enum", Size::Large}});
  object->Set("whole", 5);
  object->Set("text", "a\"\\\n\x01é");
  object->Set("empty", New<List>());
  object->Set("list", New<List>(List{nullptr, false, New<Dictionary>()}));
  const std::string text = Json::Write(object);
  EXPECT_EQ(text, R"({
  "float": 1.0,
  "double": 0.1,
  "small": 1.0e-7,
  "enum": 7,
  "whole": 5,
  "text": "a\"\\\n\u0001é",
  "empty": [],
  "list": [
    null,
    false,
    {}
  ]
})");
  const Json::Result read = Json::Read(text);
  ASSERT_TRUE(read) << read.error;
  EXPECT_EQ(read.value.Get<Dictionary>()->Get<double>("float"), 1);
  EXPECT_EQ(read.value.Get<Dictionary>()->Get<std::string>("text"), "a\"\\\n\x01é");
  EXPECT_EQ(Json::Write(nullptr), "null");
}

TEST_F(JsonTest, ABrokenNameDoesNotCostTheWholeFile) {
  // Neither byte is valid UTF-8 here: \xff never is, and \xd0 would need a second byte but meets a
  // space. Each becomes one replacement character, and what follows survives.
  auto* object = New<Dictionary>(Dictionary{{"gold", 5}, {"friend", "An\xff\xd0 é"}});
  const Json::Result read = Json::Read(Json::Write(object));
  ASSERT_TRUE(read) << read.error;
  EXPECT_EQ(read.value.Get<Dictionary>()->Get<std::string>("friend"), "An\uFFFD\uFFFD é");
}

TEST_F(JsonTest, TellsWhereATextIsBroken) {
  // Columns count characters, not bytes: in the fourth text é takes two bytes, yet "nul" begins at
  // column 8. The last text shows the limit of depth: 200 open brackets pass and the next one is
  // refused.
  const std::pair<std::string, std::string> cases[] = {
      {"", "1:1"},
      {"{\n  \"a\": 1\n  \"b\": 2\n}", "3:3"},
      {"{\n  \"a\": 1,\n}", "3:1"},
      {"{\n  \"é\": nul\n}", "2:8"},
      {"[1, 2", "1:6"},
      {"[\"open\n]", "1:3"},
      {"[1] 2", "1:5"},
      {"[1e999]", "1:2"},
      {"[\"\xff\"]", "1:2"},
      {std::string(100000, '['), "1:201"},
  };
  for (const auto& [text, place] : cases) {
    const Json::Result read = Json::Read(text);
    EXPECT_FALSE(read) << text;
    EXPECT_EQ(Text::Format("{0}:{1}", read.line, read.column), place) << text.substr(0, 50) << "\n"
                                                                      << read.error;
  }
  EXPECT_EQ(Json::Read("{\"a\": 1 \"b\": 2}").error, "unexpected string literal; expected ',' or '}'");
}

// Whatever stands before and behind a value, its place is where it begins.
TEST_F(JsonTest, KnowsThePlaceOfEachValue) {
  const JsonTree tree(
      "{\"a\" : -1.5e3\n, \"b\\\"\":\"x\\\"y\\\\\",\n \"c\": [null,true , false,12],\"d\":{}}");
  ASSERT_TRUE(tree.Root()) << tree.Error();
  std::string places;
  const auto add = [&](JsonTree::Place place) {
    places += Text::Format("{0}:{1} ", place.line, place.column);
  };
  // The lambda gets itself as an argument in order to recurse. It notes a node before its
  // children, which gives the order of the places below.
  const auto visit = [&](auto& self, const JsonNode& node) -> void {
    add(tree.PlaceOf(node));
    for (const JsonNode& child : node) self(self, child);
  };
  visit(visit, *tree.Root());
  EXPECT_EQ(places, "1:1 1:8 2:9 3:7 3:8 3:13 3:20 3:26 3:34 ");
  places.clear();
  for (const JsonNode& member : *tree.Root()) add(tree.PlaceOfKey(member));
  // The key with the escaped quote begins at 2:3, but 2:9 is reported, the place of its value.
  EXPECT_EQ(places, "1:2 2:9 3:2 3:30 ") << "an escaped key counts from its value";
}

TEST_F(JsonTest, KeepsADamagedFileBeside) {
  TemporaryFolder folder;
  const std::string path = folder.Path() + "/Profile.json";
  folder.Write("Profile.json", "{\"gold\": 5}");
  EXPECT_EQ(Json::ReadFile(path).Get<Dictionary>()->Get<int64_t>("gold"), 5);
  folder.Write("Profile.json", "{\"gold\":");
  LogRecorder log;
  EXPECT_TRUE(Json::ReadFile(path).IsNone());
  EXPECT_TRUE(Json::ReadFile(path).IsNone()) << "now it is missing";
  // Two reads leave one message: the first moves the damaged file aside, and a file that is
  // missing is no error. The eight characters of the text put its end at column 9.
  EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::MatchesRegex(
                               "Error: .*/Profile.json:1:9: unexpected end of input.*Profile.json.broken")));
  std::string kept;
  EXPECT_TRUE(FileSystem::Read(path + ".broken", kept));
  EXPECT_EQ(kept, "{\"gold\":");
}

}  // namespace
}  // namespace engine
