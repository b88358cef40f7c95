/*
 * Checks a box of static helpers for enumerations, lists, random draws, text, numbers, time and
 * scene searches. The helpers are mostly independent, so each test stands alone and creates a
 * client where it needs one. Expected values sit on the edges: ranges that run out, halves that
 * could round either way, numbers inside tags, and objects on an ignored layer. Random results are
 * made exact by scripting the source in advance.
 */
#include "core/toolkit/UTToolBox.h"

#include <gmock/gmock.h>

#include "core/debug/DebugSubject.h"
#include "core/values/Clamper.h"
#include "engine/graphics/Light.h"
#include "engine/physics/Physics.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Box = UTToolBox;

TEST(UTToolBox, GoesThroughEnumerationsWithNegativeValuesLast) {
  // The walk wraps around: one step back from 0 reaches None, which stands last because its value
  // is negative.
  EXPECT_EQ(Box::EnumMath<DebugSubject>(0, -1), DebugSubject::None);
  EXPECT_EQ(Box::EnumMath<DebugSubject>(9, 2), DebugSubject::PROG);
  EXPECT_EQ(Box::EnumToStringList(&engine::EnumOf<DebugSubject>()).front(), "GD");
  EXPECT_EQ(Box::ToEnum<DebugSubject>(20), DebugSubject::SOUND);
  // Names must match in case; SOUND exists, "sound" does not.
  EXPECT_THROW(Box::ToEnum<DebugSubject>("sound"), std::invalid_argument);
  EXPECT_FALSE(Box::Enamable<DebugSubject>(nullptr));
  std::vector<DebugSubject> some{DebugSubject::PROG};
  EXPECT_EQ(Box::AddEnumValues(some).size(), 10u);
}

TEST(UTToolBox, CutsAndPrintsLists) {
  engine::Client client;
  const std::vector<int32_t> list{0, 1, 2, 3, 4};
  EXPECT_THAT(Box::SubList(list, 3), ElementsAre(3, 4));
  EXPECT_THAT(Box::SubList(list, 1, 2), ElementsAre(1, 2));
  // A negative count or a start beyond the end gives an empty list instead of an error.
  EXPECT_THAT(Box::SubList(list, 1, -1), IsEmpty());
  EXPECT_THAT(Box::SubList(list, 9, 1), IsEmpty());
  // The Cyrillic letter takes two bytes in UTF-8 but yields one entry, so the text is read by
  // characters.
  EXPECT_THAT(Box::StringToListOfBool("1я1l"), ElementsAre(true, false, true, false));
  EXPECT_EQ(Box::ToStringF(std::vector<Value>{1, "a", nullptr}), "List(3): { 1 a NULL}");
  engine::Map<std::string, int32_t> map{{"a", 1}, {"b", 2}};
  // A key in both maps takes the value of the second, so a becomes 2. The text then lists the keys
  // first and the values after them.
  Box::MergeDict(map, {{"a", 2}, {"c", 3}});
  EXPECT_EQ(Box::ToStringF(map), "a b c 2 2 3 ");
  // Both a and b now hold 2; the first in order is returned.
  EXPECT_EQ(Box::GetKeyByValue(map, 2), "a");
  EXPECT_EQ(Box::ToStringF(New<Clamper>(2.0f)),
            "Morvik::Clamper\n{\n   min: 0\n   current: 2\n   max: 2\n}\n");
}

TEST(UTToolBox, DrawsFromItsOwnSource) {
  engine::Client client;
  Box::InitRandom().Script({3, 0, 0.5, 1, 1});
  // This draw comes from another source and must not use up the script.
  ExtensionMethods::GetRandom(10);
  // The script's 3 and 0 give the size and the minus sign. Then 0.5 of 4 is 2, and the following 1
  // keeps it positive.
  EXPECT_EQ(Box::GetRandom(5, true), -3);
  EXPECT_EQ(Box::GetRandomF(4, true), 2);
  std::vector<int32_t> list{7, 0, 7};
  // The range from 2 to 2 is empty, so this 0 is the default and nothing is removed.
  EXPECT_EQ(Box::GetAtRandom(list, 2, 2, true), 0);
  // The end is cut to the list's length. The 7 drawn is the one at index 2, but removal goes by
  // value and takes the equal one at index 0.
  EXPECT_EQ(Box::GetAtRandom(list, 1, 100, true), 7);
  EXPECT_THAT(list, ElementsAre(0, 7)) << "the first one like it";
  EXPECT_EQ(Box::Rnd(std::vector<int32_t>()), 0);
}

