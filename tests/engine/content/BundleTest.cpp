/*
 * Packs folders into bundles, opens them and checks what can be loaded, and that damaged or
 * excessively nested content is refused with a message instead of a crash. Tests write files below
 * "source" for Bundle::Pack or build the bytes with Archive::Write; both go through OpenBytes,
 * which stores them as a file and opens it. Opening a bad file gives null and a log line, whereas
 * packing a bad folder throws.
 */
#include "engine/content/Bundle.h"

#include <gmock/gmock.h>

#include "engine/files/Archive.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/objects/Text.h"
#include "tests/support/ContentFolder.h"

namespace engine {
namespace {

using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;

class BundleTest : public testing::Test {
 protected:
  Bundle* OpenBytes(const std::string& bytes) {
    // Each bundle gets a new name, because opening a path again gives back the bundle that is
    // already open. The first is "packed1", which some checks below rely on.
    const std::string name = "packed" + std::to_string(++count);
    content.Write(name, bytes);
    return Bundle::Open(content.Path() + "/" + name);
  }
  Bundle* OpenPacked() { return OpenBytes(Bundle::Pack(content.Path() + "/source")); }

  ContentFolder content;
  Client client{content.Settings()};
  LogRecorder log;
  int count = 0;
};

TEST_F(BundleTest, HandsOutWhatWasPacked) {
  content.Write("common/Parts/Hat.json", R"({"tag": "built in"})");
  content.Write("source/Parts/Hat.json", R"({"tag": "packed"})");
  content.Write("source/Assets/Units/Soldier.json", R"({
    "MeshRenderer": {"mesh": "Assets/Units/Soldier"}, "children": {"Hat": {"template": "Parts/Hat"}}})");
  content.Write("source/Assets/Units/Soldier.obj", "v 0 0 0\nv 1 0 0\nv 0 1 0\nf 1 2 3\n");
  content.Write("source/Assets/Units/units.logic.json", "{}");
  content.Write("source/Assets/Arena.json",
                R"({"objects": {"Guard": {"template": "Assets/Units/Soldier"}}})");
  EXPECT_FALSE(Resources::Load<SceneObject>("Assets/Units/Soldier"));
  log.Clear();
  Bundle* bundle = OpenPacked();
  ASSERT_TRUE(bundle);
  // With the source gone, whatever loads from here on comes from the packed file.
  std::filesystem::remove_all(content.Path() + "/source");

  // The name differs from the packed path in case and in its extension, .prefab for .json, and is
  // found all the same. The object and the mesh share the path Assets/Units/Soldier; the requested
  // type decides between them.
  auto* soldier = bundle->Load<MeshRenderer>("assets/units/soldier.prefab");
  ASSERT_TRUE(soldier);
  EXPECT_EQ(soldier->transform->Find("Hat")->object->tag, "built in") << "a bundle replaces nothing";
  EXPECT_THAT(bundle->LoadAll<Mesh>(), ElementsAre(Resources::Load<Mesh>("Assets/Units/Soldier")));
  EXPECT_THAT(bundle->LoadAll<MeshRenderer>(), ElementsAre(soldier));
  // Soldier and units.logic; the mesh is no SceneObject and isn't counted.
  EXPECT_EQ(Resources::LoadAll<SceneObject>("Assets/Units").size(), 2u);
  EXPECT_TRUE(bundle->Load<SceneObject>("assets/units/units.logic.prefab"));
  EXPECT_FALSE(bundle->Load<Mesh>("assets/units/units.logic.prefab"));
  EXPECT_FALSE(bundle->Load<SceneObject>("assets/units/nobody.prefab"));
  EXPECT_EQ(Resources::Load<SceneObject>("common:Parts/Hat")->tag, "built in");
  EXPECT_EQ(Bundle::Open(content.Path() + "/packed1"), bundle);

