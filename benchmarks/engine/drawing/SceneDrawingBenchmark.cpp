/*
 * Builds scenes as heavy as a real match and times their drawing in two cuts: recording alone, and
 * the whole picture. Match sets up screen, camera, sun, ground, units and widgets in its
 * constructor; after that a benchmark calls Move before each picture. The benchmark's first
 * argument picks the kind of scene, the second, for whole pictures, the detail.
 */
#include <benchmark/benchmark.h>

#include "engine/content/Resources.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/scene/Client.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/layout/Rectangle.h"

namespace engine {
namespace {

// A scene of the size of a match at 1280 x 720. Night is the hunt with 60 lamps.
class Match {
 public:
  // The values serve as benchmark arguments, and RecordMatch runs from the first to the last, so a
  // new kind belongs between them.
  enum Kind { Hunt, Crowd, Night };

  explicit Match(int64_t kind) {
    client.Of<Screen>().width = 1280;
    client.Of<Screen>().height = 720;
    camera_ = SceneObject::Create("camera")->Add<Camera>();
    SceneObject::Create("sun")->Add<Light>()->transform->SetEulerAngles({50, -30, 0});
    // Must come before the first Add, which takes the material's number modulo the size of this
    // list; an empty list would mean a division by zero.
    for (const Color& color : {Color::Gray(), Color::Red(), Color::Green(), Color::Blue(), Color::Yellow()}) {
      materials_.emplace_back(New<Material>())->SetColor(color);
    }
    Add("plane", {}, 0)->SetLocalScale({200, 1, 200});
    kind == Crowd ? MakeCrowd() : MakeHunt();
    if (kind == Night) MakeLamps();
    MakeHud();
    // Lets the scene run before anything is timed, so that the effects are under way.
    client.Run(1);
  }

  // So that no picture is like the one before.
  void Move() {
    // The sine makes the units sway instead of wander: the steps add up to less than 0.4 in either
    // direction. Counting starts at 1, because sin(0) would be no move.
    const float step = 0.2f * std::sin(static_cast<float>(moves_++));
    for (Transform* unit : units_) unit->Move({step, 0, 0});
  }

  // Declared first and so destroyed last, after the references to the materials are gone.
  Client client;

 private:
  // The shape names both the object and its mesh. The place is relative to the parent, and
  // material numbers beyond the list start again from its beginning.
  Transform* Add(const std::string& shape, const Vector3& place, int material, Transform* parent = nullptr) {
    auto* renderer = SceneObject::Create(shape, parent)->Add<MeshRenderer>();
    renderer->mesh = Resources::Load<Mesh>("Meshes/" + shape);
    renderer->SetSharedMaterial(materials_[material % materials_.size()]);
    renderer->transform->SetLocalPosition(place);
    return renderer->transform;
  }

  // 600 shapes, five figures of twelve parts and ten effects, seen over a shoulder.
  void MakeHunt() {
    camera_->transform->SetPosition({0, 5, -42});
    camera_->transform->SetEulerAngles({15, 0, 0});
    const char* kinds[] = {"box", "cylinder", "sphere", "cone"};
    for (int i = 0; i < 600; i++) {
      const Vector3 place = {random_.Float(-40, 40), 1, random_.Float(-36, 44)};
      // Four shapes and five materials go round at different lengths, which gives 20 combinations.
      Add(kinds[i % 4], place, i)->SetLocalScale({1.5f, 2, 1.5f});
    }
    for (int i = 0; i < 5; i++) {
      // Just the figure goes into the units; its parts are children and follow when it moves.
      Transform* figure = units_.emplace_back(SceneObject::Create("figure")->transform);
      figure->SetPosition({static_cast<float>(2 * i - 4), 0, -36});
      for (int part = 0; part < 12; part++) {
        // Three columns and four rows, where the whole-number division gives the row: part 7 is in
        // column 1 and row 2, at {0.25, 1, 0}.
        const Vector3 place = {static_cast<float>(part % 3) * 0.25f, static_cast<float>(part / 3) * 0.5f, 0};
        Add("capsule", place, i, figure)->SetLocalScale(Vector3::One() * 0.25f);
      }
    }
    for (int i = 0; i < 10; i++) {
      auto* effect = SceneObject::Create("effect")->Add<ParticleSystem>();
      effect->transform->SetPosition({static_cast<float>(3 * i - 15), 2, -28});
      effect->rate = 50;
      effect->startLifetime = effect->startSpeed = 1;
      effect->startSize = 0.4f;
    }
  }

  void MakeLamps() {
    for (int i = 0; i < 60; i++) {
      auto* lamp = SceneObject::Create("lamp")->Add<Light>();
      lamp->kind = LightKind::Point;
      lamp->halo = 0.8f;
      lamp->transform->SetPosition({random_.Float(-40, 40), 3, random_.Float(-36, 44)});
    }
  }

  // 2,800 units, all seen from above.
  void MakeCrowd() {
    camera_->transform->SetPosition({0, 55, -45});
    camera_->transform->SetEulerAngles({52, 0, 0});
    for (int i = 0; i < 2800; i++) {
      // 40 rows of 70, with the row again from a whole-number division. The material changes after
      // every 100 units.
      const Vector3 place = {static_cast<float>(i % 70 - 35) * 1.2f, 1,
                             static_cast<float>(i / 70 - 20) * 1.2f};
      units_.push_back(Add("capsule", place, i / 100));
    }
  }

  void MakeHud() {
    auto* canvas = SceneObject::Create<Rectangle>("canvas")->Add<Canvas>();
    canvas->referenceResolution = {1920, 1080};
    for (int i = 0; i < 8; i++) {
      const char* path = i < 4 ? "UI/Widgets/Button" : "UI/Widgets/Counter";
      auto* widget =
          As<Rectangle>(Instantiate(Resources::Load<SceneObject>(path), canvas->transform)->transform);
      // Buttons in one row and counters in the other, at x = -690, -230, 230 and 690.
      widget->SetAnchoredPosition({static_cast<float>(i % 4) * 460 - 690, i < 4 ? -450.0f : 470.0f});
    }
  }

  // The fixed seed makes the scene the same each time. Shapes and lamps draw from it in turn, so
  // one more draw in MakeHunt would move the lamps.
  Random random_{1};
  Camera* camera_;
  std::vector<Ref<Material>> materials_;
  std::vector<Transform*> units_;
  int32_t moves_ = 1;
};

// The client's own work for a picture, without the drawing itself.
void RecordMatch(benchmark::State& state) {
  Match match(state.range(0));
  for (auto _ : state) {
    match.Move();
    match.client.Of<Drawing>().Record(Detail::Best);
  }
}
BENCHMARK(RecordMatch)->DenseRange(Match::Hunt, Match::Night)->Unit(benchmark::kMicrosecond);

// The whole picture, until its pixels are back in memory, in each detail.
void DrawMatch(benchmark::State& state) {
  Match match(state.range(0));
  match.client.Of<Drawing>().fixedDetail = static_cast<Detail>(state.range(1));
  // One picture before the timing, so that what is prepared on first use isn't counted.
  match.client.Of<Drawing>().Draw();
  for (auto _ : state) {
    match.Move();
    match.client.Of<Drawing>().Draw();
  }
}
// Three kinds in five details make 15 benchmarks. The processor time covers all threads of the
// process, while the real time decides how long to measure.
BENCHMARK(DrawMatch)
    ->ArgsProduct({{Match::Hunt, Match::Crowd, Match::Night}, {0, 1, 2, 3, 4}})
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
