/*
 * Loads one JSON template that uses every kind of field the types here describe, and checks it
 * after copying. The types name their fields in Describe(), the reader fills them from the JSON,
 * and Instantiate() makes copies whose references have to point into the copy itself. Assets such
 * as Paint are the exception: all copies share them. Copying a copy must give the same result as
 * copying the loaded template.
 */
#include <gmock/gmock.h>

#include "engine/Asset.h"
#include "engine/Curve.h"
#include "engine/Event.h"
#include "engine/Instantiate.h"
#include "engine/Resources.h"
#include "engine/Type.h"
#include "tests/engine/ContentFolder.h"

namespace engine {
namespace {

using testing::ElementsAre;

// The values leave gaps, so a name read from JSON cannot pass for a position in the list.
ENGINE_ENUM(CraneKind, int32_t, Small = 1, Tall = 5)

// A record that fields refer to.
class Load : public Object {
 public:
  float min = 0;
  float current = 1;
  float max = 1;

  static void Describe(engine::Type& type) {
    type.Field("min", &Load::min);
    type.Field("current", &Load::current);
    type.Field("max", &Load::max);
  }
};
// Registration lets content pick a type by name, as "class" does in the list of loads.
ENGINE_TYPE(Load)

class HeavyLoad : public Load {
 public:
  int32_t pieces = 1;
  // Lists its own field only; those of Load are described there.
  static void Describe(engine::Type& type) { type.Field("pieces", &HeavyLoad::pieces); }
};
ENGINE_TYPE(HeavyLoad)

struct Rope {
  std::string name;
  int32_t length = 3;
  Ref<Load> load;
  static void Describe(engine::Type& type) {
    // The order counts: a rope written as the list ["b", 8] fills the fields in the order they are
    // described, here name and then length.
    type.Field("name", &Rope::name);
    type.Field("length", &Rope::length);
    type.Field("load", &Rope::load);
  }
};

class Paint : public Asset {
 public:
  Color color;
  // The test lets a paint refer to itself, so loading has to cope with a circle.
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
  std::vector<std::string> heard;

  // The three methods stand for three ways to bind an event: without an argument, with the
  // argument of the event, and with a fixed one from the JSON.
  void Open() { heard.push_back("open"); }
  void Turn(float angle) { heard.push_back("turn " + std::to_string(static_cast<int>(angle))); }
  void Say(const std::string& text) { heard.push_back(text); }
  static void Describe(engine::Type& type) {
    type.Field("strength", &Hook::strength);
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
  engine::Event<float> turned;

  // Not described, so content cannot set it. It tells whether the fields were already filled when
  // WhenCreated() ran.
  bool hadLoad = false;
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
    "turned": ["Arm/Hook.Open", "Arm/Hook.Turn", {"Arm/Hook.Say": "now"}, {"House.SetActive": false}]
  },
  "children": {
    "Arm": {"children": {"Hook": {"Hook": {"strength": 20}}}},
    "House": {}
  }
})";

TEST(Content, MakesTemplatesWithAllKindsOfFields) {
  ContentFolder content;
  // Loaded below as "Machines/Crane": the name leaves out the top folder and the extension.
  content.Write("common/Machines/Crane.json", crane);
  content.Write("common/Paints/Yellow.json", R"({"class": "Paint", "color": [1, 1, 0], "next": "Paints/Yellow"})");
  Client client(content.Settings());
  LogRecorder log;
  auto* loaded = Resources::Load<ContentCrane>("Machines/Crane");
  // Anything the reader complains about would be in the log, without the name of the temporary
  // folder.
  EXPECT_EQ(content.Lines(log), "");
  ASSERT_TRUE(loaded);
  EXPECT_EQ(loaded->object, Resources::Load<SceneObject>("Machines/Crane"));
  EXPECT_EQ(loaded->object->name, "Crane");
  // A loaded template is not brought to life; WhenCreated() runs for its copies.
  EXPECT_FALSE(loaded->hadLoad);

  // A copy, and a copy of that: all must hold for both.
  SceneObject* yard = SceneObject::Create("Yard");
  // The copies keep their own position relative to this parent: 10 + 2 gives the height of 12
  // below.
  yard->transform->SetPosition({0, 10, 0});
  ContentCrane* made = Instantiate(loaded, yard->transform);
  // Both copies exist before the loop body runs, so the second is taken from the first while that
  // is still untouched.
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
    // 80 in hexadecimal is 128 of 255, and a color without an alpha part is opaque.
    EXPECT_EQ(crane->color, (Color{1, 128 / 255.0f, 0, 1}));
    // Halfway between the points (0, 1) and (2, 5).
    EXPECT_EQ(crane->lift.At(1), 3);
    // The JSON sets only max, so current keeps the default of its class.
    EXPECT_EQ(crane->load->current, 1);
    EXPECT_EQ(crane->load->max, 10);
    EXPECT_EQ(crane->rope.load->current, 4);
    ASSERT_EQ(crane->spares.size(), 2u);
    EXPECT_EQ(crane->spares[1].length, 8);
    // This rope names no load in the JSON, yet it gets one with default values instead of null.
    EXPECT_EQ(crane->spares[0].load->max, 1);
    EXPECT_THAT(crane->weights, ElementsAre(1, 2, 3));
    ASSERT_EQ(crane->loads.size(), 2u);
    // "class" made this entry a HeavyLoad although the list is declared for Load.
    EXPECT_EQ(As<HeavyLoad>(crane->loads[1].Get())->pieces, 6);
    EXPECT_EQ(crane->paint, Resources::Load<Paint>("Paints/Yellow"));
    EXPECT_EQ(crane->paint->next, crane->paint);

    Hook* hook = crane->transform->Find("Arm/Hook")->object->Get<Hook>();
    EXPECT_EQ(hook->strength, 20);
    // The path was resolved inside the template; in a copy it has to mean the copy's own hook.
    EXPECT_EQ(crane->hook, hook);
    EXPECT_EQ(crane->house, crane->transform->Find("House")->object);
    // One call reaches all four bindings in their order: 30 goes to Turn alone, Say gets its fixed
    // text, and the last one switches the house off.
    crane->turned(30);
    EXPECT_THAT(hook->heard, ElementsAre("open", "turn 30", "now"));
    EXPECT_FALSE(crane->house->IsActive());
    hook->heard.clear();
    crane->house->SetActive(true);
  }
  EXPECT_EQ(made->object->name, "Crane(Clone)");
  // A plain record is copied along with its owner, so changing it in one crane leaves the template
  // alone. The paint above is shared.
  EXPECT_NE(made->load, loaded->load);
}

}  // namespace
}  // namespace engine
