/*
 * Follows content from JSON text to live objects. Small described types stand in for those of a
 * game; the tests write files that use them, load the templates through Resources, and copy them
 * with Instantiate. They fix how references are led to the right object, how one template is laid
 * over another, in which folders a path is looked up, and how long loaded things live. Wrong input
 * must be told once with its place while the rest of the file is used. The tests make their own
 * folder and Client, so what one has loaded doesn't reach the next.
 */
#include <gmock/gmock.h>

#include "engine/content/Asset.h"
#include "engine/content/ContentChecker.h"
#include "engine/content/Fields.h"
#include "engine/content/Resources.h"
#include "engine/maths/Curve.h"
#include "engine/objects/Event.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/ExpectedError.h"

namespace engine {
namespace {

using testing::ElementsAre;

// JSON gives the name, as in "kind": "Tall". An unknown name is answered with the list of these.
ENGINE_ENUM(CraneKind, int32_t, Small = 1, Tall = 5)

// A record that fields refer to.
class Load : public Object {
 public:
  // Tests count on these defaults: {"max": 10} leaves min at 0 and current at 1.
  float min = 0;
  float current = 1;
  float max = 1;

  static void Describe(engine::Type& type) {
    type.Field("min", &Load::min);
    type.Field("current", &Load::current);
    type.Field("max", &Load::max);
  }
};
ENGINE_TYPE(Load)

class HeavyLoad : public Load {
 public:
  // Reached through {"class": "HeavyLoad"} in a field of type Ref<Load>. A class that isn't a
  // Load, such as Hook, is refused there.
  int32_t pieces = 1;
  static void Describe(engine::Type& type) { type.Field("pieces", &HeavyLoad::pieces); }
};
ENGINE_TYPE(HeavyLoad)

struct Rope {
  std::string name;
  int32_t length = 3;
  // Made even when the JSON says nothing of it, so a rope written as {"name": "a"} still has a
  // load with max 1.
  Ref<Load> load;
  static void Describe(engine::Type& type) {
    // The order of these lines is the order in which a list fills a Rope: ["b", 8] sets name to b
    // and length to 8. Moving a line changes what such files mean.
    type.Field("name", &Rope::name);
    type.Field("length", &Rope::length);
    type.Field("load", &Rope::load);
  }
};

class Paint : public Asset {
 public:
  Color color;
  // May name the paint's own file. Loading has to find the paint that is already being made, or it
  // would go round without end.
  Ref<Paint> next;
  static void Describe(engine::Type& type) {
    type.Field("color", &Paint::color);
    type.Field("next", &Paint::next);
  }
};
ENGINE_TYPE(Paint)

class Hook : public Component {
 public:
  int32_t strength = 12;
  // Notes the calls in their order. It isn't described, so a file can't set it and the list of
  // known fields shows just enabled and strength.
  std::vector<std::string> heard;

  void Open() { heard.push_back("open"); }
  // The cast makes 30.0 into "turn 30"; std::to_string of a float would write "turn 30.000000".
  void Turn(float angle) { heard.push_back("turn " + std::to_string(static_cast<int>(angle))); }
  void Say(const std::string& text) { heard.push_back(text); }
  static void Describe(engine::Type& type) {
    type.Field("strength", &Hook::strength);
    // A file can name a method for an event once it is described here. Hook.Shut is refused for
    // the lack of such a line.
    type.Method("Open", &Hook::Open);
    type.Method("Turn", &Hook::Turn);
    type.Method("Say", &Hook::Say);
  }
};
ENGINE_TYPE(Hook)

class ContentCrane : public Component {
 public:
  float speed = 2;
  bool isOld = false;
  std::string title;
  CraneKind kind = CraneKind::Small;
  Vector3 reach;
  Color color;
  Curve lift;
  Ref<Load> load;
  Rope rope;
  std::vector<Rope> spares;
  std::vector<int32_t> weights;
  std::vector<Ref<Load>> loads;
  Ref<Hook> hook;
  Ref<SceneObject> house;
  Ref<Paint> paint;
  // Gives a float to its listeners. Turn can take it and Open needs nothing, but Say wants a text,
  // which the file must then supply itself, as in {"Arm/Hook.Say": "now"}.
  engine::Event<float> turned;

