/*
 * Writes small JSON files into a content folder and checks what records, maps, templates and
 * components become of them. The shop project is the current one, so its files are found before
 * those of common with the same name. The tests load through Resources, copy with Instantiate, or
 * ask ContentChecker without loading. Faults reach the log or the checker's list with file, line
 * and column, and the sound rest of a file stays usable.
 */
#include <gmock/gmock.h>

#include "engine/content/ContentChecker.h"
#include "engine/content/Fields.h"
#include "engine/content/Project.h"
#include "engine/content/Resources.h"
#include "engine/objects/Text.h"
#include "engine/scene/Instantiate.h"
#include "tests/support/ContentFolder.h"

namespace engine {
namespace {

ENGINE_ENUM(Aisle, int32_t, Left = 1, Right = 2)

class Ware : public Object {
 public:
  // Described first, so a list such as [3] sets it: the ware then costs 3.
  int32_t price = 1;
  Ref<Project> maker;
  // Named as a Rule in Describe. It adds to faults and throws nothing, and the checker puts the
  // record's place in front of the text.
  void Check(Faults& faults) {
    if (price < 0) faults.push_back("Nobody pays for taking");
  }
  static void Describe(engine::Type& type) {
    type.Field("price", &Ware::price).Field("maker", &Ware::maker).Rule<&Ware::Check>();
  }
};
ENGINE_TYPE(Ware)

class Shelf : public Component {
 public:
  Ref<Ware> best;
  std::vector<Ref<Ware>> wares;
  Map<Aisle, Ref<SceneObject>> signs;
  Map<std::string, int32_t> stock;
  static void Describe(engine::Type& type) {
    type.Field("best", &Shelf::best).Field("wares", &Shelf::wares);
    type.Field("signs", &Shelf::signs).Field("stock", &Shelf::stock);
  }
};
ENGINE_TYPE(Shelf)

class Till : public Component {
 public:
  std::vector<Ref<Ware>> wares;
  static void Describe(engine::Type& type) { type.Field("wares", &Till::wares); }
};
ENGINE_TYPE(Till)

class RottenShelf : public Component {
 public:
  RottenShelf() { throw std::runtime_error("It falls apart"); }
};
ENGINE_TYPE(RottenShelf)

struct Catalogue : testing::Test {
  // Must stand before client, whose settings are taken from this folder: members are built in the
  // order of their declaration.
  ContentFolder content;
  Client client{content.Settings("shop")};
  LogRecorder log;
};

TEST_F(Catalogue, ARecordInAFileIsSharedByAllWhoNameIt) {
  content.Write("common/Tea.json", R"({"class": "Ware", "price": 7})");
  content.Write("common/Shelf.json", R"({"Shelf": {"best": "Tea", "wares": ["Tea", {"price": 2}]}})");
  // "..." stands for the entries of the template's list, so Tea and the ware for 2 come first and
  // [3] adds a third.
  content.Write("shop/Shelf.json",
                R"({"template": "common:Shelf", "Shelf": {"best": {"price": 9}, "wares": ["...", [3]]}})");
  Shelf* original = Resources::Load<Shelf>("Shelf");
  Shelf* copy = Instantiate(original);
  ASSERT_EQ(copy->wares.size(), 3u);
  // A record with a file of its own is shared by pointer even after Instantiate, while one written
  // inside the Shelf is copied with it.
  EXPECT_EQ(copy->wares[0], Resources::Load<Ware>("Tea"));
  EXPECT_NE(copy->wares[1], original->wares[1]);
  EXPECT_EQ(copy->wares[0]->price, 7) << "what differs on one holder leaves the file's record alone";
  // The template names Tea here. A price laid over it makes a separate record, so 9 on this shelf
  // and 7 in Tea hold side by side.
  EXPECT_EQ(copy->best->price, 9);
  EXPECT_EQ(copy->wares[2]->price, 3);
  EXPECT_EQ(content.Lines(log), "");
}

TEST_F(Catalogue, AnotherClassTakesOverTheFieldsThatItHasToo) {
  content.Write("common/Stand.json", R"({"Shelf": {"wares": [[4]], "stock": {"tea": 1}}})");
  // The Till takes wares from the Shelf of the template and adds [5]. It has no stock, and that
  // field is dropped without a fault.
  content.Write("shop/Stand.json", R"({"Till": {"template": "common:Stand", "wares": ["...", [5]]}})");
  const Till* till = Resources::Load<Till>("Stand");
  ASSERT_EQ(till->wares.size(), 2u);
  EXPECT_EQ(till->wares[0]->price, 4);
  EXPECT_FALSE(till->object->Get<Shelf>());
  EXPECT_EQ(content.Lines(log), "");
}

TEST_F(Catalogue, MapsAreReadCopiedAndWritten) {
  content.Write("common/Shelf.json", R"({"children": {"A": {}, "B": {}}, "Shelf": {
"signs": {"Right": "A", "Up": "A", "Left": "B"},
"stock": {"tea": 3, "rice": 4, "tea": 5}}})");
  Shelf* copy = Instantiate(Resources::Load<Shelf>("Shelf"));
  // A reference used as a map's value is led to the copy's own child, as a plain field would be.
  EXPECT_EQ(copy->signs[Aisle::Left]->transform, copy->transform->Find("B"));
  // The first value of a doubled key stays, so tea is 3 and not 5. The keys keep the order of the
  // file.
  EXPECT_THAT(Fields::ToJson(copy), testing::HasSubstr(R"("stock":{"tea":3,"rice":4})"));
  EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::HasSubstr("2:25: \"Up\" is no"),
                                                testing::HasSubstr("3:32: \"tea\" stands here twice")));
}