  EXPECT_THAT(bundle->ScenePaths(), ElementsAre("Assets/Arena.json"));
  // Soldier.json is in the bundle but describes an object, not a scene, so there is nothing to
  // load.
  EXPECT_FALSE(bundle->LoadScene("Assets/Units/Soldier.json"));
  const Ref<SceneLoad> load = bundle->LoadScene("Assets/Arena.json");
  client.Run(0.1);
  EXPECT_TRUE(load->IsDone());
  EXPECT_EQ(client.scenes.Name(), "Arena");
  EXPECT_TRUE(client.scenes.First<MeshRenderer>());
  EXPECT_EQ(content.Lines(log), "");
}

TEST_F(BundleTest, RefusesABrokenFileWithOneLine) {
  EXPECT_FALSE(Bundle::Open(content.Path() + "/missing"));
  EXPECT_EQ(content.Lines(log), "");

  const std::string whole = Archive::Write({{"aa/b.json", {"{}"}}, {"aa/c.json", {"{}"}}});
  // Gives a copy of the whole archive with the bytes at one position overwritten.
  const auto with = [&](size_t at, std::string_view bytes) {
    return std::string(whole).replace(at, bytes.size(), bytes);
  };
  std::string deep;
  for (int i = 0; i < 1000; i++) deep += "a/";
  // Each case damages one spot. A count of 1 instead of 2 leaves the second file behind the last
  // one. Position 27 is the b of "aa/b.json", so a c there makes both paths equal. The bytes d1 07
  // are 2001, lowest byte first: the length of a thousand "a/" and the final b.
  std::vector<std::pair<std::string, const char*>> cases = {
      {with(0, "<html>"), "no bundle"},
      {with(8, "\xff\xff\xff\xff"), "cut short"},  // the number of files
      {with(8, "\x01"), "behind its last"},
      {with(12, "\xff\xff\xff\xff"), "cut short"},  // the length of a path
      {with(16, "\xff\xff\xff\x7f"), "cut short"},  // a size
      {with(24, ".."), "leads outside"},
      {with(24, "/"), "leads outside"},
      {with(27, "c"), "same path"},
      {with(12, "\xd1\x07").insert(24, deep + "b"), "too deep"},
  };
  // A file cut at any length, even to nothing, must be refused too.
  for (size_t size = 0; size < whole.size(); size++) cases.push_back({whole.substr(0, size), "It is "});
  for (const auto& [bytes, reason] : cases) {
    log.Clear();
    EXPECT_FALSE(OpenBytes(bytes)) << reason;
    // Exactly one line for each broken file, not a series of follow-up errors.
    EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr(reason)));
  }
  // The undamaged bytes do open, so the refusals above are due to the changes.
  EXPECT_TRUE(OpenBytes(whole));
}

TEST_F(BundleTest, SurvivesContentThatIsNestedAThousandDeep) {
  std::map<std::string, std::string> texts = {
      {"Lists.json", std::string(1000, '[') + std::string(1000, ']')}};
  for (int32_t i = 0; i < 1000; i++) {
    // Each file holds a child made from the next one, so T0 alone pulls in a chain of a thousand
    // templates.
    texts[Text::Format("T{0}.json", i)] =
        R"({"children": {"a": {"template": "T)" + std::to_string(i + 1) + "\"}}}";
  }
  // Fewer files, but each as deep as a file can be.
  for (int32_t i = 0; i < 60; i++) {
    std::string& text = texts[Text::Format("D{0}.json", i)] =
        R"({"template": "D)" + std::to_string(i + 1) + "\"}";
    // Wraps the reference to the next file in 98 levels of children; sixty such files add up to
    // 5880 levels.
    for (int depth = 0; depth < 98; depth++) text = R"({"children": {"a": )" + text + "}}";
  }
  Archive::Files files;
  for (const auto& [path, text] : texts) files[path] = {text};
  Bundle* bundle = OpenBytes(Archive::Write(files));
  EXPECT_FALSE(bundle->Load<SceneObject>("Lists"));
  // The result doesn't matter, only that the call returns and reports the depth.
  bundle->Load<SceneObject>("T0");
  // How many templates report it depends on how much of the stack each of them takes.
  EXPECT_THAT(log.Texts(), Each(HasSubstr("too deep")));
  EXPECT_EQ(log.Count("packed1/Lists.json:1:"), 1);
  EXPECT_GT(log.Count("packed1/T"), 0);
  log.Clear();
  bundle->Load<SceneObject>("D0");
  EXPECT_GT(log.Count("too deep"), 0);
}

TEST_F(BundleTest, PacksNoFolderThatIsMissingOrHoldsBrokenText) {
  // Nothing has been written below "source" yet, so the folder doesn't exist. The next line
  // creates it with a text that breaks off, and the message must name the file and its line.
  EXPECT_THROW(OpenPacked(), std::runtime_error);
  content.Write("source/Cut.json", "{");
  EXPECT_THAT([&] { OpenPacked(); }, testing::ThrowsMessage<std::runtime_error>(HasSubstr("Cut.json:1:")));
}

}  // namespace
}  // namespace engine