  bool hadLoad = false;
  // Keeps what was there at this moment. The copies must find their load already set, so
  // Instantiate has to fill the fields before it calls this; on the loaded template the flag stays
  // false.
  void WhenCreated() override { hadLoad = load != nullptr; }

  static void Describe(engine::Type& type) {
    type.Field("speed", &ContentCrane::speed);
    type.Field("isOld", &ContentCrane::isOld);
    type.Field("title", &ContentCrane::title);
    type.Field("kind", &ContentCrane::kind);
    type.Field("reach", &ContentCrane::reach);
    type.Field("color", &ContentCrane::color);
    type.Field("lift", &ContentCrane::lift);
    type.Field("load", &ContentCrane::load);
    type.Field("rope", &ContentCrane::rope);
    type.Field("spares", &ContentCrane::spares);
    type.Field("weights", &ContentCrane::weights);
    type.Field("loads", &ContentCrane::loads);
    type.Field("hook", &ContentCrane::hook);
    type.Field("house", &ContentCrane::house);
    type.Field("paint", &ContentCrane::paint);
    type.Field("turned", &ContentCrane::turned);
  }
};
ENGINE_TYPE(ContentCrane)

constexpr std::string_view crane = R"({
  "tag": "Machine",
  "layer": 3,
  "Transform": {"position": [1, 2, 3], "rotation": {"y": 90}},
  "ContentCrane": {
    "speed": 3.5,
    "isOld": true,
    "title": "label \"crane\"",
    "kind": "Tall",
    "reach": {"y": 7},
    "color": "#ff8000",
    "lift": [[0, 1], [2, 5]],
    "load": {"max": 10},
    "rope": {"name": "main", "load": {"current": 4}},
    "spares": [{"name": "a"}, ["b", 8]],
    "weights": [1, 2, 3],
    "loads": [{"min": 1}, {"class": "HeavyLoad", "pieces": 6}],
    "hook": "Arm/Hook",
    "house": "House",
    "paint": "Paints/Yellow",
    "turned": ["Arm/Hook.Open", "Arm/Hook.Turn", {"Arm/Hook.Say": "now"}, {"House.SetActive": false},
               "Hook.Open", "Arm/Hook.Hook.Open"]
  },
  "Hook": {},
  "children": {
    "Arm": {"children": {"Hook": {"Hook": {"strength": 20}}}},
    "House": {}
  }
})";