TEST(UTToolBox, ColoursNumbersOutsideTags) {
  const engine::Color orange = Box::GetColor({255, 128, 0, 255});
  EXPECT_EQ(Box::ColorText("Buy 1,500 for 20", orange),
            "Buy <color=#ff8000>1,500</color> for <color=#ff8000>20</color>");
  // The 12 inside the tag stays untouched. A number that has begun runs on across <b> and the dot
  // until the space, so one colour wraps it all.
  EXPECT_EQ(Box::ColorText("<size=12>7<b>5. x", orange), "<size=12><color=#ff8000>7<b>5.</color> x");
}

TEST(UTToolBox, WritesNumbers) {
  // The short form cuts instead of rounding: 123456 becomes 123.4k, and 1050 becomes 1k because
  // its tenth is zero.
  const std::tuple<int32_t, const char*, const char*, const char*> cases[] = {
      {999, "999", "999", "999"},
      {1050, "1 050", "1k", "1.050"},
      {123456, "123 456", "123.4k", "123.456"},
      {1234567, "1 234 567", "1234.5k", "1.234.567"},
      {-100, "-100", "-100", "-100"},
      {-123456, "-123 456", "-123.4k", "-123.456"}};
  for (auto [value, full, brief, dotted] : cases) {
    EXPECT_EQ(Box::CurrencyFormat(value), full);
    EXPECT_EQ(Box::CurrencyFormat(value, true), brief);
    EXPECT_EQ(Box::ToDottedString(value), dotted);
  }
  // The degree grows once a power of ten is passed, not when it is reached: 100 gives 1 and 101
  // gives 2. Infinity must end with 0 rather than loop.
  for (auto [value, degree] : {std::pair{10.0, 0}, {10.5, 1}, {100, 1}, {101, 2}, {HUGE_VAL, 0}}) {
    EXPECT_EQ(Box::Value10Degree(value), degree) << value;
  }
  // Halves go to the even neighbour, so 2.5 gives 2 and -3.5 gives -4.
  EXPECT_EQ(Box::Round(engine::Vector2{2.5f, -3.5f}), engine::Vector2(2, -4));
  EXPECT_EQ(Box::GetMD5Hash("a"), "0cc175b9c0f1b6a831c399e269772661");
}

TEST(UTToolBox, CountsSecondsFromLocalTimes) {
  engine::Client client;
  client.clock.SetTimeZone(3600);
  // One o'clock local time in a zone one hour ahead is midnight UTC, one full day or 86400 seconds
  // after the epoch; the 500 milliseconds add the half.
  EXPECT_EQ(Box::GetUnixEpoch({1970, 1, 2, 1, 0, 0, 500, 2}), 86400.5);
}

TEST(UTToolBox, SearchesTheScene) {
  TestClient client;
  engine::SceneObject* root = client.Make(R"({"Light": {}, "children": {
      "A": {"Light": {}, "children": {"A1": {"Light": {}}}},
      "B": {"children": {"B1": {"Light": {}, "BoxCollider": {}}}},
      "Eye": {"Camera": {}, "Transform": {"position": [0, 0, -5]}}}})");
  // The search leaves out the root and does not go below a match: it finds A and B1. The flag
  // makes it go on and find A1 too.
  EXPECT_EQ(Box::GetChildObjects<engine::Light>(root->transform).size(), 2u);
  EXPECT_EQ(Box::GetChildObjects<engine::Light>(root->transform, {}, true).size(), 3u);
  engine::Transform* b1 = Box::FindDeepChild(root->transform, "B1");
  // B1 has a Light itself, but the search starts above it, and B has none.
  EXPECT_EQ(Box::GetParentObject<engine::Light>(b1)->object, root);
  EXPECT_TRUE(Box::RayCastHit({540, 960}, b1->object));
  EXPECT_FALSE(Box::RayCastHit({0, 0}, b1->object));
  b1->object->SetLayer(engine::Layers::Find("Ignore Raycast"));
  // Casts skip this layer by default; passing false includes it.
  EXPECT_FALSE(Box::RayCastHit({540, 960}).collider);
  EXPECT_TRUE(Box::RayCastHit({540, 960}, false).collider);
}

}  // namespace
}  // namespace Morvik
