/*
 * Measures the two ways in which content becomes objects: reading a scene from JSON text and
 * copying a template. The Bench types describe their fields to the engine and appear in both.
 * Reading stands beside nlohmann's parser on the same file, copying beside plain structs that are
 * allocated with the same kinds of fields.
 */
#include <filesystem>
#include <nlohmann/json.hpp>

#include "Compare.h"
#include "engine/content/ContentReader.h"
#include "engine/content/Resources.h"
#include "engine/files/FileSystem.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneLoad.h"

namespace engine {
namespace {

// A plain object inside a component; the scene text writes it in place, as the value of "load".
class BenchLoad : public Object {
 public:
  float min = 0;
  float current = 1;
  float max = 1;

  // The names given here are the keys in the text of SceneOf, so both must be changed together.
  static void Describe(engine::Type& type) {
    type.Field("min", &BenchLoad::min);
    type.Field("current", &BenchLoad::current);
    type.Field("max", &BenchLoad::max);
  }
};
ENGINE_TYPE(BenchLoad)

class BenchHook : public Component {
 public:
  int32_t strength = 12;
  engine::Color color;
  // Points back at the object that holds the crane, while the crane points at its hook: reading
  // and copying have to cope with references in both directions.
  Ref<SceneObject> crane;

  static void Describe(engine::Type& type) {
    type.Field("strength", &BenchHook::strength);
    type.Field("color", &BenchHook::color);
    type.Field("crane", &BenchHook::crane);
  }
};
ENGINE_TYPE(BenchHook)

class BenchCrane : public Component {
 public:
  float speed = 2;
  int32_t count = 0;
  std::string title;
  bool isOld = false;
  Vector3 reach;
  Ref<BenchLoad> load;
  Ref<BenchHook> hook;
  std::vector<int32_t> weights;

  static void Describe(engine::Type& type) {
    type.Field("speed", &BenchCrane::speed);
    type.Field("count", &BenchCrane::count);
    type.Field("title", &BenchCrane::title);
    type.Field("isOld", &BenchCrane::isOld);
    type.Field("reach", &BenchCrane::reach);
    type.Field("load", &BenchCrane::load);
    type.Field("hook", &BenchCrane::hook);
    type.Field("weights", &BenchCrane::weights);
  }
};
ENGINE_TYPE(BenchCrane)

// As people write it: every object with a placement and a component or two, in lines.
std::string SceneOf(size_t bytes) {
  // Adds whole objects until the size is reached, so the text ends up a little longer than asked.
  std::string text = "{\n  \"objects\": {";
  for (int i = 0; text.size() < bytes; i++) {
    text += i == 0 ? "" : ",";
    // Each N becomes the number: for i = 7 the object is "Crane 7" with the count 7 and the title
    // "label_crane_7". No key or value in the template may therefore contain another capital N.
    text += Text::Replace(R"(
    "Crane N": {
      "tag": "Machine",
      "Transform": {"position": [N, 0.5, 12.25], "rotation": [0, 90, 0]},
      "BenchCrane": {
        "speed": 2.5,
        "count": N,
        "title": "label_crane_N",
        "isOld": true,
        "reach": [1.5, 2, 0],
        "load": {"min": 0, "current": 1.5, "max": 10},
        "hook": "Hook",
        "weights": [1, 2, 3, 4]
      },
      "children": {
        "Hook": {
          "Transform": {"position": [0, -5, 0]},
          "BenchHook": {"strength": 30, "color": "#ffcc00", "crane": "Crane N"}
        }
      }
    })",
                          "N", std::to_string(i));
  }
  return text + "\n  }\n}\n";
}

// 5 MB of scenes, from the file to complete objects, beside the library's own tree of the same text.
void ReadContent(benchmark::State& state) {
  const std::string folder = std::filesystem::temp_directory_path().string() + "/ContentBenchmark";
  const std::string file = folder + "/Scene.json";
  const std::string text = SceneOf(5'000'000);
  FileSystem::Replace(file, text);
  Client client;
  Compare(
      state, 1,
      [&] {
        // A scene that can't be read would look very fast, so the benchmark is marked as failed.
        if (!New<SceneLoad>("Scene", file, false)->Read()) state.SkipWithError("The scene is broken");
        client.records.Sweep();  // ends it, as the library's tree ends too
      },
      [&] {
        // Reads the file anew each time, since the other side starts from the file as well.
        std::string read;
        FileSystem::Read(file, read);
        benchmark::DoNotOptimize(nlohmann::json::parse(read));
      });
  std::filesystem::remove_all(folder);
}
COMPARISON(ReadContent)->Name("Content/Read5MB");

// What a copy must make at least: the objects with their fields, nothing around them.
struct BareLoad {
  float min = 0, current = 1, max = 1;
};
// The virtual destructor lets a list of base pointers destroy cranes and hooks correctly.
struct BareComponent {
  virtual ~BareComponent() = default;
};
struct BareCrane : BareComponent {
  float speed = 2;
  int32_t count = 0;
  std::string title = "label_crane";
  bool isOld = false;
  Vector3 reach;
  // One more allocation per crane, for the object that the field holds.
  std::shared_ptr<BareLoad> load = std::make_shared<BareLoad>();
  BareComponent* hook = nullptr;
  std::vector<int32_t> weights{1, 2, 3, 4};
};
struct BareHook : BareComponent {
  int32_t strength = 12;
  engine::Color color;
  void* crane = nullptr;
};
struct BareObject {
  std::string name = "Part";
  std::string tag;
  Vector3 position, scale;
  Quaternion rotation;
  std::vector<std::unique_ptr<BareComponent>> components;
  std::vector<std::unique_ptr<BareObject>> children;
};

// 1,000 copies of a template of 10 objects and 20 components, in the scene and switched on.
void CopyTemplates(benchmark::State& state) {
  constexpr int64_t copies = 1000;
  Client client;
  SceneObject* root = nullptr;
  // Ten objects with a crane and a hook each; the first becomes the root and the other nine enter
  // below it.
  for (int i = 0; i < 10; i++) {
    SceneObject* object = SceneObject::CreateTemplate("Part");
    auto* crane = object->Add<BenchCrane>();
    auto* hook = object->Add<BenchHook>();
    crane->title = "label_crane";
    crane->weights = {1, 2, 3, 4};
    crane->hook = hook;
    hook->crane = object;
    // Both branches have to be void, hence the cast around the assignment.
    root ? object->Enter(root->transform) : void(root = object);
  }
  SceneObject* place = SceneObject::Create("Place");
  Compare(
      state, copies,
      [&] {
        for (int i = 0; i < copies; i++) Instantiate(root, place->transform);
        // Takes all copies away with their parent, so that they don't pile up from run to run. The
        // lambda holds the variable by reference and finds the new place next time.
        Scenes::Destroy(place);
        place = SceneObject::Create("Place");
        client.Frame(0);
      },
      [&] {
        std::vector<std::unique_ptr<BareObject>> all;
        for (int i = 0; i < copies * 10; i++) {
          auto object = std::make_unique<BareObject>();
          object->components.push_back(std::make_unique<BareCrane>());
          object->components.push_back(std::make_unique<BareHook>());
          // Every tenth object starts a new copy and the next nine become its children: 0 is a
          // root, 1 to 9 hang below it, 10 is the next root.
          if (i % 10 == 0) {
            all.push_back(std::move(object));
          } else {
            all.back()->children.push_back(std::move(object));
          }
        }
      });
  SceneObject::FreeTemplate(root);
}
COMPARISON(CopyTemplates)->Name("Content/CopyTemplate");

}  // namespace
}  // namespace engine