TEST(Content, MakesTemplatesWithAllKindsOfFields) {
  ContentFolder content;
  content.Write("common/Machines/Crane.json", crane);
  content.Write("common/Paints/Yellow.json",
                R"({"class": "Paint", "color": [1, 1, 0], "next": "Paints/Yellow"})");
  Client client(content.Settings());
  LogRecorder log;
  auto* loaded = Resources::Load<ContentCrane>("Machines/Crane");
  EXPECT_EQ(content.Lines(log), "");
  ASSERT_TRUE(loaded);
  // The component and its object come from one load of the file, so asking for either class leads
  // to the same object.
  EXPECT_EQ(loaded->object, Resources::Load<SceneObject>("Machines/Crane"));
  EXPECT_EQ(loaded->object->name, "Crane");
  EXPECT_FALSE(loaded->hadLoad);

  // A copy, and a copy of that: all must hold for both.
  SceneObject* yard = SceneObject::Create("Yard");
  // Lifts the parent so that local and world position differ: the file's [1, 2, 3] must come out
  // as 1, 12, 3 in the world.
  yard->transform->SetPosition({0, 10, 0});
  ContentCrane* made = Instantiate(loaded, yard->transform);
  for (ContentCrane* crane : {made, Instantiate(made, yard->transform)}) {
    SCOPED_TRACE(crane->object->name);
    EXPECT_TRUE(crane->hadLoad);
    EXPECT_EQ(crane->object->tag, "Machine");
    EXPECT_EQ(crane->object->Layer(), 3);
    EXPECT_EQ(crane->transform->Position(), (Vector3{1, 12, 3}));
    EXPECT_NEAR(crane->transform->EulerAngles().y, 90, 0.001f);
    EXPECT_EQ(crane->speed, 3.5f);
    EXPECT_TRUE(crane->isOld);
    EXPECT_EQ(crane->title, "label \"crane\"");
    EXPECT_EQ(crane->kind, CraneKind::Tall);
    EXPECT_EQ(crane->reach, (Vector3{0, 7, 0}));
    // 80 in hexadecimal is 128, hence 128 / 255 for green. The text gives no alpha, which is then
    // 1.
    EXPECT_EQ(crane->color, (Color{1, 128 / 255.0f, 0, 1}));
    // Halfway between the keys (0, 1) and (2, 5), so 3.
    EXPECT_EQ(crane->lift.At(1), 3);
    EXPECT_EQ(crane->load->current, 1);
    EXPECT_EQ(crane->load->max, 10);
    EXPECT_EQ(crane->rope.load->current, 4);
    ASSERT_EQ(crane->spares.size(), 2u);
    EXPECT_EQ(crane->spares[1].length, 8);
    // The first spare names no load and gets one with the defaults.
    EXPECT_EQ(crane->spares[0].load->max, 1);
    EXPECT_THAT(crane->weights, ElementsAre(1, 2, 3));
    ASSERT_EQ(crane->loads.size(), 2u);
    // The entry keeps its own class through both copies and isn't cut down to a Load.
    EXPECT_EQ(As<HeavyLoad>(crane->loads[1].Get())->pieces, 6);
    // An asset has a file and is shared by all copies, unlike the loads written inside the crane.
    EXPECT_EQ(crane->paint, Resources::Load<Paint>("Paints/Yellow"));
    EXPECT_EQ(crane->paint->next, crane->paint);

    Hook* hook = crane->transform->Find("Arm/Hook")->object->Get<Hook>();
    EXPECT_EQ(hook->strength, 20);
    // "Arm/Hook" is looked up from the crane's object. In a copy it must be the copy's own child,
    // not the one in the template.
    EXPECT_EQ(crane->hook, hook);
    EXPECT_EQ(crane->house, crane->transform->Find("House")->object);
    // Calls the six entries in the order of the file. Four go to the hook at Arm/Hook: open, turn
    // 30, now and, from "Arm/Hook.Hook.Open", open again. One switches the house off. "Hook.Open"
    // has no path of that kind and finds the Hook component on the crane itself.
    crane->turned(30);
    EXPECT_THAT(hook->heard, ElementsAre("open", "turn 30", "now", "open"));
    EXPECT_THAT(crane->object->Get<Hook>()->heard, ElementsAre("open")) << "by its class";
    EXPECT_FALSE(crane->house->IsActive());
    hook->heard.clear();
    crane->house->SetActive(true);
  }
  EXPECT_EQ(made->object->name, "Crane(Clone)");
  EXPECT_NE(made->load, loaded->load);
}