TEST_F(Catalogue, AClassThatTheTemplateLacksTakesItsVariant) {
  content.Write("common/Stand.json", R"({"Shelf": {}})");
  // The class between name and ending marks the variant, used when Stand.json has no such
  // component. The Shelf still comes from Stand.json.
  content.Write("common/Stand.Till.json", R"({"Till": {}})");
  EXPECT_TRUE(Resources::Load<Till>("Stand"));
  EXPECT_TRUE(Resources::Load<Shelf>("Stand"));
}

TEST_F(Catalogue, TheCheckerAsksTheRulesOfClasses) {
  content.Write("shop/Scenes/boot.json", "{\"objects\": {\"A\": {\"Shelf\": {\"wares\": [[2],\n[-1]]}}}}");
  EXPECT_THAT(ContentChecker::Check(content.Path()),
              testing::ElementsAre(content.Path() + "/shop/Scenes/boot.json:2:1: Nobody pays for taking"));
}

TEST_F(Catalogue, FieldTextsLoseNothing) {
  content.Write("shop/project.json", R"({"class": "Project"})");
  auto *ware = New<Ware>(), *read = New<Ware>();
  ware->maker = Project::Current();
  EXPECT_EQ(Fields::FromJson(read, Fields::ToJson(ware)), "");
  EXPECT_EQ(read->maker, ware->maker);
  EXPECT_NE(Fields::FromJson(read, R"({"price": []})"), "");
  EXPECT_NE(Fields::FromJson(read, R"({"price": ["x"]})"), "");
  EXPECT_EQ(read->price, 1);
}

TEST_F(Catalogue, WhatWouldNeverEndIsRefusedWithOneLine) {
  content.Write("common/T9.json", "{}");
  for (int i = 0; i < 9; i++) {
    // Each of T0 to T8 holds ten children made from the next template, so T0 would grow to 10^9
    // objects at the lowest level alone.
    const std::vector<std::string> ten(10, "{\"template\": \"T" + std::to_string(i + 1) + "\"}");
    content.Write(Text::Format("common/T{0}.json", i),
                  "{\"children\": {\"A\": [" + Text::Join(ten, ",") + "]}}");
  }
  Resources::Load<SceneObject>("T0");
  EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::HasSubstr("at most")));

  for (const std::string length : {"\"NaN\"", "1e-12"}) {
    // Without this the line of the round before would still be there, and ElementsAre wants
    // exactly one.
    log.Clear();
    // Both lengths have five characters, so the second one tells the scenes apart: S5N and S5e.
    const std::string scene = "Scenes/S" + std::to_string(length.size()) + length[1];
    content.Write("common/" + scene + ".json",
                  R"({"objects": {}, "settings": {"stepLength": )" + length + "}}");
    client.scenes.Load(scene);
    client.Frame(1);
    EXPECT_THAT(log.Texts(), testing::ElementsAre(testing::HasSubstr("A step lasts")));
  }
}

TEST_F(Catalogue, AComponentThatCannotBeMadeIsLeftOut) {
  content.Write("common/Stand.json", R"({"RottenShelf": {}, "Till": {}})");
  content.Write("common/Other.json", R"({"template": "Stand"})");
  EXPECT_TRUE(Resources::Load<Till>("Other"));
  // The place is that of the file which names the component, although Other was loaded. It is told
  // once.
  EXPECT_EQ(content.Lines(log), "Error: common/Stand.json:1:2: It falls apart\n");
}

}  // namespace
}  // namespace engine