TEST(Instantiate, CopiesWhatIsLive) {
  Client client;
  SceneObject* yard = SceneObject::Create("Yard");
  yard->transform->SetLocalPosition({10, 0, 0});
  // The yard is moved and turned so that a copy keeping its world place would show other local
  // values than 1, 2, 3.
  yard->transform->SetLocalEulerAngles({0, 90, 0});
  auto* crane = SceneObject::Create("Crane")->Add<ContentCrane>();
  auto* hook = SceneObject::Create("Hook", crane->transform)->Add<Hook>();
  // A second Hook on the same object: a reference to it must lead to the second one in the copy,
  // not to the first of the class.
  auto* other = hook->object->Add<Hook>();
  SceneObject* outside = SceneObject::Create("Outside");
  crane->transform->SetLocalPosition({1, 2, 3});
  crane->hook = other;
  // Lies outside of what is copied, so the copy goes on referring to the very same object.
  crane->house = outside;
  // Two fields hold one record. The copy must again have one record for both, and not one for
  // each.
  crane->rope.load = crane->load;
  crane->turned.Add(hook, &Hook::Turn);
  crane->SetEnabled(false);

  ContentCrane* copy = Instantiate(crane, yard->transform);
  EXPECT_EQ(copy->transform->LocalPosition(), (Vector3{1, 2, 3}));
  EXPECT_EQ(copy->hook, copy->object->GetAllBelow<Hook>()[1]);
  EXPECT_EQ(copy->house, outside);
  EXPECT_NE(copy->load, crane->load);
  EXPECT_EQ(copy->rope.load, copy->load) << "as shared as in the original";
  EXPECT_TRUE(copy->turned.IsEmpty()) << "what code listens to stays with the original";
  EXPECT_FALSE(copy->IsEnabled());

  Ref<Hook> second = other;
  // Position and rotation are meant in the world, although the parent is moved and turned. The
  // tolerances allow for the rounding on the way through the parent's space.
  Hook* posed = Instantiate(second, Vector3{1, 1, 1}, Quaternion::Identity(), yard->transform);
  // What comes back is the copy of the component that was passed in, here the second Hook, which
  // stands at index 2 on its object.
  EXPECT_EQ(posed, posed->object->Components()[2]);
  EXPECT_LT(posed->transform->Position().DistanceTo({1, 1, 1}), 1e-5f);
  EXPECT_LT(posed->transform->Rotation().AngleTo(Quaternion::Identity()), 0.01f);
  EXPECT_EQ(posed->transform->Parent(), yard->transform);
}

// Each fault is told with its place, by the checker and at run time, and the rest of the file is still used.
TEST(Content, TellsWhatIsWrongAndGoesOn) {
  struct Case {
    std::string_view text;  // of a template
    std::string_view line;  // without the file's name
  };
  // Lines and columns count from 1. An unknown or doubled name is placed at the name, a wrong
  // value at the value: in {"Hook": {"strength": "x"}} the name starts at column 11 and "x" at 23.
  // Each text also has a Hook that can be used, since the loop below loads the file as a Hook and
  // expects to get one.
  const Case cases[] = {
      {"{\n  \"Hook\": {},\n  \"Hok\": {}\n}", "3:3: There is no Component \"Hok\""},
      {"{\"Hook\": {}, \"Transfrom\": {\"position\": [1, 2, 3]}}",
       "1:14: There is no Component \"Transfrom\""},
      {"{\"Hook\": {\"strenght\": 3}}", "1:11: Hook has no field \"strenght\", but: enabled, strength"},
      {"{\"Hook\": {\"strength\": \"x\"}}",
       "1:23: A whole number or the name of a sound belongs here, not \"x\""},
      {"{\"Hook\": {\"strength\": 3000000000}}",
       "1:23: A whole number of 32 bits belongs here, not 3000000000"},
      {"{\"Hook\": {\"strength\": 3, \"strength\": 4}}", "1:26: \"strength\" stands here twice"},
      {"{\"Hook\": {}, \"ContentCrane\": {\"speed\": true }}", "1:40: A number belongs here, not true"},
      {"{\"Hook\": {}, \"ContentCrane\": {\"kind\": \"Tal\"}}",
       "1:39: CraneKind has no value \"Tal\", but: Small, Tall"},
      {"{\"Hook\": {}, \"ContentCrane\": {\"reach\": [1]}}", "1:40: 3 numbers belong here, not 1"},
      {"{\"Hook\": {}, \"ContentCrane\": {\"hook\": \"Arm\"}}", "1:39: There is no Hook \"Arm\""},
      {"{\"Hook\": {}, \"ContentCrane\": {\"paint\": \"Paints/Red\"}}",
       "1:40: There is no Paint \"Paints/Red\""},
      {"{\"Hook\": {}, \"ContentCrane\": {\"paint\": \"../common/Paints/Yellow\"}}",
       "1:40: There is no Paint \"../common/Paints/Yellow\""},
      {"{\"Hook\": {}, \"ContentCrane\": {\"load\": {\"class\": \"Hook\"}}}",
       "1:49: There is no Load \"Hook\""},
      {"{\"Hook\": {}, \"ContentCrane\": {\"turned\": \"Hook.Shut\"}}",
       "1:41: Hook has no described method \"Shut\""},
      {"{\"Hook\": {}, \"ContentCrane\": {\"turned\": \"Hok.Open\"}}",
       "1:41: Nothing here can be called \"Hok.Open\""},
      {"{\"Hook\": {}, \"ContentCrane\": {\"turned\": \"Hook.Say\"}}",
       "1:41: Hook.Say takes a text, which this event doesn't give"},
      {"{\"Hook\": {}, \"ContentCrane\": {\"turned\": {\"Hook.Turn\": \"x\"}}}",
       "1:55: A number belongs here, not \"x\""},
      {"{\"Hook\": {}, \"tags\": \"x\"}",
       "1:14: An object has no \"tags\", but: tag, layer, active, children, template, repeat, scatter"},
      {"{\"Hook\": {}, \"children\": {\"Arm\": {\"template\": \"Arm\"}}}",
       "1:47: There is no template \"Arm\""},
      {"{\"Hook\": {}, \"children\": {\"Arm\": {\"template\": \"Test\"}}}",
       "1:47: A template can't be part of itself: Test > Test"},
  };
  for (const Case& each : cases) {
    SCOPED_TRACE(each.text);
    ContentFolder content;
    content.Write("common/Test.json", each.text);
    const std::string line = "common/Test.json:" + std::string(each.line);
    // The checker needs no Client and gives the whole path. ElementsAre also makes sure that one
    // mistake doesn't bring others after it.
    EXPECT_THAT(ContentChecker::Check(content.Path()), ElementsAre(content.Path() + "/" + line));
    Client client(content.Settings());
    LogRecorder log;
    EXPECT_TRUE(Resources::Load<Hook>("Test"));
    // The second load finds the template already made and must not tell the fault again.
    EXPECT_TRUE(Resources::Load<Hook>("Test"));
    EXPECT_EQ(content.Lines(log), "Error: " + line + "\n") << "once";
  }
}

TEST(Content, BuildsTemplatesOnOthers) {
  ContentFolder content;
  content.Write("common/Arm.json", R"({
    "Transform": {"position": [1, 2, 3]},
    "ContentCrane": {"speed": 5, "load": {"min": 1, "max": 9}, "weights": [1, 2], "hook": "Hook", "turned": "Hook.Open"},
    "children": {"Hook": {"Hook": {}}, "Bolt": [{"tag": "a"}, {"tag": "b"}]}
  })");
  // Fields are merged one by one: "y": 7 keeps x and z, and the new max keeps min. A plain list
  // such as weights and the listeners of an event are replaced as a whole.
  content.Write("common/LongArm.json", R"({
    "template": "Arm",
    "Transform": {"position": {"y": 7}},
    "ContentCrane": {"load": {"max": 20}, "weights": [3], "turned": "Hook.Turn"},
    "Hook": {"strength": 1},
    "children": {"Hook": {"Hook": {"strength": 2}}, "Bolt": [{}, {"tag": "c"}, {"tag": "d"}], "Nut": {}}
  })");
  Client client(content.Settings());
  LogRecorder log;
  auto* arm = Resources::Load<ContentCrane>("LongArm");
  EXPECT_EQ(content.Lines(log), "");
  ASSERT_TRUE(arm);
  EXPECT_EQ(arm->object->name, "LongArm");
  EXPECT_EQ(arm->transform->LocalPosition(), (Vector3{1, 7, 3}));
  EXPECT_EQ(arm->speed, 5);
  EXPECT_EQ(arm->load->min, 1);
  EXPECT_EQ(arm->load->max, 20);
  EXPECT_THAT(arm->weights, ElementsAre(3));
  EXPECT_EQ(arm->object->Get<Hook>()->strength, 1);
  // The long arm now has a Hook of its own too, with strength 1. The reference from the template
  // still means the child of that name, with strength 2.
  EXPECT_EQ(arm->hook->object->name, "Hook");
  EXPECT_EQ(arm->hook->strength, 2);
  arm->turned(4);
  // The listener of the template is gone, otherwise "open" would stand before this.
  EXPECT_THAT(arm->hook->heard, ElementsAre("turn 4"));
  std::string tags;
  for (Transform* bolt : arm->transform->FindAllBelow("Bolt")) tags += bolt->object->tag;
  // Children of one name are matched by their order: the first Bolt changes nothing and keeps a,
  // the second turns b into c, and the third is added with d.
  EXPECT_EQ(tags, "acd");
  // One Hook, three Bolts and the Nut. The Hook is merged into that of the template, not added
  // beside it.
  EXPECT_EQ(arm->transform->ChildCount(), 5);
  EXPECT_EQ(Resources::Load<ContentCrane>("Arm")->load->max, 9) << "the other one stays as it was";
}

// A house shows a crane; the crane knows the template of its house.
TEST(Content, MayReferInCircles) {
  ContentFolder content;
  // A reference, unlike "template", doesn't make the house a part of the crane, so this circle can
  // end. Whichever file comes first, the other has to refer to something that is still being
  // loaded.
  content.Write("common/Crane.json", R"({"ContentCrane": {"house": "House"}})");
  content.Write("common/House.json", R"({"children": {"Model": {"template": "Crane"}}})");
  for (const char* first : {"Crane", "House"}) {
    // A new Client for each round, so that the order of loading really differs.
    Client client(content.Settings());
    LogRecorder log;
    ASSERT_TRUE(Resources::Load<SceneObject>(first));
    auto* house = Resources::Load<SceneObject>("House");
    EXPECT_EQ(Resources::Load<ContentCrane>("Crane")->house, house);
    EXPECT_EQ(house->GetBelow<ContentCrane>(true)->house, house) << "the one in the house too";
    EXPECT_EQ(content.Lines(log), "");
  }
}

TEST(Resources, LooksInTheProjectFirst) {
  ContentFolder content;
  content.Write("common/Items/Coin.json", R"({"tag": "common"})");
  content.Write("common/Items/Bell.json", R"({"Hook": {"strength": 1}})");
  content.Write("common/Items/Sub/Deep.json", "{}");
  content.Write("common/Items/notes.txt", "");
  content.Write("common/Items/Scene.json", R"({"objects": {}})");
  content.Write("farm/Items/Coin.json", R"({"tag": "farm"})");
  content.Write("farm/Items/Anvil.json", R"({"Hook": {"strength": 2}})");
  content.Write("farm/Items/Red.json", R"({"class": "Paint"})");
  Client client(content.Settings("farm"));
  LogRecorder log;
  // Both folders have a Coin. The one of the project wins as a whole, and tags are not mixed.
  EXPECT_EQ(Resources::Load<SceneObject>("Items/Coin")->tag, "farm");
  std::vector<std::string> names;
  for (SceneObject* item : Resources::LoadAll<SceneObject>("Items")) names.push_back(item->name);
  // Both folders are joined and sorted by name, with Coin in it once. What lies in Sub, the text
  // file, the scene and the paint are passed over without a line in the log.
  EXPECT_THAT(names, ElementsAre("Anvil", "Bell", "Coin"));
  std::vector<int32_t> strengths;
  for (Hook* hook : Resources::LoadAll<Hook>("Items")) strengths.push_back(hook->strength);
  // Anvil has 2 and Bell has 1. The Coin has no Hook and is left out.
  EXPECT_THAT(strengths, ElementsAre(2, 1));
  EXPECT_EQ(Resources::LoadAll<Paint>("Items").size(), 1u);
  EXPECT_TRUE(Resources::LoadAll<Paint>("Nowhere").empty());
  EXPECT_EQ(content.Lines(log), "");

  // A missing file, a scene, a path that climbs, one from the root, and an empty one. The third
  // would lead to the Coin on a disk but is refused all the same. Each is asked for twice and told
  // once.
  for (const char* path : {"Items/Copper", "Items/Scene", "Items/../Items/Coin", "/etc/passwd", ""}) {
    EXPECT_FALSE(Resources::Load<SceneObject>(path));
    EXPECT_FALSE(Resources::Load<SceneObject>(path));
  }
  EXPECT_EQ(log.Lines().size(), 5u) << "one line each";
  EXPECT_EQ(log.Count("There is no SceneObject \"Items/Copper\""), 1);
}

TEST(Resources, LookIntoTheProjectOnWhichAnotherIsBased) {
  ContentFolder content;
  for (const char* folder : {"common", "farm", "vineyard"}) {
    const std::string own = std::string(R"({"tag": ")") + folder + "\"}";
    // The vineyard gets no Barn, so that the search has to go on to the farm.
    if (std::string(folder) != "vineyard") content.Write(std::string(folder) + "/Barn.json", own);
    content.Write(std::string(folder) + "/Gate.json", own);
  }
  content.Write("common/Well.json", R"({"tag": "common"})");
  // Puts the farm between the vineyard and common in the search.
  content.Write("vineyard/project.json", R"({"class": "Project", "basedOn": "farm"})");
  content.Write("vineyard/Barns/Large.json", R"({"template": "farm:Gate"})");
  Client client(content.Settings("vineyard"));
  // A prefix tells where the search starts, not where it ends: "farm:Gate" passes over the
  // vineyard's Gate, while "farm:Well" isn't in the farm and is found in common.
  const std::pair<const char*, const char*> wanted[] = {
      {"Gate", "vineyard"},      {"Barn", "farm"},        {"Well", "common"},     {"farm:Gate", "farm"},
      {"common:Gate", "common"}, {"Barns/Large", "farm"}, {"farm:Well", "common"}};
  for (const auto& [path, tag] : wanted) EXPECT_EQ(Resources::Load<SceneObject>(path)->tag, tag) << path;
}

TEST(Resources, StayUsableAfterTheirRelease) {
  ContentFolder content;
  content.Write("common/Red.json", R"({"class": "Paint", "color": "#ff0000"})");
  Client client(content.Settings());
  Ref<Paint> held = Resources::Load<Paint>("Red");
  Resources::Release(held);
  // A frame runs before each look, so that what a release lets go of in a frame would be gone by
  // then. Here held still keeps the paint.
  client.Frame(0.02);
  EXPECT_EQ(held->color, Color::Red());
  EXPECT_EQ(Resources::Load<Paint>("Red"), held) << "the same one";
  // A Link sees the paint without keeping it, so it can tell below whether something else does.
  Link<Paint> seen = held;
  held = nullptr;
  client.Frame(0.02);
  EXPECT_TRUE(seen) << "kept since it was loaded again";
  Resources::ReleaseAll();
  client.Frame(0.02);
  EXPECT_FALSE(seen);
  // The old paint is gone, so this one is read from the file again.
  EXPECT_EQ(Resources::Load<Paint>("Red")->color, Color::Red());
}

// Refers to other templates.
class Depot : public Component {
 public:
  // Lies in the vector by value, so its references move whenever the vector grows or is filled
  // anew.
  struct Bay {
    Ref<SceneObject> load;
    Ref<Paint> paint;
    static void Describe(engine::Type& type) {
      type.Field("load", &Bay::load);
      type.Field("paint", &Bay::paint);
    }
  };

  Ref<SceneObject> load;
  std::vector<Bay> bays;

  static void Describe(engine::Type& type) {
    type.Field("load", &Depot::load);
    type.Field("bays", &Depot::bays);
  }
  // Lets a test compare all the fields in one text, with references shown by name and empty ones
  // as none.
  std::string ToString() override { return Fields::ToText(this); }
};
ENGINE_TYPE(Depot)

void WriteDepot(ContentFolder& content) {
  content.Write("common/Crate.json", "{}");
  content.Write("common/Red.json", R"({"class": "Paint"})");
  content.Write("common/Depot.json",
                R"({"Depot": {"load": "Crate", "bays": [{"load": "Crate", "paint": "Red"}]}})");
}

TEST(Content, WhatBuildsOnATemplateIsTheSameWhicheverIsLoadedFirst) {
  // A field that isn't named stays, and null empties it. A list replaces the old one, so [{}]
  // gives one bay with nothing in it, not the template's first bay; "..." keeps the old bays in
  // front. With "template" inside of "Depot", just the component is built on the other, with the
  // same results.
  const struct {
    const char* file;
    const char* fields;
  } cases[] = {
      {R"({"template": "Depot"})", "load: Crate, bays: [{load: Crate, paint: Red}]"},
      {R"({"template": "Depot", "Depot": {"load": null}})", "load: none, bays: [{load: Crate, paint: Red}]"},
      {R"({"template": "Depot", "Depot": {"load": "Sack"}})",
       "load: Sack, bays: [{load: Crate, paint: Red}]"},
      {R"({"template": "Depot", "Depot": {"bays": [{}]}})", "load: Crate, bays: [{load: none, paint: none}]"},
      {R"({"template": "Depot", "Depot": {"bays": ["...", {}]}})",
       "load: Crate, bays: [{load: Crate, paint: Red}, {load: none, paint: none}]"},
      {R"({"Depot": {"template": "Depot"}})", "load: Crate, bays: [{load: Crate, paint: Red}]"},
      {R"({"Depot": {"template": "Depot", "load": null}})", "load: none, bays: [{load: Crate, paint: Red}]"},
  };
  for (const auto& one : cases) {
    // Each file is tried in three orders: its base first, itself first, or the one built on it
    // first. Seven files make 21 rounds.
    for (const char* first : {"Depot", "Second", "Third"}) {
      SCOPED_TRACE(std::string(one.file) + " after " + first);
      ContentFolder content;
      WriteDepot(content);
      content.Write("common/Sack.json", "{}");
      content.Write("common/Second.json", one.file);
      // Adds nothing, so it must show the same fields as Second, now through two steps.
      content.Write("common/Third.json", R"({"template": "Second"})");
      Client client(content.Settings());
      // Called just for what it loads; the results are compared below.
      Resources::Load<Depot>(first);
      for (const char* path : {"Third", "Second"}) {
        EXPECT_EQ(Resources::Load<Depot>(path)->ToString(),
                  std::string("Depot {enabled: True, ") + one.fields + "}")
            << path;
      }
    }
  }
}

// The second list would move the first, in which a reference still waits to be set.
TEST(Content, RefusesToFillAComponentTwice) {
  // One bay against four, so that the size tells at the end which of the two was used.
  const std::string one = R"("Depot": {"bays": [{"load": "Crate"}]})";
  const std::string many = R"("Depot": {"bays": [{}, {}, {}, {}]})";
  // The same component is named twice in three ways: by its own name, by the name of its child,
  // and by a second "children".
  for (const std::string& file : {
           R"({"template": "Depot", )" + one + ", " + many + "}",
           R"({"template": "Yard", "children": {"A": {)" + one + R"(}, "A": {)" + many + "}}}",
           R"({"children": {"A": {)" + one + R"(}}, "children": {"A": {)" + many + "}}}",
       }) {
    SCOPED_TRACE(file);
    ContentFolder content;
    WriteDepot(content);
    content.Write("common/Yard.json", R"({"children": {"A": {"template": "Depot"}}})");
    content.Write("common/Twice.json", file);
    Client client(content.Settings());
    ExpectedError error("stands here twice");
    const Depot* depot = Resources::Load<SceneObject>("Twice")->GetBelow<Depot>(true);
    // The first filling stays whole and its reference is set; the second is told and dropped.
    ASSERT_EQ(depot->bays.size(), 1u);
    EXPECT_EQ(depot->bays[0].load->name, "Crate");
  }
}

TEST(Content, RefusesALayerThatNoMaskHas) {
  ContentFolder content;
  content.Write("common/High.json", R"({"layer": 32})");
  Client client(content.Settings());
  ExpectedError error("This is no layer of an object");
  // The refused layer leaves the object on 0, and the object itself is still loaded.
  EXPECT_EQ(Resources::Load<SceneObject>("High")->Layer(), 0);
}

}  // namespace
}  // namespace engine
